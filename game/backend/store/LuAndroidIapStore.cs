/*
 * Keeps the state of one purchase at a time and decides which products can be bought. The base
 * class fills the product lists and then calls Init, which sizes the bought flags to them. The
 * fields _product, _discount and _onPurchaseComplete describe the purchase in progress; a handler
 * stores its result in _purchase, and PurchaseLoop delivers it and clears all four.
 * BillingInitialized, which the handlers switch, gates purchases, state updates and the clean-up.
 */
using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;

namespace Lumbrel.Backend;

/// <summary>
/// Connects to the publisher's purchase service: requests are only logged, and reports of the service arrive through the
/// handlers. Without the service, billing never starts.
/// </summary>
public sealed partial class LuAndroidIapStore : LuIapStoreInterface
{
    public const string Name = "LuAndroidIapStore";

    private bool _purchaseStateUpdateRequested;
    private LuStore.OnPurchaseComplete? _onPurchaseComplete;
    private LuProduct? _product;
    private LuPurchase? _purchase;
    private int _discount;

    public override string StoreName() => "Unimplemented";

    public override void Init()
    {
        LuStore.Log("SetupListeners");
        // There is one flag for each product id, so the ids must be complete before this runs.
        PurchaseStatus = new bool[ProductIds.Count];
        LuStore.Log("qmgPurchaseAndroid.setupService()");
        LuStore.Log("qmgPurchaseAndroid.startUsingService()");
    }

    public override void Deinit()
    {
        if (BillingInitialized)
            LuStore.Log("qmgPurchaseAndroid.cleanupService()");
    }

    public override void OnAppEventSessionStarted()
    {
    }

    public override void OnAppEventSessionEnded()
    {
    }

    public override bool IsPurchaseInProgress() => _product is not null;

    public override bool CanMakePurchase(LuProduct product)
    {
        if (!BillingInitialized)
        {
            LuStore.Log("CanMakePurchase() - billing not yet initialized: " + product);
            return false;
        }
        // Configured ids have no prefix, but those in ProductIds do: with the identifier a.b, the
        // product gold is looked up as a.b.gold.
        string id = ProductIdPrefix() + product.Id;
        if (!ProductIds.Contains(id))
        {
            LuStore.Log("CanMakePurchase() - product Id not found: " + id + " for " + product);
            return false;
        }
        bool isBought = product.IsOneTimePurchase && LuPlayerManager.Data.IsOneTimeIAPPurchased(product.Id);
        LuStore.Log("CanMakePurchase() == " + product + " " + !product.IsPlaceholder);
        LuStore.Log("CanMakePurchase() oneTimePurchase == " + product + " " + isBought);
        if (isBought)
            LuStore.Log("CanMakePurchase() - one time purchase already bought: " + product);
        else if (product.IsPlaceholder)
            LuStore.Log("TEST: FORCING CanMakePurchase() == " + product + " " + true);
        // A placeholder can be bought too. Of the products that get this far, only a one-time
        // purchase already in the profile is refused.
        return !isBought;
    }

    /// <summary>Without a service the purchase never starts, so it has no result either.</summary>
    public override void Purchase(LuProduct product, int discount, LuStore.OnPurchaseComplete? onPurchaseComplete)
    {
        bool canBegin = BillingInitialized && CanMakePurchase(product);
        LuStore.Log((canBegin ? "Purchase() - qmgPurchaseAndroid.beginPurchase - " : "Purchase() - billing not initialized - ") + product);
    }

    /// <summary>
    /// The callback runs before this returns.
    /// </summary>
    public override void Restore(LuStore.OnRestoreComplete? onRestoreComplete) => onRestoreComplete?.Invoke();

    public void RequestPurchaseStateUpdate()
    {
        LuStore.Log("RequestPurchaseStateUpdate");
        _purchaseStateUpdateRequested = true;
        // A request made before billing is ready ends here, and
        // android_notification_billing_init_succeeded makes a new one.
        if (!BillingInitialized)
        {
            LuStore.Log("RequestPurchaseStateUpdate - !(BillingInitialized && _purchaseStateUpdateRequested)");
            return;
        }
        _purchaseStateUpdateRequested = false;
        LuStore.Log("UpdatePurchaseState checking Internet availability.");
        if (ZoNetwork.Instance.IsNetworkAvailable)
            ProcessGetInfo();
    }

    public void ProcessGetInfo() => LuStore.Log("processGetInfo for : " + string.Join(", ", ProductIds));

    public void ProcessRestorePurchase()
    {
        LuStore.Log("processRestorePurchase");
        // Sets the flags to false but keeps the array, whose length must go on matching the
        // products.
        Array.Clear(PurchaseStatus);
    }

    /// <summary>Passes the result to the buyer's callback.</summary>
    public ZoYieldInstruction PurchaseLoop()
    {
        if (_purchase is not { } purchase)
            return ZoYield.Continue;
        // The callback is copied and the fields are cleared before it runs. In the callback
        // IsPurchaseInProgress is therefore already false, and nothing it stores for a next
        // purchase is wiped afterwards.
        var callback = _onPurchaseComplete;
        (_onPurchaseComplete, _product, _purchase, _discount) = (null, null, null, 0);
        callback?.Invoke(purchase);
        return ZoYield.Stop;
    }
}
