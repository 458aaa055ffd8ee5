using BenchmarkDotNet.Attributes;
using Lumbrel.Data;
using Lumbrel.Tests;
using Zorlane.Host.Headless;

namespace Lumbrel.Bench;

/// <summary>Simulates some dozen games of a level. The speed should scale with the cores, which takes a separate heap for each.</summary>
[ShortRunJob]
[GcServer(true)]
public class SimulatorBenchmark
{
    private HeadlessHost _host = null!;
    private LuConfigLevel _level = null!;

    [Params(1, 2, 4, 8)]
    public int Workers { get; set; }

    [GlobalSetup]
    public void Start()
    {
        _host = new HeadlessHost(Path.Combine(AppContext.BaseDirectory, "package"));
        _level = PlayedGame.Load("Plain");
    }

    [GlobalCleanup]
    public void End() => _host.Dispose();

    [Benchmark]
    public LuLevelSimulator.Results Simulate() => new LuLevelSimulator(_level, new Random(1), Workers).WaitForResults();
}
