/*
 * Builds the product lists from the game's configuration and finds products by id, while a derived
 * class deals with the store itself. Initialize must run once and before any lookup, because it
 * fills the lists and a second run would add every product again. One index means the same product
 * in Products, ProductIds and PurchaseStatus, so their order must stay the same.
 */
using Lumbrel.Data;
using Zorlane.Host;

namespace Lumbrel.Backend;

/// <summary>Connects to the platform's store and holds the products sold there.</summary>
public abstract class LuIapStoreInterface
{
    public List<LuProduct> Products { get; } = [];

    /// <summary>The ids with the store's prefix, in the order of the products.</summary>
    public List<string> ProductIds { get; } = [];
    public List<string> ConsumableProductIds { get; } = [];

    public bool BillingInitialized { get; protected set; }

    /// <summary>Whether each product was bought in this session.</summary>
    public bool[] PurchaseStatus { get; protected set; } = [];

    public static string ProductIdPrefix() => GameHost.Current.Facts.Identifier + ".";

    public abstract string StoreName();
    public abstract void Init();
    public abstract void Deinit();
    public abstract void OnAppEventSessionStarted();
    public abstract void OnAppEventSessionEnded();
    public abstract bool CanMakePurchase(LuProduct product);
    public abstract bool IsPurchaseInProgress();
    public abstract void Purchase(LuProduct product, int discount, LuStore.OnPurchaseComplete? onPurchaseComplete);
    public abstract void Restore(LuStore.OnRestoreComplete? onRestoreComplete);

    public void Initialize()
    {
        foreach (var reference in LuGameConfig.Instance.IapProductsTable)
        {
            var product = reference.ValueNotNull;
            Products.Add(product);
            ProductIds.Add(ProductIdPrefix() + product.Id);
            ConsumableProductIds.Add(ProductIdPrefix() + product.Id);
        }
        // Init comes last, because an implementation may size its own data by the lists.
        Init();
    }

    /// <summary>Accepts an id with or without the store's prefix.</summary>
    public LuProduct? GetProductById(string productId)
    {
        // The prefix is everything up to the last dot: a.b.gold gives "a.b.", while gold gives an
        // empty prefix, which is accepted. A product whose Id contains a dot can therefore never
        // be found.
        string prefix = productId[..(productId.LastIndexOf('.') + 1)];
        if (prefix.Length > 0 && prefix != ProductIdPrefix())
        {
            LuStore.Log("GetProductById() product id [" + productId + "] prefix does not match store prefix : " + prefix + " != " + ProductIdPrefix());
            return null;
        }
        return Products.Find(product => product.CompareProductId(productId));
    }

    /// <summary>
    /// An id that is not found counts as not visible. A one-time product is hidden once the profile
    /// records a purchase under the given id.
    /// </summary>
    public bool IsProductVisibleInStore(string productId) =>
        GetProductById(productId) is { IsVisibleInStore: true } product && !(product.IsOneTimePurchase && LuPlayerManager.Data.IsOneTimeIAPPurchased(productId));
}
