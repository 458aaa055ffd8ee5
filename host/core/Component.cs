namespace Zorlane.Host;

/// <summary>A part of a scene object that does something. Its hooks are all called on the host's thread.</summary>
public abstract class Component : HostObject
{
    private bool _enabled = true;

    protected Component() => Hooks = HookFinder.Find(GetType());

    /// <summary>Not there yet in constructors, like Transform and Host.</summary>
    public SceneObject Object { get; private set; } = null!;

    public Transform Transform => Object.Transform;

    public override string Name
    {
        get => Object.Name;
        set => Object.Name = value;
    }

    protected GameHost Host => Object.Host;

    /// <summary>Its own switch.</summary>
    [FromTemplate]
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value)
                return;
            _enabled = value;
            Object?.Host.Life.Follow(this);
        }
    }

    /// <summary>Its own switch, with all above it.</summary>
    public bool EnabledInTree => _enabled && !IsDestroyed && Object.ActiveInTree;

    internal Hooks Hooks { get; }

    /// <summary>OnWake was called or is being called.</summary>
    internal bool IsAwake { get; set; }

    /// <summary>The last it was told is that it is switched on.</summary>
    internal bool IsSwitchedOn { get; set; }
    internal bool HasStarted { get; set; }
    internal bool IsNewcomer { get; set; }
    internal bool HasTasks { get; set; }

    internal bool IsInActiveTree => !IsDestroyed && Object.ActiveInTree && Object.Scene is not null;
    internal bool ShouldBeOn => _enabled && IsInActiveTree;
    internal bool IsUnsettled => ShouldBeOn != IsSwitchedOn || (!IsAwake && IsInActiveTree);

    internal override string Whereabouts => $"{Object?.Path} {GetType().Name}".TrimStart();

    /// <summary>Runs a routine up to its first wait at once. It ends when the component is switched off or destroyed.</summary>
    protected void Run(IEnumerator<Wait> routine) => Object.Host.Routines.Run(this, routine);

    /// <summary>In game time. The call also comes when the component is switched off meanwhile, but not when it is destroyed.</summary>
    protected void CallLater(float seconds, Action call) => Object.Host.Routines.CallLater(this, seconds, call);

    /// <summary>Once, when its object is first active in the tree, enabled or not. Destroying the object here is fine: the rest never wakes.</summary>
    protected internal virtual void OnWake() { }

    /// <summary>Like OnSwitchedOff at every change of EnabledInTree, also by re-hanging and destroying.</summary>
    protected internal virtual void OnSwitchedOn() { }

    protected internal virtual void OnSwitchedOff() { }

    /// <summary>Once, before any hook that comes with each frame.</summary>
    protected internal virtual void OnStart() { }

    protected internal virtual void OnFixedStep() { }

    protected internal virtual void OnUpdate() { }

    protected internal virtual void OnLateUpdate() { }

    /// <summary>Screen.DrawOver works here.</summary>
    protected internal virtual void OnOverlay() { }

    /// <summary>On cameras' objects only. Screen.DrawOver works here.</summary>
    protected internal virtual void OnCameraDrawn() { }

    /// <summary>Also called once after the game's start.</summary>
    protected internal virtual void OnFocus(bool gained) { }

    /// <summary>The window was minimised or restored.</summary>
    protected internal virtual void OnPause(bool paused) { }

    /// <summary>Everything still works here, files too.</summary>
    protected internal virtual void OnQuit() { }

    /// <summary>At the end of the frame, if it had woken.</summary>
    protected internal virtual void OnDestroyed() { }

    protected internal virtual void OnParticlesGone() { }

    internal void Attach(SceneObject to) => Object = to;

    internal override void DestroyNow()
    {
        if (!IsDestroyed)
            Object.Remove(this);
    }

    internal void MarkDestroyed() => IsDestroyed = true;

    // The host's own components work through these: a class derived from one can't lose them by forgetting its base.

    /// <summary>Just before OnWake.</summary>
    internal virtual void Prepare() { }

    /// <summary>Just before OnSwitchedOn: from now on it is seen, heard, moved.</summary>
    internal virtual void Join() { }

    /// <summary>Just before OnSwitchedOff.</summary>
    internal virtual void Leave() { }

    /// <summary>Just before OnDestroyed, at the end of the frame.</summary>
    internal virtual void Release() { }
}
