using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;

namespace Lumbrel.Backend;

/// <summary>
/// Speaks with the publisher's purchase service: what it would ask for is written down, what the service reports comes in
/// through the handlers. Without the service billing never begins.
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
        return !isBought;
    }

    /// <summary>There is no service to begin it, so no outcome ever comes.</summary>
    public override void Purchase(LuProduct product, int discount, LuStore.OnPurchaseComplete? onPurchaseComplete)
    {
        bool canBegin = BillingInitialized && CanMakePurchase(product);
        LuStore.Log((canBegin ? "Purchase() - qmgPurchaseAndroid.beginPurchase - " : "Purchase() - billing not initialized - ") + product);
    }

    public override void Restore(LuStore.OnRestoreComplete? onRestoreComplete) => onRestoreComplete?.Invoke();

    public void RequestPurchaseStateUpdate()
    {
        LuStore.Log("RequestPurchaseStateUpdate");
        _purchaseStateUpdateRequested = true;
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
        Array.Clear(PurchaseStatus);
    }

    /// <summary>Hands the outcome to whoever bought.</summary>
    public ZoYieldInstruction PurchaseLoop()
    {
        if (_purchase is not { } purchase)
            return ZoYield.Continue;
        var callback = _onPurchaseComplete;
        (_onPurchaseComplete, _product, _purchase, _discount) = (null, null, null, 0);
        callback?.Invoke(purchase);
        return ZoYield.Stop;
    }
}
