namespace Zorlane.Host;

/// <summary>The base of scene objects, components and assets, with a name, a number and an end.</summary>
public abstract class HostObject
{
    private static int _lastId;

    private protected HostObject() => Id = Interlocked.Increment(ref _lastId);

    public virtual string Name { get; set; } = "";

    public int Id { get; }

    public bool IsDestroyed { get; private protected set; }

    /// <summary>Destroys an object with everything below it, or only a component. The delay counts in game time.</summary>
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

    /// <summary>A readable description of its place: "Board/Gem LuGemView".</summary>
    internal virtual string Whereabouts => $"{Name} {GetType().Name}".Trim();
}
