/*
 * Declares the configured values of a product, from which its title and price are taken until the
 * platform's store has sent its own.
 */
using Lumbrel.Data;
using Zorlane.Engine.Config;

namespace Lumbrel.Backend;

/// <summary>A product of the store: configured here and completed with data of the platform's store.</summary>
public sealed partial class LuProduct : ZoClientConfigFile, IZoKeyedItem
{
    /// <summary>
    /// Must not contain a dot, because CompareProductId compares it only with what follows the last
    /// dot of an id.
    /// </summary>
    public readonly ZoReadOnlyString _confId = new(ZoValidityChecks.NotEmpty);
    public readonly ZoString _confTitle = new();
    public readonly ZoDouble _confPrice = new(0d);
    public readonly ZoBool _confIsVisibleInStore = new(false);
    public readonly ZoBool _confIsOneTimePurchase = new(false);
    public readonly ZoList<LuConsumable> _confConsumables = new();

    public LuProduct() : this("LuProduct", ClientConfigFolderName)
    {
    }

    public LuProduct(string fileName, string folderName) : base(fileName, folderName)
    {
    }

    public string Id => _confId.Value ?? "";

    public string GetItemKey() => Id;
}
