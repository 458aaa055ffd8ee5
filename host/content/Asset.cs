namespace Zorlane.Host;

/// <summary>Shared content that never changes during play. Settings classes derive from this.</summary>
public abstract class Asset : HostObject
{
    /// <summary>Frees large data. If the asset is still shown or played, the data is read again.</summary>
    internal virtual void Unload()
    {
    }

    /// <summary>Returns the part that a reference such as "Sounds/Main.settings#Master/SFX" names after the "#", or null.</summary>
    internal virtual HostObject? FindPart(string name) => null;
}
