namespace Zorlane.Engine.Config;

/// <summary>A reference to an asset whatever its class.</summary>
public interface IZoClientAsset
{
    bool Loaded { get; }
    Type AssetType { get; }
    void SetFromInspector(object? asset);
    void SelectInProjectWindow();
}

/// <summary>Something that an editing tool may drop an asset on.</summary>
public interface IZoDragAndDroppable
{
    void ResolveDragAndDrop(object? asset);
}

/// <summary>Marks references to configuration files.</summary>
public interface IZoClientConfigFilePointer;
