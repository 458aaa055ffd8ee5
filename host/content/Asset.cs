namespace Zorlane.Host;

/// <summary>A shared piece of content that play never changes. Settings classes derive from it.</summary>
public abstract class Asset : HostObject
{
    /// <summary>Where it was read, and can be read again. None: code made it.</summary>
    internal AssetSource? Source { get; set; }

    /// <summary>Lets go of bulky data. Whoever still shows or plays it reads it again from its source.</summary>
    internal virtual void FreeData()
    {
    }

    /// <summary>A reference "Sounds/Main.settings#Master/SFX" means this part of an asset.</summary>
    internal virtual HostObject? FindPart(string name) => null;
}
