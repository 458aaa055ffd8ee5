/*
 * Offers purchases to the game and passes them on to a platform store, which may be null. The
 * constructor initializes that store and only then connects it to the application's events; Start
 * merely asks for the instance, so that this has happened. Purchase first looks for an obstacle
 * and reports it through the callback, and otherwise leaves the purchase to the platform store.
 * Without a platform store the queries return null or false, and a purchase fails with
 * StoreNotAvailable.
 */
using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;

namespace Lumbrel.Backend;

/// <summary>Sells products for real money and adds them to the profile. No screen uses it yet.</summary>
public sealed partial class LuStore
{
    public const string Name = "LuStore";

    private static readonly ZoOnePerHost<LuStore> One = new(static () => new LuStore(new LuAndroidIapStore()));

    private readonly LuIapStoreInterface? _iapStore;

    internal LuStore(LuIapStoreInterface? iapStore)
    {
        _iapStore = iapStore;
        _iapStore?.Initialize();
        var application = ZoApplication.Instance;
        application.ApplicationQuit += (_, _) => _iapStore?.Deinit();
        application.SessionStarted += (_, _) => _iapStore?.OnAppEventSessionStarted();
        application.SessionEnded += (_, _) => _iapStore?.OnAppEventSessionEnded();
    }

    public delegate void OnPurchaseComplete(LuPurchase purchase);

    public delegate void OnRestoreComplete();

    public static LuStore Instance => One.Instance;

    /// <summary>
    /// This is the platform store's own list, so a change to it changes the store. ValidProducts
    /// returns a new list on each call.
    /// </summary>
    public List<LuProduct>? AllProducts => _iapStore?.Products;

    /// <summary>The products known to the platform's store, or null without a store.</summary>
    public List<LuProduct>? ValidProducts => _iapStore?.Products.FindAll(static product => !product.IsPlaceholder) is { Count: > 0 } products ? products : null;

    /// <summary>
    /// False without a store, before billing is initialized and while a purchase is in progress.
    /// </summary>
    public bool IsReady => _iapStore is { BillingInitialized: true } && !_iapStore.IsPurchaseInProgress();

    public static void Start() => _ = Instance;

    public static void Log(string message, string? notification = null) =>
        ZoDebug.LogProd("LuStore - " + message + (notification is null ? "" : "  Notification=" + notification));

    public LuProduct? GetProductById(string productId) => _iapStore?.GetProductById(productId);

    public bool IsProductVisibleInStore(string productId) => _iapStore?.IsProductVisibleInStore(productId) == true;

    /// <summary>
    /// IsReady is tested first, which also ensures that _iapStore is not null.
    /// </summary>
    public bool CanMakePurchase(LuProduct product) => IsReady && _iapStore!.CanMakePurchase(product);

    /// <summary>The callback receives the result, at once if the purchase is refused.</summary>
    public void Purchase(LuProduct product, int discount, OnPurchaseComplete? onPurchaseComplete)
    {
        Log("Purchase : " + product);
        // A refused purchase never reaches the platform store. If there is no obstacle, _iapStore
        // is known to be set, and the lines below rely on that.
        if (FindObstacle(product) is { } obstacle)
        {
            onPurchaseComplete?.Invoke(new LuPurchase(product, discount, LuPurchase.PurchaseStatus.Fail, obstacle, ""));
            return;
        }
        Log("  Attempting purchase via IAP store: " + _iapStore!.StoreName());
        // The wrapper logs the result before passing it on, and it allows for a missing callback.
        _iapStore.Purchase(product, discount, purchase =>
        {
            Log("Purchase complete : " + purchase);
            onPurchaseComplete?.Invoke(purchase);
        });
    }

    public void Restore(OnRestoreComplete? onRestoreComplete)
    {
        Log("Restore");
        // Without a store there is nothing to restore, but the callback still runs, so a caller
        // that waits for it can go on.
        if (_iapStore is null)
            onRestoreComplete?.Invoke();
        else
            _iapStore.Restore(() => onRestoreComplete?.Invoke());
    }

    public override string ToString() => _iapStore is null
        ? "[No IAP store]"
        : $"{_iapStore.StoreName()} - ProductIds:{string.Join(", ", _iapStore.ProductIds)} - ConsumableProductIds:{string.Join(", ", _iapStore.ConsumableProductIds)}";

    /// <summary>
    /// The first obstacle found decides the code. The null test must stay first, because later
    /// lines use _iapStore without one.
    /// </summary>
    private LuPurchase.PurchaseStatusCode? FindObstacle(LuProduct product)
    {
        if (_iapStore is null)
            return LuPurchase.PurchaseStatusCode.StoreNotAvailable;
        if (!ZoNetwork.Instance.IsNetworkAvailable)
            return LuPurchase.PurchaseStatusCode.Offline;
        if (!CanMakePurchase(product))
            return LuPurchase.PurchaseStatusCode.ProductCannotBePurchased;
        if (_iapStore.IsPurchaseInProgress())
            return LuPurchase.PurchaseStatusCode.PurchaseInProgress;
        return _iapStore.BillingInitialized ? null : LuPurchase.PurchaseStatusCode.StoreNotReady;
    }
}
