using System.Linq;
using Lumbrel.Tests;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Engine.Storage;
using Zorlane.Host;
using Zorlane.Host.Headless;

namespace Lumbrel.Content.Tests;

/// <summary>The whole game with its shipped package, started like the real program and played by clicks.</summary>
internal sealed partial class ShippedGame : IDisposable
{
    private const double Frame = 1 / 30.0;

    /// <summary>The folder of the package made by the content build.</summary>
    public static readonly string Package = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, (string)AppContext.GetData("Lumbrel.Package")!));

    private readonly List<string> _failures = [];

    public ShippedGame(IRenderer? renderer = null, string? package = null, double openFor = 0)
    {
        Test = new HeadlessHost(package ?? Package, renderer: renderer, openFor: openFor);
        FailedAssertions.SendTo(_failures.Add);
        Test.Host.Start(ZoApplication.Launch, "Assets/Start/Start.host");
        RunUntil("Main Menu");
    }

    public HeadlessHost Test { get; }

    /// <summary>Errors and failed assertions so far.</summary>
    public IEnumerable<string> Errors => _failures.Concat(Test.Errors).Concat(Test.Lines.Where(static line => line.Contains("[Error]", StringComparison.Ordinal)));

    public string State => ZoApplication.Instance.StateMachine.TryPeekStateStack()?.GetName() ?? "";

    public static T View<T>() where T : ZoSceneView => ZoSceneManager.FindSceneView<T>();

    public void Step(int frames = 1) => Test.Step(frames, Frame);

    public void Wait(float seconds) => Step((int)MathF.Ceiling(seconds / (float)Frame));

    /// <summary>Continues until this state is on top and its first transitions are over.</summary>
    public void RunUntil(string state, float atMost = 20f)
    {
        for (float seconds = 0f; State != state; seconds += (float)Frame)
        {
            if (seconds >= atMost)
                throw new TimeoutException($"waiting for {state}, the game is in {State}\n{string.Join("\n", Errors)}");
            Step();
        }
        Wait(1f);
    }

    /// <summary>Lets a state replace the current one, as states do themselves.</summary>
    public static void Request(ZoState next, object? data = null) =>
        ZoApplication.Instance.StateMachine.ProcessYieldInstruction(ZoStateYield.StartState(next, data));

    /// <summary>Replaces the current state and waits until the new one, or the given later one, is on top.</summary>
    public void Go(ZoState next, object? data = null, string? until = null)
    {
        Request(next, data);
        RunUntil(until ?? next.GetName());
    }

    /// <summary>Minimises the window and restores it.</summary>
    public void LeaveAndComeBack()
    {
        Test.Send(new(WindowEventKind.Minimised));
        Step();
        Test.Send(new(WindowEventKind.Restored));
    }

    /// <summary>Loads a scene that no state opens, and returns its view.</summary>
    public T Open<T>(ZoScene scene) where T : ZoSceneView
    {
        var bundles = ZoAssetBundleManager.Instance;
        bundles.LoadFromCache(bundles.GetBundleWithScene(scene.Path)!, includeDependencies: true);
        var view = Test.Host.Scenes.Load(scene.Path).Roots[0].Get<T>()!;
        view.Activate();
        return view;
    }

    public void Click(IZoButton button)
    {
        Test.Tap(button.Object);
        Step(3);
    }

    public void Click(IZoButton button, string next)
    {
        Click(button);
        RunUntil(next);
    }

    /// <summary>
    /// Lets the tournament begin a match with a level of the simple set. A new player's first match always uses the first level.
    /// </summary>
    public void BeginMatch(params (string Name, string Value)[] parameters)
    {
        var texts = new Dictionary<string, string> { ["Complexity"] = "1" };
        foreach (var (name, value) in parameters)
            texts[name] = value;
        Test.BeginMatch(new TournamentMatch(texts, [7, 8]));
    }

    public void Dispose()
    {
        ZoAssert.FailureHeard = null;
        Test.Dispose();
    }
}
