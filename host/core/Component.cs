namespace Zorlane.Host;

/// <summary>A part of a scene object that gives it behaviour. All hooks are called on the host's thread.</summary>
public abstract class Component : HostObject
{
    private bool _enabled = true;

    protected Component() => Hooks = HookFinder.Find(GetType());

    /// <summary>Null in constructors, as are Transform and Host.</summary>
    public SceneObject Object { get; private set; } = null!;

    public Transform Transform => Object.Transform;

    public override string Name
    {
        get => Object.Name;
        set => Object.Name = value;
    }

    protected GameHost Host => Object.Host;

    /// <summary>The component's own flag. Whether it runs also depends on its object: see <see cref="EnabledInTree"/>.</summary>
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

    /// <summary>True if the component is enabled, its object is active and so are all parents.</summary>
    public bool EnabledInTree => _enabled && !IsDestroyed && Object.ActiveInTree;

    internal Hooks Hooks { get; }

    /// <summary>True from the moment OnWake is called.</summary>
    internal bool IsAwake { get; set; }

    /// <summary>OnSwitchedOn was called last, not OnSwitchedOff.</summary>
    internal bool IsSwitchedOn { get; set; }
    internal bool HasStarted { get; set; }
    internal bool IsNewcomer { get; set; }
    internal bool HasTasks { get; set; }

    internal bool IsInActiveTree => !IsDestroyed && Object.ActiveInTree && Object.Scene is not null;
    internal bool ShouldBeOn => _enabled && IsInActiveTree;
    internal bool IsUnsettled => ShouldBeOn != IsSwitchedOn || (!IsAwake && IsInActiveTree);

    internal override string Whereabouts => $"{Object?.Path} {GetType().Name}".TrimStart();

    /// <summary>Runs a routine at once up to its first wait. The routine ends when the component is disabled or destroyed.</summary>
    protected void Run(IEnumerator<Wait> routine) => Object.Host.Routines.Run(this, routine);

    /// <summary>Makes a call after the given game time, even if the component is disabled by then, but not if it is destroyed.</summary>
    protected void CallLater(float seconds, Action call) => Object.Host.Routines.CallLater(this, seconds, call);

    /// <summary>
    /// Called once, when the object is first active in the tree, whether or not the component is enabled. If this hook destroys
    /// the object, the components that follow never wake.
    /// </summary>
    protected internal virtual void OnWake() { }

    /// <summary>Called, like OnSwitchedOff, at every change of EnabledInTree, also when the object gets another parent or is destroyed.</summary>
    protected internal virtual void OnSwitchedOn() { }

    protected internal virtual void OnSwitchedOff() { }

    /// <summary>Called once, before the first of the hooks that are called per frame.</summary>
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
}
