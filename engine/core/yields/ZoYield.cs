using Zorlane.Engine.Media;
using Zorlane.Engine.Storage;
using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>Creates the instructions that loops yield.</summary>
public static partial class ZoYield
{
    /// <summary>Calls the body again in the next step.</summary>
    public static ZoYieldInstruction Continue => ZoContinueYieldInstruction.Pool.Get();

    /// <summary>Calls the body again at once.</summary>
    public static ZoYieldInstruction ContinueImmediately => ZoContinueImmediatelyInstruction.Pool.Get();

    /// <summary>Ends the loop.</summary>
    public static ZoYieldInstruction Stop => ZoStopYieldInstruction.Pool.Get();

    /// <summary>Starts the body from its beginning, at once.</summary>
    public static ZoYieldInstruction Restart => ZoRestartYieldInstruction.Pool.Get();

    /// <summary>Calls a switch loop again at once, with another case.</summary>
    public static ZoYieldInstruction SwitchCase(int nextCase)
    {
        var instruction = ZoSwitchCase.Pool.Get();
        instruction.NextCase = nextCase;
        return instruction;
    }

    /// <summary>Continues the loop with another body.</summary>
    public static ZoYieldInstruction StopAndReplace(ZoCoroutine action, ZoYieldInstruction? firstInstruction = null) =>
        ZoReplaceLoopAction.Get(action, null, null, firstInstruction);

    /// <inheritdoc cref="StopAndReplace(ZoCoroutine, ZoYieldInstruction)"/>
    public static ZoYieldInstruction StopAndReplace(ZoSwitchLoop action, ZoYieldInstruction? firstInstruction = null) =>
        ZoReplaceLoopAction.Get(null, action, null, firstInstruction);

    /// <inheritdoc cref="StopAndReplace(ZoCoroutine, ZoYieldInstruction)"/>
    public static ZoYieldInstruction StopAndReplace(ZoUpdateLoop action, ZoYieldInstruction? firstInstruction = null) =>
        ZoReplaceLoopAction.Get(null, null, action, firstInstruction);

    /// <summary>Runs another body and waits for its end.</summary>
    /// <param name="stepImmediately">Whether the first step runs within this call.</param>
    public static ZoYieldInstruction WaitForLoop(ZoSwitchLoop action, string loopName, bool stepImmediately = false) =>
        ZoRunChildLoop.Get(action, loopName, stepImmediately);

    /// <inheritdoc cref="WaitForLoop(ZoSwitchLoop, string, bool)"/>
    public static ZoYieldInstruction WaitForLoop(ZoUpdateLoop action, string loopName, bool stepImmediately = false) =>
        ZoRunChildLoop.Get(action, loopName, stepImmediately);

    /// <inheritdoc cref="WaitForLoop(ZoSwitchLoop, string, bool)"/>
    public static ZoYieldInstruction WaitForLoop(ZoCoroutine action, string loopName, bool stepImmediately = false) =>
        ZoRunChildLoop.Get(action, loopName, stepImmediately);

    /// <summary>Waits while a loop is running. A paused loop, or a loop of a paused state, counts as ended.</summary>
    public static ZoYieldInstruction WaitForLoop(ZoLoopHandle loopHandle, bool disposeHandleWhenDone)
    {
        ZoAssert.AssertIsNotNull(loopHandle);
        var instruction = ZoWaitForLoop.Pool.Get();
        instruction.LoopHandle = loopHandle;
        instruction.DisposeHandleWhenDone = disposeHandleWhenDone;
        return instruction;
    }

    /// <inheritdoc cref="WaitForLoop(ZoLoopHandle, bool)"/>
    public static ZoYieldInstruction WaitForLoop(ZoLoopHandleCreator handleCreator) =>
        WaitForLoop(handleCreator.CreateHandle(), disposeHandleWhenDone: true);

    /// <summary>Waits for game time, which stops while the game is frozen. Continues at once for 0 or less.</summary>
    public static ZoYieldInstruction WaitForSeconds(float seconds) => ZoWaitForSeconds.Get(seconds, isScaled: true);

    /// <summary>Waits for real time. Continues at once for 0 or less.</summary>
    public static ZoYieldInstruction WaitForSecondsUnscaled(float seconds) => ZoWaitForSeconds.Get(seconds, isScaled: false);

    /// <summary>Waits for a number of frames. Continues at once for 0 or less.</summary>
    public static ZoYieldInstruction WaitForFrames(int framesToSkip)
    {
        if (framesToSkip <= 0)
            return ContinueImmediately;
        var instruction = ZoWaitForFrames.Pool.Get();
        instruction.SetNumFramesToSkip(framesToSkip);
        return instruction;
    }

    public static ZoYieldInstruction WaitForRequest(ZoServerRequest request)
    {
        var instruction = ZoWaitForServerRequest.Pool.Get();
        instruction.Configure(request);
        return instruction;
    }

    public static ZoYieldInstruction WaitForRequests(ZoServerRequest[] requests)
    {
        var instruction = ZoWaitForServerRequests.Pool.Get();
        instruction.Configure(requests);
        return instruction;
    }

    /// <summary>Waits for the end of an animator's state, at least until the next step.</summary>
    public static ZoYieldInstruction WaitForAnimation(int animStateHash, Animator animator)
    {
        ZoAssert.AssertIsNotNull(animator);
        var instruction = ZoWaitForAnimation.Pool.Get();
        instruction.Animator = animator;
        instruction.AnimStateHash = animStateHash;
        return instruction;
    }

    /// <summary>
    /// Waits for the end of a playable animation. If the animation repeats for ever, the loop waits until it is stopped.
    /// </summary>
    /// <param name="context">The object with the animation.</param>
    public static ZoYieldInstruction WaitForAnimation(ZoPlayableAnimation animation, HostObject? context)
    {
        var instruction = ZoWaitForPlayableAnimation.Pool.Get();
        instruction.Animation = animation;
        instruction.Context = context;
        return instruction;
    }

    /// <param name="callback">Called when the wait ends, even if its loop is stopped early.</param>
    public static ZoYieldInstruction WaitForAsyncOperation(Operation asyncOperation, Action? callback = null)
    {
        ZoAssert.AssertIsNotNull(asyncOperation);
        var instruction = ZoWaitForAsyncOperation.Pool.Get();
        instruction.AsyncOperation = asyncOperation;
        instruction.Callback = callback;
        return instruction;
    }
}
