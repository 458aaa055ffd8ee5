using System.Text;
using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Lumbrel.Tests.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Engine.Storage;
using Zorlane.Host;
using Zorlane.Host.Headless;

namespace Lumbrel.Tests.Flow;

/// <summary>A puzzle with the real states, views and playback, played by taps.</summary>
internal sealed class HeadlessGame
{
    private const double Frame = 1 / 30.0;
    private const int MostFramesToRest = 120;

    private readonly StringBuilder _states = new();
    private readonly StringBuilder _failures = new();
    private ZoState? _lastState;

    private HeadlessGame(HeadlessHost test)
    {
        Test = test;
        test.Host.Log.Received += (text, callStack, kind) =>
        {
            bool isLevelsOwn = text.Contains("queues a pattern again and again", StringComparison.Ordinal);
            if (!isLevelsOwn && (kind is LogKind.Error or LogKind.Exception || text.Contains("[Error]", StringComparison.Ordinal)))
                _failures.Append(text).Append('\n').Append(callStack).Append('\n');
        };
        FailedAssertions.SendTo(report =>
        {
            if (!report.Contains("streamed scene", StringComparison.Ordinal)) // the small package has a single bundle
                _failures.Append(report).Append('\n');
        });
        test.Host.Assets.FaultFound += fault => _failures.Append(fault).Append('\n');
    }

    /// <summary>All logged errors with their call stacks.</summary>
    public string Failures => _failures.ToString();

    public HeadlessHost Test { get; }

    public LuPuzzleController Controller => ZoGlobals.Instance.Get<LuPuzzleController>();

    public LuGameLogic Logic => Controller.Logic;

    public LuPuzzleHudView Hud => ZoSceneManager.FindSceneView<LuPuzzleHudView>();

    public LuBoardView Board => ZoSceneManager.FindSceneView<LuBoardView>();

    public LuReelView Reels => ZoSceneManager.FindSceneView<LuReelView>();

    public string State => ZoApplication.Instance.StateMachine.TryPeekStateStack()?.GetName() ?? "";

    /// <summary>The states that were active at the end of a frame, each listed once.</summary>
    public string States => _states.ToString();

    public string BoardText => PlayedGame.Describe(Logic);

    /// <summary>Starts the game with a match of this level and returns when it waits for the player.</summary>
    /// <param name="prepare">Changes to make before the match begins.</param>
    public static HeadlessGame Start(LuConfigLevel level, int seed, Action? prepare = null)
    {
        level.ReportFaults(); // so that only errors during the game are recorded
        var test = TestPackage.Restart();
        test.Host.Start(ZoApplication.Launch, "Assets/Test/Empty.host");
        test.Draws.Enqueue(seed);
        var game = new HeadlessGame(test);

        // Replaces the game's own first state, which hasn't started yet.
        ZoApplication.Instance.StateMachine.ProcessYieldInstruction(ZoStateYield.StartState(new Loading(LuProgressSpot.SpotFromConfigLevel(level), prepare), null));
        game.RunUntil(LuStateShowingLevelRules.Name, maxSeconds: 10f);
        game.Step(2);
        game.Tap(ZoSceneManager.FindSceneView<LuPuzzleRulesDialog>().PlayButton);
        game.RunUntil(LuStateWaitingForAction.Name, maxSeconds: 10f);
        return game;
    }

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            Test.Step(1, Frame);
            if (ZoApplication.Instance.StateMachine.TryPeekStateStack() is { } state && state != _lastState)
                _states.Append((_lastState = state).GetName()).Append('\n');
        }
    }

    public void RunUntil(string state, float maxSeconds)
    {
        for (float seconds = 0f; State != state; seconds += (float)Frame)
        {
            if (seconds > maxSeconds)
                throw new TimeoutException($"After {maxSeconds} s the game is in the state {State} and not in {state}. States:\n{States}{Failures}");
            Step();
        }
    }

    /// <summary>Taps a square or the spin button, and continues until it is the player's turn again.</summary>
    public void Play(ZoPointInt2d? square)
    {
        if (square is { } target)
            Tap(target.X, target.Y);
        else
            Test.Tap(Hud.SpinButton.Object);
        Step(2);
        RunUntil(LuStateWaitingForAction.Name, maxSeconds: 60f);
    }

    public void Tap(IZoButton button) => Test.Tap(((Component)button).Object);

    /// <summary>Continues the game with another state, as if the current one had requested it.</summary>
    public void Go(ZoState state, object? data = null) => Go(ZoStateYield.StartState(state, data));

    /// <inheritdoc cref="Go(ZoState, object)"/>
    public void Go(ZoYieldInstruction change)
    {
        ZoApplication.Instance.StateMachine.ProcessYieldInstruction(change);
        Step();
    }

    /// <summary>Returns the differences between the screen and the rules once all movement has ended.</summary>
    public string FindDifferences()
    {
        for (int i = 0; ; i++)
        {
            string differences = BoardDifferences.Find(Board, Logic.Board) + BoardDifferences.Find(Reels, Logic.Reels);
            if (differences.Length == 0 || i == MostFramesToRest)
                return differences;
            Step();
        }
    }

    public void Tap(int column, int row) => Test.Tap(FindSquare(Board, column, row));

    public void PointAt(int column, int row) => Test.PointAt(FindSquare(Board, column, row));

    public void PointAtReel(int column) => Test.PointAt(FindSquare(Reels, column, 0));

    /// <summary>Puts gems on the reels as if they had been spun. They are drawn in one row in the format of a test board.</summary>
    public void SetReels(string picture)
    {
        var drawn = new TestBoard(picture).Board;
        for (int x = 0; x < Logic.Reels.Dimensions.X; x++)
        {
            Logic.Reels.RemoveGemAt(x, 0, 0);
            if (drawn.GetGemAt(x, 0, 0) is { } gem)
                Logic.Reels.InsertGemAt(gem, x, 0, 0);
        }
        Logic.InvalidatePotentialMatchCache();
        Logic.UpdateHintTarget();
        Reels.RenderBoard(Logic.Reels, default);
    }

    private static SceneObject FindSquare(LuBoardView view, int column, int row)
    {
        foreach (var button in view.Buttons)
        {
            if (button.Object.Get<LuBoardButtonTraits>() is { } place && place.X == column && place.Y == row)
                return button.Object;
        }
        throw new ArgumentException($"There is no square ({column}, {row}) to tap.");
    }

    /// <summary>Loads the puzzle's screen.</summary>
    private sealed class Loading(LuProgressSpot spot, Action? prepare) : ZoState
    {
        public override string GetName() => "Loading";

        public override ZoYieldInstruction DoStart(string prevStateName, object? dataFromPrevState)
        {
            StartLoop(Load, "Load", immediateFirstStep: false, ZoLoopPhase.Update);
            return ZoYield.ContinueImmediately;
        }

        private IEnumerator<ZoYieldInstruction> Load()
        {
            LuPlayerManager.Data.TutorialFlags.SetCompleted("MainTutorial");
            prepare?.Invoke();
            ZoAssetBundleManager.Instance.LoadFromCache("test", includeDependencies: true);
            var scene = ZoSceneManager.Get(PuzzleScene.Path);
            yield return scene.LoadAssetBundlesSync();
            yield return scene.LoadSceneAndActivateInOneFrame(setAsActiveScene: true);
            yield return ZoStateYield.StartState(new LuStateIntroducingPuzzle(), spot);
        }
    }
}
