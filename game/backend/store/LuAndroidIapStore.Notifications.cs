/*
 * Receives the reports of the purchase service as text payloads. A reported purchase of a known
 * product adds its items to the profile at once, whether or not it belongs to the purchase in
 * progress. For the purchase in progress the result is also stored in _purchase, where
 * PurchaseLoop picks it up. ProductIds, Products and PurchaseStatus share one index, so a reported
 * id leads to its product and its flag. The billing reports switch BillingInitialized, and several
 * others are only logged.
 */
using System.Globalization;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Backend;

public sealed partial class LuAndroidIapStore
{
    private const string InfoSuccesses = "QMG_ACQUIRE_PRODUCT_INFO_SUCCESSES_KEY";
    private const string InfoFailures = "QMG_ACQUIRE_PRODUCT_INFO_FAILURES_KEY";

    /// <summary>
    /// Without a payload every product is updated, otherwise only the successes listed in it. The
    /// bought flags are cleared in both cases, even if the payload could not be parsed.
    /// </summary>
    public void notification_product_info(string? payload)
    {
        LuStore.Log("qmgCommon.NOTIFICATION_PURCHASE_PRODUCTINFORMATION", payload);
        if (string.IsNullOrEmpty(payload))
        {
            LuStore.Log("Notification payload is NULL - attempting to get product information anyway");
            ProductIds.ForEach(UpdateProduct);
        }
        else
        {
            LuStore.Log("Notification payload = " + payload.WrapInQuotes());
            TakeProductInformation(payload);
        }
        ProcessRestorePurchase();
    }

    public void android_notification_product_info_fail(string? payload) => LuStore.Log("qmgCommon.NOTIFICATION_PURCHASE_FAILED", payload);

    /// <summary>Also called for purchases that were started elsewhere or long ago, possibly while another one is in progress.</summary>
    public void notification_purchase_success(string payload)
    {
        LuStore.Log("qmgCommon.NOTIFICATION_PURCHASE_SUCCEEDED", payload);
        // The ids in this list carry the store's prefix, so the payload needs it too. An id
        // without it gives -1 and is refused as unknown.
        int index = ProductIds.IndexOf(payload);
        if (index < 0)
        {
            RefuseUnknown(payload);
            return;
        }
        LuStore.Log("Purchase SUCCESS! of : " + payload);
        PurchaseStatus[index] = true;
        var product = Products[index];
        // The purchase in progress is recognized by its product. With none in progress _product is
        // null, so the purchase counts as external, gets discount 0 and leaves _purchase alone.
        bool isExternal = product != _product;
        var purchase = new LuPurchase(product, isExternal ? 0 : _discount, LuPurchase.PurchaseStatus.Success, LuPurchase.PurchaseStatusCode.Success, "");
        RequestPurchaseStateUpdate();
        // The items are added before the result is kept, so the buyer's callback, which runs from
        // PurchaseLoop, finds them in the profile.
        LuStore.AddConsumables(purchase);
        if (isExternal)
            ZoDebug.LogProd("External purchase made : " + purchase);
        else
            _purchase = purchase;
    }

    public void notification_purchase_fail(string payload)
    {
        LuStore.Log("NOTIFICATION_PURCHASE_FAILED", payload);
        End(LuPurchase.PurchaseStatus.Fail, LuPurchase.PurchaseStatusCode.Unknown, payload);
    }

    public void android_notification_purchase_cancelled(string payload)
    {
        LuStore.Log("qmgPurchaseAndroid.NOTIFICATION_PURCHASE_CANCELLED", payload);
        End(LuPurchase.PurchaseStatus.Cancelled, LuPurchase.PurchaseStatusCode.Cancelled, payload);
    }

    public void notification_restore_success(string? payload) => LuStore.Log("qmgCommon.NOTIFICATION_RESTORE_SUCCEEDED", payload);

    public void notification_restore_fail(string? payload) => LuStore.Log("qmgCommon.NOTIFICATION_RESTORE_FAILED", payload);

    public void android_notification_billing_init_succeeded(string? payload)
    {
        LuStore.Log("qmgPurchaseAndroid.NOTIFICATION_BILLING_INITIALIZE_SUCCEEDED", payload);
        // The flag comes first, because RequestPurchaseStateUpdate returns early while billing is
        // not initialized.
        BillingInitialized = true;
        RequestPurchaseStateUpdate();
    }

    public void android_notification_billing_init_failed(string? payload)
    {
        LuStore.Log("qmgPurchaseAndroid.NOTIFICATION_BILLING_INITIALIZE_FAILED", payload);
        // Until a later success, CanMakePurchase refuses every product and Deinit skips the
        // clean-up.
        BillingInitialized = false;
    }

    public void android_notification_consume_success(string? payload) => LuStore.Log("qmgPurchaseAndroid.NOTIFICATION_PURCHASE_CONSUMPTION_SUCCEEDED", payload);

    public void android_notification_consume_fail(string? payload)
    {
    }

    public void android_notification_purchase_ask_user(string? payload) => LuStore.Log("qmgPurchaseAndroid.NOTIFICATION_PURCHASE_ASKUSER", payload);

    public void android_notification_restore_completed(string? payload) => LuStore.Log("qmgPurchaseAndroid.NOTIFICATION_RESTORE_COMPLETED", payload);

    /// <summary>Without a purchase in progress the result must not be kept, or the next purchase would get it.</summary>
    private void End(LuPurchase.PurchaseStatus status, LuPurchase.PurchaseStatusCode code, string payload)
    {
        // When no purchase is in progress _product is null, so this result has no product and
        // serves only the log.
        var purchase = new LuPurchase(_product, _discount, status, code, payload);
        if (IsPurchaseInProgress())
            _purchase = purchase;
        else
            ZoDebug.LogProd("External purchase failed : " + purchase);
    }

    /// <summary>
    /// Ends a purchase in progress with ProductIdNotFound, so that PurchaseLoop has a result to
    /// deliver. Otherwise the unknown id is only logged.
    /// </summary>
    private void RefuseUnknown(string id)
    {
        if (!IsPurchaseInProgress())
        {
            ZoDebug.LogProd("External purchase made with unrecognized product id : " + id);
            return;
        }
        LuStore.Log("Purchase FAILED: Product ID not found: " + id);
        _purchase = new LuPurchase(_product, _discount, LuPurchase.PurchaseStatus.Fail, LuPurchase.PurchaseStatusCode.ProductIdNotFound, "");
        RequestPurchaseStateUpdate();
    }

    private void TakeProductInformation(string payload)
    {
        if (!LuProduct.TryRead(payload, out var info))
        {
            LuStore.Log("Error: Unable to parse notification payload");
            return;
        }
        foreach (string id in ReadIds(info, InfoSuccesses))
            UpdateProduct(id);
        int index = 0;
        foreach (string id in ReadIds(info, InfoFailures))
            LuStore.Log(string.Create(CultureInfo.InvariantCulture, $"  #{index++} failed: {id}"));
    }

    /// <summary>
    /// Reads the list under the key as texts. A missing list gives an empty result, and the count
    /// is logged only if there are entries.
    /// </summary>
    private static List<string> ReadIds(ZoJsonDictionary info, string key)
    {
        var ids = new List<string>();
        foreach (var entry in info.GetList(key, null) ?? [])
            ids.Add(entry.ToString() ?? "");
        if (ids.Count > 0)
            LuStore.Log(string.Create(CultureInfo.InvariantCulture, $"{key}: # entries={ids.Count}"));
        return ids;
    }

    /// <summary>The service only reports the id.</summary>
    private void UpdateProduct(string id)
    {
        if (GetProductById(id) is { } product)
            product.Update("");
        else
            ZoDebug.LogProd("Error: product not found for update : " + id);
    }
}
