namespace Zorlane.Host;

/// <summary>What scene objects, components and assets have in common: a name, a number and an end.</summary>
public abstract class HostObject
{
    private static int _lastId;

    private protected HostObject() => Id = Interlocked.Increment(ref _lastId);

    public virtual string Name { get; set; } = "";

    public int Id { get; }

    public bool IsDestroyed { get; private protected set; }

    /// <summary>Ends an object with all below it, a component alone. A delay counts in game time.</summary>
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

    /// <summary>Where it is, for people: "Board/Gem LuGemView".</summary>
    internal virtual string Whereabouts => $"{Name} {GetType().Name}".Trim();
}
