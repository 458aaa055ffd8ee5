/*
 * Describes one promotion link and the rewards it carries as a client config file, with the link
 * itself as its key.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>A promotion link with its rewards.</summary>
public sealed class LuConfigPromoURI : ZoClientConfigFile, IZoKeyedItem
{
    public readonly ZoReadOnlyString _uri = new();
    public readonly ZoList<LuConsumable> _rewards = new(ZoValidityChecks.NotEmpty);

    public LuConfigPromoURI() : this("PromoURI", ClientConfigFolderName)
    {
    }

    public LuConfigPromoURI(string fileName, string folderName) : base(fileName, folderName)
    {
    }

    public ZoList<LuConsumable> Rewards => _rewards;

    /// <summary>
    /// A link without a value still gives a key that isn't null.
    /// </summary>
    public string GetItemKey() => _uri.Value ?? "";
}
