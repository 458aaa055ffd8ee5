using System.Numerics;
using BenchmarkDotNet.Attributes;
using Zorlane.Host;
using Zorlane.Host.Headless;

namespace Lumbrel.Bench;

/// <summary>A frame of the host with a full board at rest: 300 pictures in groups, 63 places to touch, 20 texts. Budget: 0.7 ms, nothing allocated.</summary>
[MemoryDiagnoser]
public class FrameBenchmark
{
    private const int Pictures = 300;
    private const int Places = 63;
    private const int Texts = 20;

    private HeadlessHost _test = null!;

    [GlobalSetup]
    public void Start()
    {
        _test = new HeadlessHost();
        var sprite = new Sprite(new Texture(4, 4, new byte[64]), Vector2.One);
        for (int i = 0; i < Pictures; i++)
        {
            // A view has a few objects between its group and its picture.
            var view = Create($"Piece {i}", null);
            view.Transform.Position = new Vector3(i % 7 - 3, i / 7 % 8 - 4, 0);
            view.Add<Group>().Order = i * 56;
            Create("Art", Create("Hit", Create("Visuals", view))).Add<Picture>().Sprite = sprite;
            if (i < Places)
                view.Add<PickArea>().Size = Vector2.One;
            if (i < Texts)
                Create("Text", view).Add<Label>().Text = "12,480";
        }
        _test.Send(new WindowEvent(WindowEventKind.PointerMoved, new Vector2(500)));
    }

    [GlobalCleanup]
    public void End() => _test.Dispose();

    [Benchmark]
    public void Step() => _test.Step();

    private SceneObject Create(string name, SceneObject? under) => _test.Host.Scenes.Create(name, under?.Transform);
}
