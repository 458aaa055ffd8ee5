namespace Zorlane.Host;

public abstract class Component : HostObject
{
    public SceneObject Object { get; } = default!;
    public Transform Transform { get; } = default!;
    protected GameHost Host { get; } = default!;
    [FromTemplate] public bool Enabled { get; set; } = default!;
    public bool EnabledInTree { get; } = default!;
    protected void Run(IEnumerator<Wait> routine) => throw null!;
    protected void CallLater(float seconds, Action call) => throw null!;
    protected internal virtual void OnWake() { }
    protected internal virtual void OnSwitchedOn() { }
    protected internal virtual void OnSwitchedOff() { }
    protected internal virtual void OnStart() { }
    protected internal virtual void OnFixedStep() { }
    protected internal virtual void OnUpdate() { }
    protected internal virtual void OnLateUpdate() { }
    protected internal virtual void OnOverlay() { }
    protected internal virtual void OnCameraDrawn() { }
    protected internal virtual void OnFocus(bool gained) { }
    protected internal virtual void OnPause(bool paused) { }
    protected internal virtual void OnQuit() { }
    protected internal virtual void OnDestroyed() { }
    protected internal virtual void OnParticlesGone() { }
}
