namespace Zorlane.Engine.Config;

/// <summary>A value that provides its own key, as the items of ordered sets do.</summary>
public interface IZoKeyedItem
{
    string? GetItemKey();
}
