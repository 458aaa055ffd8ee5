namespace Zorlane.Host;

/// <summary>Base class of scene objects, components and assets: each has a name and a number, and can be destroyed.</summary>
public abstract class HostObject
{
    private static int _lastId;

    private protected HostObject() => Id = Interlocked.Increment(ref _lastId);

    public virtual string Name { get; set; } = "";

    public int Id { get; }

    public bool IsDestroyed { get; private protected set; }

    /// <summary>Destroys a component, or an object with all its children. The delay is in game seconds.</summary>
    public void Destroy(float after = 0)
    {
        if (IsDestroyed)
            return;
        if (after > 0)
            GameHost.Current.Routines.DestroyLater(this, after);
        else
            DestroyNow();
    }

    internal virtual void DestroyNow() => IsDestroyed = true;

    /// <summary>The object's place and class for log messages: "Board/Gem LuGemView".</summary>
    internal virtual string Whereabouts => $"{Name} {GetType().Name}".Trim();
}
