using System.Globalization;
using System.Linq;
using System.Reflection;
using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>Plays a match of any shipped level by clicks.</summary>
internal sealed partial class ShippedGame
{
    public static LuGameLogic Logic => ZoGlobals.Instance.Get<LuPuzzleController>().Logic;

    /// <summary>Sets the tournament's parameters for the levels that <see cref="BeginLevel"/> begins.</summary>
    public static void SetParameters(Dictionary<string, string> parameters) =>
        LuSkillzMatchDelegate.Instance.OnMatchWillBegin(new TournamentMatch(parameters, []));

    /// <summary>Begins a level. The same seed gives the same reels and refills.</summary>
    public void BeginLevel(string level, int seed = 1)
    {
        LuPlayerManager.Data.TutorialFlags.SetCompleted("MainTutorial");
        Test.Draws.Enqueue(seed);
        View<LuStartDialogView>().SetVisible(false);
        ZoSoundManager.Instance.StopLoop(View<LuStartDialogView>().MenuStartAudioClip);
        Go(new LuStateIntroducingPuzzle(), FindSpot(level));
        RunUntil(LuStateShowingLevelRules.Name);
        Click(View<LuPuzzleRulesDialog>().PlayButton, next: LuStateWaitingForAction.Name);
    }

    private static LuProgressSpot FindSpot(string level)
    {
        int set = "SMC".IndexOf(level[0], StringComparison.Ordinal);
        if (set >= 0)
            return LuProgressSpot.SpotFromLevelNumber(int.Parse(level.AsSpan(1), CultureInfo.InvariantCulture), LuProgressSpot.LevelSet.Simple + set);
        var config = new LuConfigLevel(level, "Config/Puzzles");
        config.LoadCombined(ZoValidationMode.ThrowErrors, verbose: false);
        return LuProgressSpot.SpotFromConfigLevel(config);
    }

    /// <summary>Presses the spin button and waits for the player's next turn.</summary>
    public void Spin() => Click(View<LuPuzzleHudView>().SpinButton, next: LuStateWaitingForAction.Name);

    /// <summary>Plays a move and waits for the player's next turn. Returns the square.</summary>
    public ZoPointInt2d PlayMove(ZoRandomGenerator choices)
    {
        var logic = Logic;
        var square = BeginMove(choices);
        if (State == LuStateWaitingForAction.Name || !Test.StepUntil(() => State == LuStateWaitingForAction.Name || logic.HasCompletedLevel, atMost: 20))
            throw new TimeoutException($"The move at {square} doesn't begin or end: {State}");
        return square;
    }

    /// <summary>The legal moves. A lesson may allow only one of them.</summary>
    public static List<ZoPointInt2d> FindMoves()
    {
        var allowed = View<LuBoardView>().Buttons.Where(static button => button.interactable).Select(static button => button.Object.Get<LuBoardButtonTraits>()).ToList();
        return Logic.GetLegalMoves(includeBursts: true).FindAll(square => allowed.Exists(place => place is not null && place.X == square.X && place.Y == square.Y));
    }

    /// <summary>Presses on an explanation that lies on the board, as players do who have read it.</summary>
    public void PutExplanationAway()
    {
        if (View<LuTutorialBubbleManager>().Object.GetAll<LuTutorialBubble>(below: true).Find(static bubble => bubble.Card is { Enabled: true }) is not { } shown)
            return;
        Test.Tap(shown.Card!.Object);
        Wait(0.5f); // a second press at the same place would be taken for a mistake
    }

    /// <summary>Shoots at a random possible square, or spins.</summary>
    public ZoPointInt2d BeginMove(ZoRandomGenerator choices)
    {
        PutExplanationAway();
        var squares = FindMoves();
        var square = squares.Count > 0 ? squares[choices.Range(0, squares.Count)] : ZoPointInt2d.Min;
        Click(FindButton(square));
        return square;
    }

    /// <summary>The button of a square, or the spin button if there is no such square.</summary>
    public static IZoButton FindButton(ZoPointInt2d square) =>
        View<LuBoardView>().Buttons.FirstOrDefault(button => button.Object.Get<LuBoardButtonTraits>() is { } place && place.X == square.X && place.Y == square.Y)
            ?? (IZoButton)View<LuPuzzleHudView>().SpinButton;

    /// <summary>
    /// Completes the current goal and makes a move, so that the level continues with its next goal or ends. Waits for the player's
    /// next turn.
    /// </summary>
    public void MeetGoal(double frame = 1 / 60.0)
    {
        var logic = Logic;
        string goal = logic.GoalEventName;
        var met = logic.LevelDefinition.GetNamedEvent(goal)!;
        using (var now = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.PlaceHolder))
        {
            for (int i = 0; i < met.GetNumberOfPayloads(); i++)
                met.GetPayload(i).Run(now, goal, logic);
        }

        // The goal counts as completed at the end of the next move.
        Test.Tap(FindButton(FindMoves().FirstOrDefault(ZoPointInt2d.Min)).Object);
        if (!Test.StepUntil(() => logic.HasCompletedLevel || (State == LuStateWaitingForAction.Name && logic.GoalEventName != goal), atMost: 20, frame))
            throw new TimeoutException($"The goal \"{goal}\" isn't followed by another: {State}");
    }

    /// <summary>Leaves at most so many pieces to collect for each task of the current goal.</summary>
    public static void LeaveToDo(int count)
    {
        // Progress is protected because only the condition itself changes it.
        var progress = typeof(LuCountingEventCondition).GetProperty("Progress", BindingFlags.Instance | BindingFlags.NonPublic)!;
        var goal = Logic.LevelDefinition.GetNamedEvent(Logic.GoalEventName)!;
        for (int i = 0; i < goal.GetNumberOfConditions(); i++)
        {
            var condition = goal.GetCondition(i);
            if (condition is LuCountingEventCondition)
                progress.SetValue(condition, Math.Max((int)condition.GetProgress(), (int)condition.GetRequiredProgress() - count));
            View<LuPuzzleHudView>().GoalList.GetGoalItemAtIndex(i)?.UpdateGoal(condition);
        }
    }

    /// <summary>Gives up if the match isn't over yet, and leaves the tally.</summary>
    public void FinishMatch()
    {
        var hud = View<LuPuzzleHudView>();
        if (!Logic.HasCompletedLevel)
            Click(hud.ShowingPayForSpins ? hud.EndButton : hud.PauseButton);
        Wait(1f);
        if (State == "Pause Dialog")
            Click(View<LuPauseDialogView>().QuitButton);
        RunUntil("LuStateShowingFinalTally");
        Wait(6f);
        Click(View<LuRollupDialog>().OKButton, next: "Skillz UI");
    }
}
