namespace Zorlane.Host;

/// <summary>A shared piece of content that play never changes. Settings classes derive from it.</summary>
public abstract class Asset : HostObject
{
    /// <summary>Lets go of bulky data. Whoever still shows or plays it gets it read again.</summary>
    internal virtual void Unload()
    {
    }

    /// <summary>What a reference with a part means, such as "Sounds/Main.settings#Master/SFX".</summary>
    internal virtual HostObject? FindPart(string name) => null;
}
