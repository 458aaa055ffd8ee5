/*
 * Turns a successful purchase into items in the player's profile. AddConsumables asks FindPlace
 * where the player is, lets Describe build the analytics data, adds the consumables and saves the
 * profile. It does not look at the status of the purchase, so it must be called only for one that
 * succeeded, and each call adds the items anew.
 */
using System.Globalization;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Backend;

public sealed partial class LuStore
{
    private const string Source = "gold_purchase";

    /// <summary>Adds the bought items to the profile and saves it.</summary>
    public static void AddConsumables(LuPurchase purchase)
    {
        Log("AddConsumables() " + purchase);
        if (purchase.Product is not { } product)
            return;
        var data = LuPlayerManager.Data;
        var (location, levelKey, levelData) = FindPlace();
        var purchaseData = Describe(purchase, product, location);
        foreach (var consumable in product.Consumables)
        {
            // Boosts are added only if the configuration allows them, while other power-ups skip
            // that test.
            if (consumable.Type == ConsumableType.Gold)
                data.AddGold(consumable.Quantity, Source, 0, levelData, purchaseData);
            else if (!IsBoost(consumable.Type) || LuGameConfig.Instance.IsBoostLegal(consumable.Type))
                data.AddPowerups(consumable.Type, consumable.Quantity, Source, levelKey, isFree: false, levelData, continueTokenNumber: 0);
        }
        if (product.IsOneTimePurchase)
            data.SetOneTimeIAPPurchased(product.Id);
        // Saving last puts the items and the one-time mark into the same save.
        LuPlayerManager.SaveCurrentPlayer();
    }

    /// <summary>Returns whether the purchase was made in a level or on the map.</summary>
    private static (string Location, string LevelKey, ZoJsonDictionary? LevelData) FindPlace()
    {
        // Without a puzzle controller the place is the map, which has no level key and no level
        // data.
        if (!ZoGlobals.Instance.Contains<LuPuzzleController>())
            return ("map", "", null);
        var logic = ZoGlobals.Instance.Get<LuPuzzleController>().Logic;
        // The spot of the running level is preferred, and the current progress spot fills in if it
        // has none.
        var spot = logic.CurrentSpot ?? LuProgressSpot.CurrentSpot();
        return (spot.GetLocation(), spot.GetLevelKey(), logic.GetLevelAnalyticsData());
    }

    private static bool IsBoost(ConsumableType type) => type is
        ConsumableType.StartBurst or ConsumableType.StartSuperwild or ConsumableType.StartRockets or ConsumableType.StartBomb or ConsumableType.DoubleLaser;

    private static ZoJsonDictionary Describe(LuPurchase purchase, LuProduct product, string location)
    {
        var data = new ZoJsonDictionary();
        // The tags are a bit mask, and a value is written only if its bit is set. PurchasePrice
        // covers two entries: a configured price of 4.99 gives price 499 and, while the product is
        // a placeholder, priceString $4.99.
        ulong tags = LuAnalytics.GetPurchaseAnalyticsTags();
        void Add(ulong tag, string key, string value)
        {
            if ((tags & tag) != 0)
                data.SetString(key, value);
        }
        Add(LuAnalytics.PurchaseLocation, "store", location);
        Add(LuAnalytics.PurchaseName, "iap", product.Id);
        Add(LuAnalytics.PurchasePrice, "price", product.ReferencePrice.ToString(CultureInfo.InvariantCulture));
        Add(LuAnalytics.PurchasePrice, "priceString", product.PriceText);
        Add(LuAnalytics.PurchaseDiscount, "discount", purchase.Discount.ToString(CultureInfo.InvariantCulture));
        if ((tags & LuAnalytics.PurchaseConsumables) != 0)
        {
            var consumables = new ZoJsonDictionary();
            // Gold with a quantity of 100 becomes the entry gold with the text 100.
            foreach (var consumable in product.Consumables)
                consumables.SetString(consumable.Type.ToString().ToLowerInvariant(), consumable.Quantity.ToString(CultureInfo.InvariantCulture));
            data.SetDictionary("consumables", consumables);
        }
        Add(LuAnalytics.PurchaseTransactionId, "transaction_id", purchase.TransactionId);
        return data;
    }
}
