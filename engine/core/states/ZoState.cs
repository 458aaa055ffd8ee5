using Zorlane.Engine.Media;

namespace Zorlane.Engine.Core;

/// <summary>
/// A screen, a dialog or a step of a turn. Its loops, clicks and keys start and end with it. Only one state is active at a time.
/// It requests another one by yielding a <see cref="ZoStateYield"/> from a loop, a hook or an input handler.
/// </summary>
/// <remarks>
/// The whole state pauses, including its loops, until the instruction returned by <see cref="DoStart"/>,
/// <see cref="DoResume"/> or a handler is done. So never return a wait for one of its own loops. Use a state object only once.
/// </remarks>
public abstract class ZoState : IZoLoopRunner
{
    private readonly Queue<IZoButton> _pointerEventButtonQueue = new();
    private readonly Queue<ButtonEventType> _pointerEventTypeQueue = new();
    private ZoYieldInstruction? _yieldFromInput = ZoYield.ContinueImmediately;

    protected ZoState()
    {
        string name = GetName();
        Loops = new ZoLoopRunner(name + ":Loops");
        InputController = new ZoLoopController(name + ":Input", stopOnEmpty: false);
        InputController.AddLoop(ProcessInput, "Input");
    }

    public enum ButtonEventType { Enter, Down, Up, Click, Exit }

    public ZoLoopRunner Loops { get; }
    public ZoLoopController InputController { get; }

    public virtual void StartController(ZoLoopController controller, ZoLoopPhase phase) => Loops.StartController(controller, phase);

    /// <summary>Starts a loop that lives as long as this state. Only the phase Update is ever stepped.</summary>
    public virtual ZoLoopHandleCreator StartLoop(ZoCoroutine coroutine, string loopTag, bool immediateFirstStep, ZoLoopPhase phase) =>
        Loops.StartLoop(coroutine, loopTag, immediateFirstStep, phase);

    /// <inheritdoc cref="StartLoop(ZoCoroutine, string, bool, ZoLoopPhase)"/>
    public virtual ZoLoopHandleCreator StartLoop(ZoSwitchLoop action, string loopTag, bool immediateFirstStep, ZoLoopPhase phase) =>
        Loops.StartLoop(action, loopTag, immediateFirstStep, phase);

    /// <inheritdoc cref="StartLoop(ZoCoroutine, string, bool, ZoLoopPhase)"/>
    public virtual ZoLoopHandleCreator StartLoop(ZoUpdateLoop action, string loopTag, bool immediateFirstStep, ZoLoopPhase phase) =>
        Loops.StartLoop(action, loopTag, immediateFirstStep, phase);

    public virtual void Dispose()
    {
        Loops.Dispose();
        InputController.Dispose();
    }

    /// <summary>The state's name. The base constructor calls this, so return a constant.</summary>
    public abstract string GetName();

    /// <param name="prevStateName">"null" if there was no other state.</param>
    public abstract ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState);

    /// <summary>Called once after each start and resume, right before the first input and loops.</summary>
    public virtual void DoInitializeUpdateLoop() { }

    /// <summary>Called when another state starts above this one.</summary>
    public virtual void DoPause(string nextStateName) { }

    public virtual ZoYieldInstruction? DoResume(string prevStateName, object? dataFromPrevState) => ZoYield.ContinueImmediately;

    public virtual void DoStop(string nextStateName) { }

    /// <summary>Called once per frame, after the events of the buttons.</summary>
    public virtual ZoYieldInstruction? DoProcessKeys() => ZoYield.ContinueImmediately;

    public virtual ZoYieldInstruction? DoProcessButtonClick(IZoButton button) => ZoYield.ContinueImmediately;

    public virtual ZoYieldInstruction? DoProcessButtonPointerDown(IZoButton button) => ZoYield.ContinueImmediately;

    public virtual ZoYieldInstruction? DoProcessButtonPointerUp(IZoButton button) => ZoYield.ContinueImmediately;

    public virtual ZoYieldInstruction? DoProcessButtonPointerEnter(IZoButton button) => ZoYield.ContinueImmediately;

    public virtual ZoYieldInstruction? DoProcessButtonPointerExit(IZoButton button) => ZoYield.ContinueImmediately;

    /// <summary>Sends the button's events to this state.</summary>
    public void RegisterButton(IZoButton button)
    {
        ZoAssert.AssertIsNotNull(button);
        button.InputManager = this;
    }

    public void OnButtonClick(IZoButton button) => Enqueue(button, ButtonEventType.Click);

    public void OnButtonPointerUp(IZoButton button) => Enqueue(button, ButtonEventType.Up);

    public void OnButtonPointerDown(IZoButton button) => Enqueue(button, ButtonEventType.Down);

    public void OnButtonPointerEnter(IZoButton button) => Enqueue(button, ButtonEventType.Enter);

    public void OnButtonPointerExit(IZoButton button) => Enqueue(button, ButtonEventType.Exit);

    /// <summary>Takes the last input handler's instruction, for the machine to carry out.</summary>
    public ZoYieldInstruction GetYieldFromInput()
    {
        var instruction = _yieldFromInput ?? ZoYield.ContinueImmediately;
        _yieldFromInput = null;
        return instruction;
    }

    public static bool IsOnlyContinueImmediately(ZoYieldInstruction? instruction)
    {
        if (instruction is null)
            return false;
        for (var it = instruction; it is not null; it = it.Next)
        {
            if (it is not ZoYield.ZoContinueImmediatelyInstruction)
                return false;
        }
        return true;
    }

    public void _DidStop() => Dispose();

    /// <summary>Calls a hook. If it throws, only its own work is lost; the state and the machine continue.</summary>
    internal ZoYieldInstruction? CallHook<T>(T argument, Func<ZoState, T, ZoYieldInstruction?> hook)
    {
        try
        {
            return hook(this, argument);
        }
        catch (Exception e)
        {
            ZoDebug.LogError("State {0} failed in frame {1}.", GetName(), IZoLoopClock.Current.Frame);
            ZoDebug.LogException(e);
            return ZoYield.ContinueImmediately;
        }
    }

    /// <summary>Discards input that arrived while another state was above this one.</summary>
    internal void ForgetEvents()
    {
        _pointerEventButtonQueue.Clear();
        _pointerEventTypeQueue.Clear();
    }

    private void Enqueue(IZoButton button, ButtonEventType type)
    {
        ZoAssert.AssertIsNotNull(button);
        _pointerEventButtonQueue.Enqueue(button);
        _pointerEventTypeQueue.Enqueue(type);
    }

    private IEnumerator<ZoYieldInstruction> ProcessInput()
    {
        while (true)
        {
            while (_pointerEventButtonQueue.TryDequeue(out var button))
            {
                if (LeavesWorkForMachine(ProcessEvent(button, _pointerEventTypeQueue.Dequeue())))
                    yield return ZoYield.Continue;
            }

            if (LeavesWorkForMachine(CallHook(0, static (state, _) => state.DoProcessKeys())))
                yield return ZoYield.Continue;

            _yieldFromInput = ZoYield.ContinueImmediately;
            yield return ZoYield.Continue;
        }
    }

    /// <summary>Stores a handler's instruction for the machine, unless it is already done.</summary>
    private bool LeavesWorkForMachine(ZoYieldInstruction? answer)
    {
        _yieldFromInput = answer;
        if (!IsOnlyContinueImmediately(answer))
            return true;
        answer!.Finished();
        return false;
    }

    private ZoYieldInstruction? ProcessEvent(IZoButton button, ButtonEventType type) => type switch
    {
        ButtonEventType.Enter => CallHook(button, static (state, it) => state.DoProcessButtonPointerEnter(it)),
        ButtonEventType.Down => CallHook(button, static (state, it) => state.DoProcessButtonPointerDown(it)),
        ButtonEventType.Up => CallHook(button, static (state, it) => state.DoProcessButtonPointerUp(it)),
        ButtonEventType.Click => CallHook(button, static (state, it) => state.DoProcessButtonClick(it)),
        ButtonEventType.Exit => CallHook(button, static (state, it) => state.DoProcessButtonPointerExit(it)),
    };
}
