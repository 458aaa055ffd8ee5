using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>
/// The base of the game's components. Its three hooks run once each when the component wakes, or earlier if a scene view prepares
/// objects that aren't shown yet. Its loops pause while it is switched off and end when it is destroyed.
/// </summary>
public abstract class ZoEngineBehaviour : Component, IZoLoopRemoteControl, IZoLoopRunner
{
    private bool _isValidated;
    private bool _isAwake;
    private bool _isStarted;

    /// <summary>Whether loops are named by the component's full place in its scene.</summary>
    public static bool VerboseLoopNames { get; set; }

    public virtual bool IsPausingLoop() => !IsDestroyed && !EnabledInTree;

    public virtual bool IsStoppingLoop() => IsDestroyed;

    public virtual void StartController(ZoLoopController controller, ZoLoopPhase phase)
    {
        ZoAssert.AssertIsNotNull(controller);
        ZoMasterLoopRunner.Instance.StartController(controller, phase);
        controller.RemoteControl ??= this;
    }

    public virtual ZoLoopHandleCreator StartLoop(ZoCoroutine coroutine, string loopTag, bool immediateFirstStep, ZoLoopPhase phase) =>
        StartLoop((object)coroutine, loopTag, immediateFirstStep, phase);

    public virtual ZoLoopHandleCreator StartLoop(ZoSwitchLoop action, string loopTag, bool immediateFirstStep, ZoLoopPhase phase) =>
        StartLoop((object)action, loopTag, immediateFirstStep, phase);

    public virtual ZoLoopHandleCreator StartLoop(ZoUpdateLoop action, string loopTag, bool immediateFirstStep, ZoLoopPhase phase) =>
        StartLoop((object)action, loopTag, immediateFirstStep, phase);

    public virtual void Dispose() { }

    public virtual bool EditorValidate(out string error)
    {
        error = "";
        return true;
    }

    /// <summary>Override this to check the values that the template has set.</summary>
    protected virtual void DoValidate() { }

    protected virtual void DoAwake() { }

    protected virtual void DoStart() { }

    public void TryDoValidate()
    {
        if (_isValidated || IsDestroyed)
            return;
        DoValidate();
        _isValidated = true;
    }

    /// <param name="triggerHostAwake">Whether to wake a switched-off object's components by switching it on and off again.</param>
    public void TryDoAwake(bool triggerHostAwake)
    {
        if (_isAwake || IsDestroyed)
            return;
        _isAwake = true;
        if (triggerHostAwake && !Object.Active)
        {
            Object.Active = true;
            Object.Active = false;
        }
        DoAwake();
    }

    public void TryDoStart()
    {
        if (_isStarted || IsDestroyed)
            return;
        DoStart();
        _isStarted = true;
    }

    protected override void OnWake()
    {
        TryDoValidate();
        TryDoAwake(triggerHostAwake: false);
        TryDoStart();
    }

    private ZoLoopHandleCreator StartLoop(object action, string loopTag, bool immediateFirstStep, ZoLoopPhase phase)
    {
        ZoAssert.AssertIsNotNull(action);
        ZoAssert.AssertIsNotNull(loopTag);
        var creator = ZoMasterLoopRunner.Instance.StartLoop(action, TryCreateLoopName(loopTag), immediateFirstStep, phase);
        creator.Loop.RemoteControl ??= this;
        return creator;
    }

    private string TryCreateLoopName(string? loopTag)
    {
        if (string.IsNullOrEmpty(loopTag))
            loopTag = ZoLoopNode.DefaultName;
        if (!VerboseLoopNames)
            return GetType().Name + "->" + loopTag;

        string deepName = this.GetDeepName(includeTypePath: false, includeInstanceId: true);
        return deepName == loopTag ? deepName : this.GetDeepName(includeTypePath: true) + "->" + loopTag;
    }
}
