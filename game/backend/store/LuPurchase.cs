/*
 * Carries the outcome of a purchase, with its product, discount and status code, from the store to
 * the buyer's callback, to AddConsumables and to the log.
 */
namespace Lumbrel.Backend;

/// <summary>The result of one purchase.</summary>
public sealed class LuPurchase(LuProduct? product, int discount, LuPurchase.PurchaseStatus status, LuPurchase.PurchaseStatusCode statusCode, string message)
{
    public enum PurchaseStatus { Success, Fail, Cancelled }

    public enum PurchaseStatusCode
    {
        Success,
        Unknown,
        Offline,
        StoreNotAvailable,
        StoreNotReady,
        Cancelled,
        ProductCannotBePurchased,
        ProductIdNotFound,
        PurchaseInProgress,
    }

    /// <summary>
    /// Null if a failure or cancellation is reported while no purchase is in progress.
    /// AddConsumables ignores a purchase without a product.
    /// </summary>
    public LuProduct? Product { get; } = product;
    public PurchaseStatus Status { get; } = status;
    public PurchaseStatusCode StatusCode { get; } = statusCode;
    public string Message { get; } = message;
    public string TransactionId { get; set; } = "";
    public int Discount { get; } = discount;
    public bool Restore { get; set; }

    public override string ToString() => $"LuPurchase: Status: {Status} ({StatusCode}) of {Product}" + (Message.Length > 0 ? " (" + Message + ")" : "");
}
