/*
 * Sets up the views of a puzzle around given rules and plays move results on them in fixed time
 * steps. Start begins a playback and leaves the stepping to the caller, while Play steps it to its
 * end and logs the changes of its records. FindDifferences then lets the remaining flights finish
 * and compares board and goals with the rules. Render skips playback and draws the state of the
 * rules directly. The views share one controller, which is also registered globally.
 */
using System.Globalization;
using System.Linq;
using System.Text;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Lumbrel.Tests.Flow;
using Zorlane.Engine.Core;
using Zorlane.Host;
using Zorlane.Host.Headless;

namespace Lumbrel.Tests.Presentation;

/// <summary>The screen of a puzzle, on which results of the rules are played back frame by frame.</summary>
internal sealed class PlaybackScreen
{
    private readonly HeadlessHost _test;
    private readonly double _frame;
    private readonly LuBackgroundView _background;
    /// <summary>
    /// Grows over repeated calls of Play and isn't cleared, while the times in it start from 0
    /// again with each call.
    /// </summary>
    private readonly StringBuilder _trace = new();

    public PlaybackScreen(HeadlessHost test, double frame, LuGameLogic logic)
    {
        _test = test;
        _frame = frame;
        Logic = logic;
        Board = BoardScreen.MakeBoard(test);
        Reels = BoardScreen.MakeReels(test);
        _background = test.Read(PuzzleScene.Background).Get<LuBackgroundView>()!;
        Hud = test.Read($$"""
            {
              "name": "Hud", "at": [0, 5], "LuPuzzleHudView": { "_goalList": "./Goals", "_scoreView": "./Score" },
              "children": [
                { "name": "Score", "RichLabel": {}, "LuScoreView": { "_text": "." } },
                {{PuzzleScene.GoalList}}
              ]
            }
            """).Get<LuPuzzleHudView>()!;
        var bubbles = test.Read("""
            { "name": "Bubbles", "LuTutorialBubbleManager": { "_firstBubble": "./Bubble", "_secondBubble": "./Bubble" },
              "children": [ { "name": "Bubble", "active": false, "LuTutorialBubble": {} } ] }
            """).Get<LuTutorialBubbleManager>()!;
        Controller = new LuPuzzleController(Board, Reels, Hud.GoalList, Hud.Object, Hud.Object, Hud.Object, bubbles, Hud) { Logic = logic };
        ZoGlobals.Instance.Set(Controller);
        // Draws the rules' board as it is now, so a test that prepares the board has to do so
        // before it makes the screen.
        Render();
    }

    public LuGameLogic Logic { get; }

    public LuBoardView Board { get; }

    public LuReelView Reels { get; }

    public LuPuzzleHudView Hud { get; }

    public LuPuzzleController Controller { get; }

    /// <summary>The visible scores, each with its flash.</summary>
    public string Flashes => string.Join(", ", Board.Transform.Children
        .Select(static child => child.Object.Get<LuScoreFlashView>()).OfType<LuScoreFlashView>().Where(static flash => flash.IsAlive() && flash.Object.Active)
        .Select(static flash => $"{flash.Object.Name}: {flash.Text.Text}"));

    /// <summary>
    /// May be null, in which case Render leaves the goal list as it is.
    /// </summary>
    private LuGameEvent? Goal => Logic.LevelDefinition.GetNamedEvent(Logic.GoalEventName);

    /// <summary>Each change of a record's state: the time, the record and the state.</summary>
    public string Trace => _trace.ToString();

    /// <summary>
    /// Begins a playback without stepping it, so that a test can look at single moments. Its end
    /// can be seen from HasMatchControllers of the shared controller.
    /// </summary>
    public LuMatchController Start(LuMoveResults results, LuMoveResults? burst = null) => new(results, burst, _background, Board, Hud, Controller, null);

    /// <summary>Plays results to their end and returns the number of frames after which the next state could have started.</summary>
    public int Play(LuMoveResults results, LuMoveResults? burst = null)
    {
        var playback = Start(results, burst);
        // The list is taken once, so that its indices keep matching those of the states.
        var records = playback.Records.ToList();
        // The entries start with the default value of the enum, so a record isn't logged as long
        // as it is still in that state.
        var states = new LuMatchController.MatchProgressData.MatchProgressState[records.Count];
        int frames = 0, framesToAdvance = -1;
        while (true)
        {
            // This comes before the exit below, so that states reached in the last frame still get
            // into the trace.
            for (int i = 0; i < records.Count; i++)
            {
                if (records[i].ProgressState == states[i])
                    continue;
                states[i] = records[i].ProgressState;
                _trace.Append(CultureInfo.InvariantCulture, $"{frames * _frame:0.000} {Describe(records[i])}: {states[i]}\n");
            }
            // The first ready frame is kept. The result stays -1 if the playback ends without
            // having been ready.
            if (framesToAdvance < 0 && playback.IsReadyToAdvance())
                framesToAdvance = frames;
            if (!Controller.HasMatchControllers())
                return framesToAdvance;
            // Ends a playback that hangs, and shows in the message how far its records got.
            if (frames > 1000)
                throw new TimeoutException("The playback never ends.\n" + Trace);
            _test.Step(1, _frame);
            frames++;
        }
    }

    /// <summary>Waits until all flying pieces have disappeared, and returns the remaining differences.</summary>
    public string FindDifferences()
    {
        // These are 3 seconds in steps of one frame, with a fraction of a step cut off.
        _test.Step((int)(3 / _frame), _frame);
        string differences = BoardDifferences.Find(Board, Logic.Board);
        // Completed goals start to count again.
        for (int i = 0; i < Hud.GoalList.GetNumberOfGoalItems() && Logic.NextGoalEventName == Logic.GoalEventName; i++)
        {
            // Both sides are limited to the required number. With 3 required, 5 counted and 4
            // shown, both become 3 and agree.
            float required = Goal!.GetCondition(i).GetRequiredProgress();
            float progress = MathF.Min(Goal.GetCondition(i).GetProgress(), required);
            float shown = MathF.Min(Hud.GoalList.GetGoalItemAtIndex(i)!.GetPartialProgress(), required);
            if (shown != progress)
                differences += FormattableString.Invariant($"goal {i} shows {shown}, expected {progress}\n");
        }
        return differences;
    }

    /// <summary>
    /// The name carries the base score, so Flashes tells which option was chosen: one made with 200
    /// that shows a score of 150 reads "Flash 200: 150".
    /// </summary>
    public LuBoardView.ScoreFlashOption MakeFlash(int baseScore) => new()
    {
        BaseScore = baseScore,
        FlashPrefab = _test.Read($$"""
            { "name": "Flash {{baseScore}}", "RichLabel": {}, "LuInOutAnimator": { "InAnimation": "Test/Fade.clip" }, "LuScoreFlashView": { "_text": ".", "_inOutAnimator": ".", "HoldTime": 0.5 } }
            """),
    };

    /// <summary>Draws everything as the rules have it.</summary>
    public void Render()
    {
        Board.RenderBoard(Logic.Board, default);
        if (Goal is { } goal)
            Hud.GoalList.SetGoal(goal);
    }

    /// <summary>
    /// The first character stands for the kind of event, as in "-RedNormal 0,0" for a destroyed
    /// piece, and the first event that isn't null decides. A record without any of the first five
    /// needs a HitByBurstEvent, or the last arm throws. Tests search the trace for this text and
    /// depend on its format.
    /// </summary>
    private static string Describe(LuMatchController.MatchProgressData record) => record switch
    {
        { DestroyedEvent: { } it } => $"-{it.DestroyedGemPiece.DebugIdentifier} {At(it.FinalPosition)}",
        { DamagedEvent: { } it } => $"!{it.DestroyedGemPiece.DebugIdentifier} {At(it.FinalPosition)}",
        { ChangedEvent: { } it } => $"~{it.ChangedGemPiece.DebugIdentifier} {At(it.Position)}",
        { StunnedEvent: { } it } => $"?{it.StunnedGemPiece.DebugIdentifier} {At(it.Position)}",
        { CreatedEvent: { } it } => $"+{it.CreatedPiece.DebugIdentifier} {At(it.InitialPosition)}",
        _ => $"*{At(record.HitByBurstEvent!.Position)}",
    };

    /// <summary>
    /// Z is left out, so pieces that differ only in Z have the same position in the trace.
    /// </summary>
    private static string At(ZoPointInt3d square) => $"{square.X},{square.Y}";
}
