namespace Zorlane.Host;

/// <summary>A part of a scene object with a behaviour. All its hooks are called on the host's thread.</summary>
public abstract class Component : HostObject
{
    private bool _enabled = true;

    protected Component() => Hooks = HookFinder.Find(GetType());

    /// <summary>Not available in constructors, like Transform and Host.</summary>
    public SceneObject Object { get; private set; } = null!;

    public Transform Transform => Object.Transform;

    public override string Name
    {
        get => Object.Name;
        set => Object.Name = value;
    }

    protected GameHost Host => Object.Host;

    /// <summary>Whether the component itself is switched on.</summary>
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

    /// <summary>Whether the component, its object and all objects above it are switched on.</summary>
    public bool EnabledInTree => _enabled && !IsDestroyed && Object.ActiveInTree;

    internal Hooks Hooks { get; }

    /// <summary>Whether OnWake was called or is being called.</summary>
    internal bool IsAwake { get; set; }

    /// <summary>Whether the last notification was that it is switched on.</summary>
    internal bool IsSwitchedOn { get; set; }
    internal bool HasStarted { get; set; }
    internal bool IsNewcomer { get; set; }
    internal bool HasTasks { get; set; }

    internal bool IsInActiveTree => !IsDestroyed && Object.ActiveInTree && Object.Scene is not null;
    internal bool ShouldBeOn => _enabled && IsInActiveTree;
    internal bool IsUnsettled => ShouldBeOn != IsSwitchedOn || (!IsAwake && IsInActiveTree);

    internal override string Whereabouts => $"{Object?.Path} {GetType().Name}".TrimStart();

    /// <summary>
    /// Starts a routine and runs it up to its first wait at once. It ends when the component is switched off or destroyed.
    /// </summary>
    protected void Run(IEnumerator<Wait> routine) => Object.Host.Routines.Run(this, routine);

    /// <summary>
    /// The delay counts in game time. The call is also made if the component was switched off meanwhile, but not if it was
    /// destroyed.
    /// </summary>
    protected void CallLater(float seconds, Action call) => Object.Host.Routines.CallLater(this, seconds, call);

    /// <summary>
    /// Called once, when its object is first active in the tree, whether the component is enabled or not. It may destroy the
    /// object, and then the other components never wake.
    /// </summary>
    protected internal virtual void OnWake() { }

    /// <summary>
    /// Called when EnabledInTree becomes true, also after a change of the parent. OnSwitchedOff is the opposite, and is also
    /// called before the component is destroyed.
    /// </summary>
    protected internal virtual void OnSwitchedOn() { }

    protected internal virtual void OnSwitchedOff() { }

    /// <summary>Called once, before any hook that is called in each frame.</summary>
    protected internal virtual void OnStart() { }

    protected internal virtual void OnFixedStep() { }

    protected internal virtual void OnUpdate() { }

    protected internal virtual void OnLateUpdate() { }

    /// <summary>Screen.DrawOver can be used here.</summary>
    protected internal virtual void OnOverlay() { }

    /// <summary>Only called on cameras' objects. Screen.DrawOver can be used here.</summary>
    protected internal virtual void OnCameraDrawn() { }

    /// <summary>Also called once after the start of the game.</summary>
    protected internal virtual void OnFocus(bool gained) { }

    /// <summary>Called when the window was minimised or restored.</summary>
    protected internal virtual void OnPause(bool paused) { }

    /// <summary>Everything still works here, including files.</summary>
    protected internal virtual void OnQuit() { }

    /// <summary>Called at the end of the frame, if the component had woken.</summary>
    protected internal virtual void OnDestroyed() { }

    protected internal virtual void OnParticlesGone() { }

    internal void Attach(SceneObject to) => Object = to;

    internal override void DestroyNow()
    {
        if (!IsDestroyed)
            Object.Remove(this);
    }

    internal void MarkDestroyed() => IsDestroyed = true;

    // The host's own components use these methods instead of the hooks, so that a derived class can't disable them by not calling
    // its base.

    /// <summary>Called just before OnWake.</summary>
    internal virtual void Prepare() { }

    /// <summary>Called just before OnSwitchedOn. From now on the component is seen, heard and moved.</summary>
    internal virtual void Join() { }

    /// <summary>Called just before OnSwitchedOff.</summary>
    internal virtual void Leave() { }

    /// <summary>Called just before OnDestroyed, at the end of the frame.</summary>
    internal virtual void Release() { }
}
