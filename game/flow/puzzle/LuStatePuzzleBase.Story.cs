using Zorlane.Engine.Core;

namespace Lumbrel.Flow;

/// <summary>
/// Each step of a match is a story that ends by starting the next state. The rules are always ahead of the display. So if a story
/// fails or hangs, the boards are redrawn as the rules have them and the match continues.
/// </summary>
public abstract partial class LuStatePuzzleBase
{
    /// <summary>In seconds. Only a story that hangs takes this long.</summary>
    private const float LongestStory = 30f;

    private ZoLoopHandle? _story;

    /// <summary>Starts the next step of the match. Null in states where the player decides.</summary>
    protected virtual ZoYieldInstruction? GoOn() => null;

    /// <summary>Starts the state's story. The returned instruction doesn't wait for it.</summary>
    protected ZoYieldInstruction Play(ZoCoroutine story, string loopTag)
    {
        ForgetStory();
        _story = StartLoop(story, loopTag, immediateFirstStep: true, ZoLoopPhase.Update).CreateHandle();
        return ZoYield.ContinueImmediately;
    }

    protected void WatchStory() => StartLoop(GoOnWithoutStory, "Watch the story", immediateFirstStep: false, ZoLoopPhase.Update);

    private void ForgetStory() => ZoLoopHandle.Release(ref _story);

    private IEnumerator<ZoYieldInstruction?> GoOnWithoutStory()
    {
        for (float seconds = 0f; _story is { Stopped: false } && seconds < LongestStory; seconds += Host.Clock.Delta)
            yield return ZoYield.Continue;
        if (GoOn() is not { } next)
            yield break;

        ZoDebug.LogError(
            "State {0} {1} in frame {2}. The boards are drawn anew and the match goes on.", GetName(), _story is { Stopped: false } ? "hangs" : "broke off",
            Host.Clock.Frame);
        try
        {
            _controller.KillAllMatchControllers();
            DrawBoards();
        }
        catch (Exception e)
        {
            ZoDebug.LogException(e);
        }
        yield return next;
    }
}
