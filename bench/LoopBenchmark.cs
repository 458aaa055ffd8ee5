/*
 * Fills two runners with 500 loops each, one whose loops wait for half a second at a time and one
 * whose loops continue in each step. Both benchmarks step their runner through the update phase
 * once, on a shared clock that is set by hand.
 */
using BenchmarkDotNet.Attributes;
using Zorlane.Engine.Core;

namespace Lumbrel.Bench;

/// <summary>One frame of many loops in one runner. Budget: 500 waiting loops in 50 µs, without allocations.</summary>
[MemoryDiagnoser]
public class LoopBenchmark
{
    private const int Loops = 500;

    private readonly ZoSteppedClock _clock = new() { Delta = 1 / 60f, UnscaledDelta = 1 / 60f };
    private readonly ZoLoopRunner _waiting = new("Waiting");
    private readonly ZoLoopRunner _running = new("Running");

    [GlobalSetup]
    public void Start()
    {
        IZoLoopClock.Current = _clock;
        for (int i = 0; i < Loops; i++)
        {
            _waiting.StartLoop(() => ZoYield.WaitForSeconds(0.5f), "wait", immediateFirstStep: false, ZoLoopPhase.Update);
            _running.StartLoop(() => ZoYield.Continue, "run", immediateFirstStep: false, ZoLoopPhase.Update);
        }
    }

    [Benchmark]
    public void StepWaitingLoops() => Step(_waiting);

    [Benchmark]
    public void StepRunningLoops() => Step(_running);

    private void Step(ZoLoopRunner runner)
    {
        // Each invocation has to count as a new frame, so the number moves on before the loops are
        // stepped.
        _clock.Frame++;
        runner.StepLoops(ZoLoopPhase.Update);
    }
}
