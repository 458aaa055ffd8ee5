namespace Zorlane.Engine.Config;

/// <summary>An asset that can stay cached when the assets of a screen are unloaded.</summary>
public interface IZoCachedAsset
{
    bool KeepInMemory { get; }
}
