namespace Zorlane.Engine.Config;

/// <summary>A value that names itself, as the items of ordered sets do.</summary>
public interface IZoKeyedItem
{
    string? GetItemKey();
}
