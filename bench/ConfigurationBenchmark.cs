/*
 * Setup generates level files with equal content in the host's package folder, and the measured
 * method loads them one after the other and adds up their mixes. Each launch is a cold start with
 * a single invocation, so compiling and first-time initialisation are part of the figure. The run
 * with one level shows that fixed cost, which can be subtracted from the run with 60.
 */
using System.Linq;
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Lumbrel.Data;
using Zorlane.Engine.Config;
using Zorlane.Host.Headless;

namespace Lumbrel.Bench;

/// <summary>Reads 60 levels of 8 kB in a fresh process, and the first one alone for comparison. Budget: 150 ms.</summary>
[SimpleJob(RunStrategy.ColdStart, launchCount: 8, iterationCount: 1, invocationCount: 1)]
public class ConfigurationBenchmark
{
    private const string Folder = "Config/Puzzles";

    private HeadlessHost _test = null!;

    [Params(1, 60)]
    public int Levels { get; set; }

    [GlobalSetup]
    public void Start()
    {
        _test = new HeadlessHost();
        string folder = Directory.CreateDirectory(Path.Combine(_test.Host.Files.Package, Folder)).FullName;
        for (int i = 0; i < Levels; i++)
            File.WriteAllText(Path.Combine(folder, $"L{i}.zoconfig"), WriteLevel());
        // The files were written after the host had started, so it has to look for them again
        // before the levels are read.
        _test.Host.Files.Rescan();
    }

    [GlobalCleanup]
    public void End() => _test.Dispose();

    [Benchmark]
    public int Read()
    {
        int mixes = 0;
        for (int i = 0; i < Levels; i++)
        {
            var level = new LuConfigLevel($"L{i}", Folder);
            level.LoadCombined(ZoValidationMode.Silent, verbose: false);
            mixes += level.GemMixTable.Count;
        }
        // Returning the sum keeps the loaded tables in use. Each level has 8 mixes, so it is 8 for
        // one level and 480 for 60.
        return mixes;
    }

    private static string WriteLevel()
    {
        // In the strings with $$ only double braces are replaced, so single ones remain as JSON.
        const string gems = """{ "Pieces": [{ "Prototype": "RedNormal", "ExtraHits": 1 }] }""";
        string elements = string.Join(", ", Enumerable.Repeat($$"""{ "Weight": 3, "GemGroup": {{gems}} }""", 6));
        string symbols = string.Join(", ", "ABCDEF".Select(symbol => $$"""  "{{symbol}}": [{ "Z": 0, "GemGroup": {{gems}} }]"""));
        string rows = string.Join(", ", Enumerable.Repeat("\"ABC DEF\"", 8));
        string mixes = string.Join(", ", Enumerable.Range(0, 8).Select(i => $$""" "Mix{{i}}": { "MixElements": [{{elements}}] }"""));
        string patterns = string.Join(", ", Enumerable.Range(0, 5).Select(i => $$""" "Pattern{{i}}": { "SymbolDefinitions": { {{symbols}} }, "PatternData": [{{rows}}] }"""));
        return $$"""{ "LevelName": "Level", "InitialSpins": 7, "GemMixTable": { {{mixes}} }, "PatternTable": { {{patterns}} } }""";
    }
}
