namespace Zorlane.Engine.Config;

/// <summary>A file name on the download server, which is also its key.</summary>
public sealed class ZoConfigDownloadUrl : ZoReadOnlyString, IZoKeyedItem
{
    public string? GetItemKey() => Value;
}
