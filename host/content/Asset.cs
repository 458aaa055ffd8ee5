namespace Zorlane.Host;

/// <summary>Shared content that never changes during play. Settings classes derive from it.</summary>
public abstract class Asset : HostObject
{
    /// <summary>Frees large data. It is read again if the asset is still shown or played.</summary>
    internal virtual void Unload()
    {
    }

    /// <summary>Finds a part of the asset, for references such as "Sounds/Main.settings#Master/SFX".</summary>
    internal virtual HostObject? FindPart(string name) => null;
}
