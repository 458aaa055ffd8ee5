namespace Zorlane.Engine.Config;

/// <summary>An asset that may ask to stay cached when the assets of a screen are dropped.</summary>
public interface IZoCachedAsset
{
    bool KeepInMemory { get; }
}
