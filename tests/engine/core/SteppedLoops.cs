using Zorlane.Engine.Core;

namespace Zorlane.Engine.Tests;

/// <summary>A runner that a test steps frame by frame, and what its loops wrote down.</summary>
internal sealed class SteppedLoops : IDisposable
{
    public SteppedLoops() => IZoLoopClock.Current = Clock;

    public ZoSteppedClock Clock { get; } = new();
    public ZoLoopRunner Runner { get; } = new("Test");

    /// <summary>What happened, one letter or word each, frames divided by a stroke.</summary>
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

    /// <summary>A loop that notes a letter and waits each time for what the function answers.</summary>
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
