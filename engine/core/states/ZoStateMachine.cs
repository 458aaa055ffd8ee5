namespace Zorlane.Engine.Core;

/// <summary>
/// Keeps a stack of states and runs the top one. Each frame it first carries out a requested change, then the state's input, then
/// its loops. A change requested by a click happens in the same frame, before the old state's loops run again.
/// </summary>
public sealed class ZoStateMachine : IZoCustomYieldInstructionProcessor
{
    private const string NoState = "null";
    private const int IdleFramesBetweenWarnings = 1000;

    private readonly Stack<ZoState> _stateStack = new();
    private object? _dataFromPrevState;
    private bool _hasPendingState;
    private ZoStartStateMode _pendingStartStateMode;
    private ZoState? _pendingState;

    private int _idleFrames;
    private bool _switchedState = true;
    private bool _hasProcessedInput;

    public ZoStateMachine(string name, ZoState firstState) : this(name, firstState, ZoMasterLoopRunner.Instance) { }

    /// <param name="runner">Steps the machine in its phase Update.</param>
    internal ZoStateMachine(string name, ZoState firstState, IZoLoopRunner runner)
    {
        ZoAssert.AssertIsNotNull(name);
        ZoAssert.AssertIsNotNull(firstState);
        Name = name;
        Request(firstState, ZoStartStateMode.Replace, data: null);

        var controller = new ZoStateMachineLoopController(name, this) { YieldProcessor = this };
        runner.StartController(controller, ZoLoopPhase.Update);
        controller.AddLoop(StepStates, "State Machine Main Loop");
    }

    public string Name { get; set; }
    public bool HasActiveState => _stateStack.Count > 0;

    public ZoState ActiveState
    {
        get
        {
            ZoAssert.AssertIsTrue(HasActiveState);
            return _stateStack.Peek();
        }
    }

    public ZoState? TryPopStateStack() => _stateStack.TryPop(out var state) ? state : null;

    public ZoState? TryPeekStateStack() => _stateStack.TryPeek(out var state) ? state : null;

    /// <summary>Stores a change requested by a loop. The active state's loops pause until it is carried out.</summary>
    public ZoYieldInstruction? ProcessYieldInstruction(ZoYieldInstruction? instruction)
    {
        if (instruction is not ZoStartState change)
            return instruction;

        Request(change.State, change.Mode, change.DataForNextState);
        TryPeekStateStack()?.Loops.Paused = true;
        return change.ReplaceAndDispose(ZoYield.ContinueImmediately);
    }

    private void Request(ZoState? state, ZoStartStateMode mode, object? data)
    {
        _pendingState = state;
        _pendingStartStateMode = mode;
        _dataFromPrevState = data;
        _hasPendingState = true;
    }

    // This is an update loop rather than a routine. If a state's wait throws, a routine would end, and all states with it.
    private ZoYieldInstruction StepStates()
    {
        if (_hasProcessedInput)
        {
            _hasProcessedInput = false;
            if (HasActiveState && !_hasPendingState)
                ActiveState.Loops.StepLoops(ZoLoopPhase.Update);
            if (HasActiveState && !_hasPendingState)
            {
                _idleFrames = 0;
                return ZoYield.Continue;
            }
        }

        if (_hasPendingState)
        {
            _switchedState = true;
            return SwitchStates() ?? ZoYield.ContinueImmediately;
        }

        if (!HasActiveState)
        {
            if (_idleFrames++ % IdleFramesBetweenWarnings == 0)
                ZoDebug.WarnProd("Probable infinite loop in state machine.  There is no active or pending state.");
            return ZoYield.Continue;
        }

        if (_switchedState)
        {
            _switchedState = false;
            ActiveState.CallHook(0, static (state, _) => { state.DoInitializeUpdateLoop(); return null; });
        }
        _hasProcessedInput = true;
        ActiveState.InputController.StepLoops();
        return ActiveState.GetYieldFromInput();
    }

    private ZoYieldInstruction? SwitchStates()
    {
        var mode = _pendingStartStateMode;
        var next = _pendingState;
        _pendingState = null;
        _hasPendingState = false;
        var previous = ChangeStack(mode, ref next);

        string prevName = previous?.GetName() ?? NoState;
        string nextName = next?.GetName() ?? NoState;
        if (mode == ZoStartStateMode.Push)
        {
            previous?.CallHook(nextName, static (state, name) => { state.DoPause(name); return null; });
        }
        else if (previous is not null)
        {
            previous.CallHook(nextName, static (state, name) => { state.DoStop(name); return null; });
            previous.CallHook(0, static (state, _) => { state.Dispose(); return null; });
        }

        object? data = _dataFromPrevState;
        _dataFromPrevState = null;
        if (next is null)
        {
            ZoDebug.WarnProd("State machine is not running any states.");
            return ZoYield.Continue;
        }

        if (mode == ZoStartStateMode.Pop)
        {
            next.Loops.Paused = false;
            next.ForgetEvents();
            return next.CallHook((prevName, data), static (state, from) => state.DoResume(from.prevName, from.data));
        }
        next.Loops.YieldProcessor = this;
        next.InputController.YieldProcessor = this;
        return next.CallHook((prevName, data), static (state, from) => state.DoStart(from.prevName, from.data));
    }

    /// <summary>Returns the state that was active before.</summary>
    private ZoState? ChangeStack(ZoStartStateMode mode, ref ZoState? next)
    {
        ZoState? previous;
        switch (mode)
        {
            case ZoStartStateMode.Replace:
                ZoAssert.AssertIsTrue(
                    _stateStack.Count <= 1,
                    "Invalid Replace: Stack has states started with Push that must be stopped with Pop. State={0}",
                    next);
                previous = TryPopStateStack();
                break;
            case ZoStartStateMode.Push:
                ZoAssert.AssertIsTrue(HasActiveState, "Invalid Push: Cannot push onto an empty stack. State={0}", next);
                previous = TryPeekStateStack();
                break;
            case ZoStartStateMode.Pop:
                ZoAssert.AssertIsNull(next, "Invalid Pop: Next state must not be explicitly specified. State={0}", next);
                ZoAssert.AssertIsTrue(
                    _stateStack.Count >= 2,
                    "Invalid Pop: Cannot pop an empty stack, or a stack with only 1 state. State={0}",
                    next);
                previous = TryPopStateStack();
                next = TryPeekStateStack();
                return previous;
            default:
                throw new ArgumentOutOfRangeException(nameof(mode), mode, null);
        }

        ZoAssert.AssertIsNotNull(next);
        if (next is not null)
            _stateStack.Push(next);
        return previous;
    }
}
