namespace Zorlane.Engine.Config;

/// <summary>A file name on the download server; it is its own key.</summary>
public sealed class ZoConfigDownloadUrl : ZoReadOnlyString, IZoKeyedItem
{
    public string? GetItemKey() => Value;
}
