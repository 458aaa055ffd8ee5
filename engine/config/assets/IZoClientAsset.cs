namespace Zorlane.Engine.Config;

/// <summary>A reference to an asset of any class.</summary>
public interface IZoClientAsset
{
    bool Loaded { get; }
    Type AssetType { get; }
    void SetFromInspector(object? asset);
    void SelectInProjectWindow();
}

/// <summary>A value onto which an asset can be dropped in an editing tool.</summary>
public interface IZoDragAndDroppable
{
    void ResolveDragAndDrop(object? asset);
}

/// <summary>Marks references to configuration files.</summary>
public interface IZoClientConfigFilePointer;
