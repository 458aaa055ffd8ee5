using Zorlane.Engine.Core;

namespace Zorlane.Engine.Tests;

/// <summary>A runner that a test steps frame by frame, with a record of its loops' steps.</summary>
internal sealed class SteppedLoops : IDisposable
{
    public SteppedLoops() => IZoLoopClock.Current = Clock;

    public ZoSteppedClock Clock { get; } = new();
    public ZoLoopRunner Runner { get; } = new("Test");

    /// <summary>The recorded steps, one letter or word each. A stroke separates frames.</summary>
    public string Story { get; private set; } = "";

    public void Note(string what) => Story += what;

    public void Step(int frames = 1, float seconds = 0.1f)
    {
        for (int i = 0; i < frames; i++)
        {
            Clock.Frame++;
            Clock.Delta = Clock.UnscaledDelta = seconds;
            Runner.StepLoops(ZoLoopPhase.Update);
            Note("|");
        }
    }

    public ZoLoopHandleCreator Start(ZoUpdateLoop body, bool immediateFirstStep = false) =>
        Runner.StartLoop(body, "update", immediateFirstStep, ZoLoopPhase.Update);

    public ZoLoopHandleCreator Start(ZoSwitchLoop body) => Runner.StartLoop(body, "switch", immediateFirstStep: false, ZoLoopPhase.Update);

    public ZoLoopHandleCreator Start(ZoCoroutine body) => Runner.StartLoop(body, "routine", immediateFirstStep: false, ZoLoopPhase.Update);

    /// <summary>Starts a loop that records a letter and then waits for the function's result, again and again.</summary>
    public ZoLoopHandleCreator Start(string letter, Func<ZoYieldInstruction?> wait) => Start(() =>
    {
        Note(letter);
        return wait();
    });

    public void Dispose()
    {
        Runner.Dispose();
        IZoLoopClock.Current = new ZoSteppedClock();
    }
}
