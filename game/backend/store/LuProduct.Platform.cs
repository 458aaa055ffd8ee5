/*
 * Combines the configured values of a product with those of the platform's store. Until Update has
 * read a JSON object, IsPlaceholder is true and the properties return configured values or fixed
 * defaults; afterwards the store's values take precedence. ReferencePrice stays with the
 * configured price throughout, so it does not depend on the store's currency.
 */
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;
using Lumbrel.Data;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Backend;

public sealed partial class LuProduct
{
    private string? _iapTitle;
    private string? _iapDescription;
    private string? _iapCurrency;
    private string? _iapPriceString;
    private double _iapPrice;

    /// <summary>True until the platform's store has sent its data.</summary>
    public bool IsPlaceholder { get; private set; } = true;

    public bool IsVisibleInStore => _confIsVisibleInStore;
    public bool IsOneTimePurchase => _confIsOneTimePurchase;
    public ZoList<LuConsumable> Consumables => _confConsumables;

    public string Title => _iapTitle ?? _confTitle.Value ?? "";
    public string Description => _iapDescription ?? "No description";
    public string Currency => _iapCurrency ?? "USD";
    public double Price => IsPlaceholder ? _confPrice.Value : _iapPrice;

    /// <summary>
    /// The store's text is shown as it came. Otherwise the price is cut to whole cents and written
    /// with a dollar sign, so 1234.5 becomes $1,234.50.
    /// </summary>
    public string PriceText => !IsPlaceholder && _iapPriceString is not null
        ? _iapPriceString
        : "$" + (ToCents(Price) / 100m).ToString("N2", CultureInfo.InvariantCulture);

    /// <summary>In cents.</summary>
    public int ReferencePrice => (int)ToCents(_confPrice.Value);

    /// <summary>Accepts an id with or without the store's prefix.</summary>
    public bool CompareProductId(string productId) => productId[(productId.LastIndexOf('.') + 1)..] == Id;

    /// <summary>Applies the data of the platform's store. Unreadable text changes nothing.</summary>
    public void Update(string jsonProductInfo)
    {
        if (!TryRead(jsonProductInfo, out var info))
        {
            ZoDebug.LogError("Error: unable to parse json string - {0}. Could not update product {1}.", jsonProductInfo, Id);
            return;
        }
        // A text that is missing from the data becomes null, so its property returns the default
        // again, even if an earlier update had set it.
        _iapTitle = info.GetString("title", null);
        _iapDescription = info.GetString("description", null);
        _iapCurrency = info.GetString("currency", null);
        if (info.GetString("price", null) is { } price)
        {
            _iapPriceString = price;
            // The text $4.99 gives 4.99. A text without a dot, such as 5 USD, has no match and
            // keeps the current Price, which on the first update is the configured one.
            _iapPrice = double.TryParse(PriceNumber().Match(price).Value, NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out double number) ? number : Price;
        }
        // This must follow the price, because Price reads _iapPrice as soon as the flag is false.
        IsPlaceholder = false;
        LuStore.Log("Updated product : " + this);
    }

    public override string GetSummaryString() =>
        string.Create(CultureInfo.InvariantCulture, $"{Id} = {DescribeConsumables()} @ {_confPrice.Value} - {_confTitle.Value}");

    public override string ToString() => $"{Id} {(IsPlaceholder ? "(placeholder) " : "")}{Title} ({Description}) {DescribeConsumables()} @ {PriceText} [{Currency}]";

    /// <summary>Truncates to whole cents. This needs decimal numbers, because 19.99 times 100 is less than 1999 in binary.</summary>
    private static decimal ToCents(double price) => decimal.Truncate((decimal)price * 100);

    /// <summary>Reads data of the platform's store, which may contain anything.</summary>
    internal static bool TryRead(string json, out ZoJsonDictionary info)
    {
        // If the text is not a JSON object, the caller gets an empty dictionary instead of null.
        info = new ZoJsonDictionary();
        if (DecodeJson(json, keyPath: "", out _) is not ZoJsonObject node)
            return false;
        info.Decode(node, ZoValueSource.Downloaded);
        return true;
    }

    private string DescribeConsumables() => string.Join(", ", Consumables.Select(static consumable => consumable.GetSummaryString()));

    /// <summary>
    /// The dot is required, but the digits on either side of it are optional.
    /// </summary>
    [GeneratedRegex(@"\d*\.\d*")]
    private static partial Regex PriceNumber();
}
