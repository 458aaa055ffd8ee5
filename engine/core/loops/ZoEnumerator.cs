namespace Zorlane.Engine.Core;

/// <summary>
/// Runs a loop's body and keeps the instruction that the loop waits for. Exactly one of the three kinds of body is set.
/// </summary>
public sealed class ZoEnumerator : IDisposable
{
    private const int NoFrame = -1;

    private ZoCoroutine? _coroutine;
    private IEnumerator<ZoYieldInstruction?>? _coroutineInstance;
    private int _funcState;
    private ZoSwitchLoop? _switchLoop;
    private ZoUpdateLoop? _updateLoop;
    private int _skipFrameNumber = NoFrame;
    private int _skippedMovesCount;

    public ZoEnumerator(ZoCoroutine action) => SetAction(action, ZoYield.Continue);

    public ZoEnumerator(ZoSwitchLoop action) => SetAction(action, ZoYield.Continue);

    public ZoEnumerator(ZoUpdateLoop action) => SetAction(action, ZoYield.Continue);

    /// <summary>The instruction that the loop currently waits for.</summary>
    public ZoYieldInstruction? Current { get; set; }

    /// <summary>A routine can't continue after an exception. The other kinds of body can be called again.</summary>
    public bool IsRoutine => _coroutine is not null;

    public void SetAction(ZoCoroutine action, ZoYieldInstruction firstYieldInstruction) => SetAction(action, null, null, firstYieldInstruction);

    public void SetAction(ZoSwitchLoop action, ZoYieldInstruction firstYieldInstruction) => SetAction(null, action, null, firstYieldInstruction);

    public void SetAction(ZoUpdateLoop action, ZoYieldInstruction firstYieldInstruction) => SetAction(null, null, action, firstYieldInstruction);

    /// <summary>
    /// Finishes the current instruction and continues with the next of its chain, or calls the body. Returns false when the body
    /// has ended.
    /// </summary>
    public bool MoveNext(string? profilerId = null)
    {
        var startData = default(ZoYieldInstructionStartData);
        if (Current is { } finished)
        {
            // Cleared first, because a finished instruction belongs to its pool, and the body may fail or dispose this loop.
            Current = null;
            var successor = finished.Next;
            startData = finished.Finished();
            if (successor is not null)
            {
                Current = successor;
                successor.Start(startData);
                return true;
            }
        }

        bool goesOn = true;
        ZoYieldInstruction? returned;
        if (_switchLoop is not null)
        {
            returned = _switchLoop(_funcState);
        }
        else if (_updateLoop is not null)
        {
            returned = _updateLoop();
        }
        else
        {
            if (_coroutineInstance is not { } routine)
                return false;
            goesOn = routine.MoveNext();
            if (_coroutineInstance is null) // the routine disposed its own loop or replaced its body
                return goesOn;
            returned = goesOn ? routine.Current : null;
        }

        SetCurrentToFirstInChain(returned);
        Current?.Start(startData);
        return goesOn;
    }

    /// <summary>Starts the body again: with a new routine, or at case 0.</summary>
    public void Restart()
    {
        if (_switchLoop is not null || _updateLoop is not null || _coroutine is not null)
            SetAction(_coroutine, _switchLoop, _updateLoop, ZoYield.ContinueImmediately);
    }

    /// <summary>Releases the current instruction, whether it is done or not.</summary>
    public void ClearCurrent()
    {
        var current = Current;
        Current = null;
        current?.Finished();
    }

    /// <summary>Used if a loop already ran in this frame when it was started.</summary>
    public void SkipNextMoveInCurrentFrame()
    {
        _skipFrameNumber = IZoLoopClock.Current.Frame;
        _skippedMovesCount = 0;
    }

    /// <summary>Whether this move must be skipped. Each call counts as a move.</summary>
    public bool IsSkipMove() =>
        _skipFrameNumber != NoFrame && _skipFrameNumber == IZoLoopClock.Current.Frame && _skippedMovesCount++ == 0;

    public ZoYieldInstruction ProcessSwitchCase(ZoYield.ZoSwitchCase instruction)
    {
        ZoAssert.AssertIsNotNull(instruction);
        ZoAssert.AssertIsNotNull(_switchLoop, "ZoYieldInstruction {0} can only be used in a loop of type ZoSwitchLoop.", instruction);
        _funcState = instruction.NextCase;
        return instruction.ReplaceAndDispose(ZoYield.ContinueImmediately);
    }

    public ZoYieldInstruction? ProcessReplaceLoop(ZoYield.ZoReplaceLoopAction instruction)
    {
        SetAction(instruction.EnumeratorAction, instruction.SwitchAction, instruction.UpdateAction, instruction.FirstYieldInstruction);
        return Current;
    }

    public void SetCurrentToFirstInChain(ZoYieldInstruction? instruction) => Current = instruction?.Peek();

    public void Dispose()
    {
        ClearCurrent();
        Clear();
    }

    private void SetAction(ZoCoroutine? routine, ZoSwitchLoop? switchLoop, ZoUpdateLoop? updateLoop, ZoYieldInstruction? firstYieldInstruction)
    {
        ZoAssert.AssertIsNotNull((object?)routine ?? (object?)switchLoop ?? updateLoop);
        ZoAssert.AssertIsNotNull(firstYieldInstruction);
        ClearCurrent();
        Clear();
        _coroutine = routine;
        _coroutineInstance = routine?.Invoke();
        _switchLoop = switchLoop;
        _updateLoop = updateLoop;
        SetCurrentToFirstInChain(firstYieldInstruction);
    }

    private void Clear()
    {
        _coroutine = null;
        _coroutineInstance = null;
        _funcState = 0;
        _switchLoop = null;
        _updateLoop = null;
        _skipFrameNumber = NoFrame;
        _skippedMovesCount = 0;
    }
}
