/*
 * Setup writes one looping clip into a temporary package folder, starts a headless host on it and
 * builds the pieces, each with its own graph that feeds the clip to its animator. The measured
 * method only advances these graphs by 1/60 s, so loading and object creation stay out of the
 * figures. Every invocation advances the same graphs, which is why the clip has to loop. Cleanup
 * disposes the host before it deletes the folder under it.
 */
using BenchmarkDotNet.Attributes;
using Zorlane.Host;
using Zorlane.Host.Headless;

namespace Lumbrel.Bench;

/// <summary>A frame of the biggest chain: 63 pieces hop, turn and fade at once, each under its own animator. Nothing is allocated.</summary>
[MemoryDiagnoser]
public class AnimationBenchmark
{
    private const int Pieces = 63;

    private readonly string _package = Directory.CreateTempSubdirectory("bench-").FullName;
    private readonly List<PlayableGraph> _graphs = [];
    private HeadlessHost _test = null!;

    [GlobalSetup]
    public void Start()
    {
        Directory.CreateDirectory(Path.Combine(_package, "Assets"));
        // The "on" paths start at the object with the animator, so "./Visuals/Art" has to match
        // the names and the nesting of the objects created below.
        File.WriteAllText(Path.Combine(_package, "Assets/Hit.clip"), """
            { "loops": true, "play": [ { "hop": 0.3, "for": 0.4, "on": "./Visuals" }, { "pulse": 1.2, "for": 0.4, "when": 0, "on": "./Visuals" },
                { "turn": [0, 90], "for": 0.4, "when": 0, "on": "./Visuals/Art" }, { "fade": [1, 0.2], "for": 0.4, "when": 0, "on": "./Visuals/Art" } ] }
            """);
        _test = new HeadlessHost(_package);
        var clip = _test.Host.Assets.Load<Clip>("Assets/Hit.clip")!;
        for (int i = 0; i < Pieces; i++)
        {
            var piece = _test.Host.Scenes.Create("Piece");
            var visuals = _test.Host.Scenes.Create("Visuals", piece.Transform);
            _test.Host.Scenes.Create("Art", visuals.Transform).Add<Picture>();
            var graph = new PlayableGraph();
            graph.AddOutput("Animation", piece.Add<Animator>()).Source = graph.Add(clip);
            _graphs.Add(graph);
        }
    }

    [GlobalCleanup]
    public void End()
    {
        _test.Dispose();
        Directory.Delete(_package, recursive: true);
    }

    [Benchmark]
    public void Evaluate()
    {
        foreach (var graph in _graphs)
            graph.Evaluate(1 / 60f);
    }
}
