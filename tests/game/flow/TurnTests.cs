/*
 * Follows a turn from the wait for the player to its end: hints, pausing, the end of the level's
 * time, the sale of spins, early presses and steps that break off. Tests begin with Start, or with
 * HeadlessGame.Start where another board is needed, and then drive _game with taps and counted
 * frames. The order matters, as hints and the end of the level depend on the time that has passed.
 * Some tests provoke failures on purpose and look for their text, so there is no common check
 * after each test.
 */
using Lumbrel.Behaviours;
using Lumbrel.Data;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Tests.Flow;

/// <summary>Tests the time in which the game waits for the player, and the ways in which it ends.</summary>
public sealed class TurnTests
{
    /// <summary>
    /// Row 2 holds two red gems at (2, 2) and (3, 2). A red gem shot from reel 1 to (1, 2)
    /// completes three in a row, which is the move that several tests set up with SetReels.
    /// </summary>
    private const string Board = "G B G B G B G / B G B G B G B / G B R R G B G / B G B G B G B / G B G B G B G / B G B G B G B / G B G B G B G / B G B G B G B";

    private HeadlessGame _game = null!;

    [Test]
    public void HintShowsAMoveAndGoesWithTheNextPress()
    {
        Start();
        _game.Play(null);
        var target = _game.Logic.HintTarget;
        var square = _game.Board.GetSquareAnimator(target.X, target.Y, 0);

        // Reading the rules brings no hint nearer.
        _game.Tap(_game.Hud.GoalListButton);
        // These 300 frames would be more than enough for the hint if they counted. Afterwards it
        // is still missing after 180 frames of waiting and there after 60 more.
        _game.Step(10 * 30);
        _game.Tap(ZoSceneManager.FindSceneView<LuPuzzleRulesDialog>().PlayButton);
        _game.RunUntil(LuStateWaitingForAction.Name, maxSeconds: 2f);
        _game.Step(6 * 30);
        Assert.That(square.GetCurrentAnimationName(), Is.EqualTo("Visible"));
        _game.Step(2 * 30);
        Assert.That(square.GetCurrentAnimationName(), Is.EqualTo("BeingHintedIdle"));
        _game.Tap(5, 5);
        _game.Step(2);
        Assert.That(square.GetCurrentAnimationName(), Is.EqualTo("Visible"));

        _game.RunUntil(LuStateWaitingForAction.Name, maxSeconds: 10f);
        // Read again because the best square may be another one by now; the animator fetched above
        // belongs to the old target.
        target = _game.Logic.HintTarget;
        _game.Step(6 * 30);
        Assert.That(_game.Board.GetSquareAnimator(target.X, target.Y, 0).GetCurrentAnimationName(), Is.EqualTo("Visible"), "the next hint takes its time, too");
    }

    [Test]
    public void HintPointsAtTheSpinButtonWhenThereIsNoMove()
    {
        Start();
        // Nothing has been spun, so there is no gem to shoot and the hint goes to the button. It
        // must come after more than 390 frames and within 480.
        _game.Step(13 * 30);
        Assert.That(_game.Hud.SpinButtonHintAnimator.CurrentAnimation.IsValid(), Is.False);
        _game.Step(3 * 30);
        Assert.That(_game.Hud.SpinButtonHintAnimator.CurrentAnimation.IsValid(), Is.True);
    }

    [TestCase(false)]
    [TestCase(true, TestName = "Coming back with the finger down needs one press, too")]
    public void GameStandsStillWhenThePlayerComesBackToIt(bool isAiming)
    {
        Start();
        // Leaving before the first spin must not bring up the panel, while the same steps after
        // the spin stop the clock.
        LeaveAndComeBack();
        Assert.That(_game.Hud.PauseResumePanel.Active, Is.False, "nothing is lost before the first spin");

        _game.Play(null);
        if (isAiming)
        {
            // The finger goes down on the board and isn't lifted before the window is left, so the
            // press on the resume button comes on top of one that never ended.
            _game.PointAt(3, 3);
            _game.Test.SetPressed(true);
        }
        LeaveAndComeBack();
        Assert.That((_game.Test.Host.Clock.TimeScale, _game.Hud.PauseResumePanel.Active), Is.EqualTo((0f, true)));
        _game.Tap(_game.Hud.ResumeButton);
        _game.Step(3);
        Assert.That((_game.Test.Host.Clock.TimeScale, _game.Hud.PauseResumePanel.Active), Is.EqualTo((1f, false)));
    }

    /// <summary>Nothing can be done any more, wherever the finger rests, and nothing is left of a move that wasn't made.</summary>
    [TestCase(LuStateWaitingForAction.Name)]
    [TestCase(LuStateShowingPotentialMove.Name)]
    [TestCase(LuStateShowingPotentialMoveFromReel.Name)]
    [TestCase(LuStateChoosingSuperwildColor.Name)]
    [TestCase(LuStateWaitingForHammer.Name)]
    [TestCase(LuStateWaitingForShifter.Name)]
    public void LevelEndsWhenTheTimeIsOver(string state)
    {
        // The last seven characters are the four squares "G B G B" of the bottom row. Replacing
        // them puts a superwild at (3, 7), where Aim presses to open the choice of a colour.
        _game = HeadlessGame.Start(TestLevel.Draw(Board[..^7] + "$ B G B"), seed: 1);
        using var choice = TestPackage.Switch(LuGameConfig.Instance.ChooseSuperwildColor, isOn: true);
        _game.Play(null);
        _game.SetReels("P R P P P P P");
        _game.PointAtReel(1); // its column lights up
        _game.Test.SetPressed(true);
        _game.Step(2);
        _game.Test.SetPressed(false);
        _game.Step(2);
        // 1160 frames of a quarter of a second make 290 seconds. That is long enough for the hint
        // to show and short enough for the level to go on; the 12 seconds further down carry it
        // past its end.
        _game.Test.Step(290 * 4, 0.25);
        var hint = _game.Board.GetSquareAnimator(_game.Logic.HintTarget.X, _game.Logic.HintTarget.Y, 0);
        // Both marks have to be lit here, or the checks at the end, that they are gone, would
        // prove nothing.
        Assert.That((_game.Reels.HighlightedColumn, hint.GetCurrentAnimationName()), Is.EqualTo((1, "BeingHintedIdle")));

        Aim(state);
        _game.Step(15);
        string before = _game.BoardText;
        // Makes sure that the time runs out in the state under test and not in one that Aim failed
        // to reach.
        Assert.That(_game.State, Is.EqualTo(state));
        _game.Test.Step(12 * 4, 0.25);
        // The state is read while the finger may still be down. Lifting it comes next and must not
        // carry out the move that was being aimed, which is why the board is compared only after
        // that.
        string ending = _game.State;
        _game.Test.SetPressed(false);
        _game.Step(2);
        Assert.That((ending, _game.BoardText, _game.Reels.HighlightedColumn), Is.EqualTo(("LuStateShowingFinalTally", before, -1)));
        Assert.That((hint.GetCurrentAnimationName(), _game.FindDifferences()), Is.EqualTo(("Visible", "")));
    }

    [TestCase("0", 1)]
    [TestCase("100", 0, TestName = "Who can't pay doesn't spin")]
    public void SpinsAreSoldWhenNoneIsLeft(string price, int bought)
    {
        // With no spins in stock, the button for spins is replaced by the one that sells them. A
        // price of 0 can be paid and gives one spin; a price of 100 can't, and the count stays 0.
        Start(new() { ["OverrideSpins"] = "0", ["SpinCost"] = price });
        Assert.That((_game.Hud.ShowingPayForSpins, _game.Hud.SpinButton.interactable), Is.EqualTo((true, false)));
        // Skips the protection that greyed-out buttons give, so that the taps reach the rules
        // themselves.
        _game.Hud.SpinButton.interactable = _game.Hud.PayForSpinsButton.interactable = true; // even if the buttons are enabled by mistake
        _game.Tap(_game.Hud.SpinButton);
        _game.Step(3);
        Assert.That(_game.Logic.SpinsBought, Is.Zero, "the button for spins in stock sells none");
        _game.Tap(_game.Hud.PayForSpinsButton);
        _game.Step(3);
        Assert.That(_game.Logic.SpinsBought, Is.EqualTo(bought));
    }

    /// <summary>The buttons around the board are lit while a refused shot is explained or a move is played.</summary>
    [TestCase(false, LuStateSpinning.Name)]
    [TestCase(true, LuStateShowingLevelRules.Name)]
    public void EarlyPressIsCarriedOutInTheNextTurn(bool isAfterSpin, string expected)
    {
        Start();
        if (isAfterSpin)
            _game.Play(null);
        // Before a spin the reels hold nothing to shoot, so a tap on (1, 2) is refused. After a
        // spin the hinted square is a real move. Either way the game is busy when the second press
        // comes.
        var target = isAfterSpin ? _game.Logic.HintTarget : new ZoPointInt2d(1, 2);
        _game.Tap(target.X, target.Y);
        _game.Step(5);
        // Proves that the press below falls into the busy time; in a waiting state it would be
        // carried out at once and the test would show nothing.
        Assert.That(_game.State, Is.EqualTo(isAfterSpin ? LuStateShootingGem.Name : LuStateShowingBadMove.Name));
        _game.Tap(isAfterSpin ? _game.Hud.GoalListButton : _game.Hud.SpinButton);
        _game.Step(3);
        Assert.That(_game.Hud.SpinButton.interactable, Is.False, "as soon as the press is over");
        _game.RunUntil(expected, maxSeconds: 10f);
    }

    [Test]
    public void MatchGoesOnWhenAStepBreaksOff()
    {
        Start();
        _game.SetReels("P R P P P P P");
        _game.Step(2);
        // _game.Reels is the view, so the gem goes from the screen but stays in _game.Logic.Reels.
        // The rules can still make the move, while the animation of the shot has nothing to move.
        _game.Reels.RemoveGemAt(new ZoPointInt3d(1, 0, 0)); // so that there is no gem to fly
        _game.Play(new ZoPointInt2d(1, 2));
        Assert.That(_game.Failures, Does.Contain("State LuStateShootingGem broke off in frame"));
        // The move counts in spite of the break: the reel is empty in the rules, and the screen
        // has caught up with the board.
        Assert.That((_game.Logic.Reels.GetGemAt(1, 0, 0) is null, _game.FindDifferences()), Is.EqualTo((true, "")));
    }

    [TestCase("LuStateRunningPostMoveActions, PlaceHolder")]
    [TestCase("LuStateRunningPostMoveActions", TestName = "What a piece does at the end of the turn is drawn without an animation")]
    [TestCase("LuStateDroppingPieces", TestName = "What a piece does instead of falling is drawn without an animation")]
    public void WhatPiecesDoIsDrawnEvenWithoutAnAnimation(string place)
    {
        Start();
        _game.SetReels("P R P P P P P");
        _game.Step(2);
        // The match at (1, 2) to (3, 2) opens a gap below (2, 1), so the piece there is asked what
        // to do instead of falling. The other cases schedule their removal for the end of the
        // turn.
        if (place == LuStateDroppingPieces.Name)
            _game.Logic.Board.GetGemAt(2, 1, 0)!.GetPieceAt(0).SpaceBelowBehavior = new Crumble();
        else
            _game.Logic.SchedulePostMoveAction(LuGameLogic.PostMoveStage.SwapBursts, RemoveOne, new LuGemPiece(), "");
        _game.Play(new ZoPointInt2d(1, 2));
        Assert.That(_game.FindDifferences(), Is.Empty);
        Assert.That(_game.Failures, Does.Contain($"{place}: no animation for LuMoveResultsGemPieceDestroyed"));

        // Removes the gem in the bottom right corner, far from the match, so that the match
        // doesn't touch it. The result goes back bare or inside a stage, depending on the place,
        // since the failure text names the stage as well.
        LuMoveResults RemoveOne(List<object> parameters, LuGameLogic logic)
        {
            var destroyed = Remove(logic.Board, new ZoPointInt3d(6, 7, 0));
            if (place == LuStateRunningPostMoveActions.Name)
                return destroyed;
            var stage = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.PlaceHolder);
            stage.AddResultingAction(destroyed);
            return stage;
        }
    }

    /// <summary>
    /// Brings the game from waiting into the given state with the fewest gestures. Except for
    /// waiting and the hammer, it returns with the finger still down, and the caller has to lift
    /// it.
    /// </summary>
    private void Aim(string state)
    {
        var waiting = (LuStateWaitingForAction)ZoApplication.Instance.StateMachine.ActiveState;
        switch (state)
        {
            case LuStateShowingPotentialMove.Name:
                _game.PointAt(1, 2);
                break;
            case LuStateShowingPotentialMoveFromReel.Name:
                _game.PointAtReel(1);
                // The press must be seen on the reel for two frames before the pointer moves to
                // the square; otherwise it would count as a press on the board.
                _game.Test.SetPressed(true);
                _game.Step(2);
                _game.PointAt(1, 2);
                return;
            case LuStateChoosingSuperwildColor.Name:
                _game.PointAt(3, 7);
                break;
            case LuStateWaitingForHammer.Name:
                _game.Go(waiting.TriggerWaitingForHammer());
                return;
            case LuStateWaitingForShifter.Name:
                _game.Go(waiting.TriggerWaitingForShifter());
                _game.PointAtReel(1);
                _game.Test.SetPressed(true);
                // The drag has begun on reel 1 by now and hangs over reel 4 when the method
                // returns, so a release would swap two gems if the level still ran.
                _game.Step(5);
                _game.PointAtReel(4);
                return;
            default:
                return;
        }
        // Reached by the cases that break, which press on a square of the board. The others have
        // pressed already or need no press.
        _game.Test.SetPressed(true);
    }

    private static LuMoveResults Remove(LuBoard board, ZoPointInt3d square)
    {
        // Fetched before the removal, because the result has to name the gem and its first piece
        // after they have left the board. The square must not be empty.
        var gem = board.GetGemAt(square)!;
        board.RemoveGemAt(square);
        return LuMoveResultsGemPieceDestroyed.GetFromPool(0f, LuMoveResultsGemPieceDestroyed.Reason.HopAway, square, gem.GetPieceAt(0), gem, null);
    }

    /// <summary>
    /// The match parameters are handed over in the callback given to HeadlessGame.Start. A null
    /// stands for no parameters, which leaves the defaults of the match in force.
    /// </summary>
    private void Start(Dictionary<string, string>? parameters = null) => _game = HeadlessGame.Start(
        TestLevel.Draw(Board), seed: 1, () => LuSkillzMatchDelegate.Instance.OnMatchWillBegin(new TournamentMatch(parameters ?? [], [])));

    /// <summary>
    /// Lets two frames pass while the window is minimised and ten after its return, so that the
    /// game has noticed both before the caller looks.
    /// </summary>
    private void LeaveAndComeBack()
    {
        _game.Test.Send(new(WindowEventKind.Minimised));
        _game.Step(2);
        _game.Test.Send(new(WindowEventKind.Restored));
        _game.Step(10);
    }

    private sealed class Crumble : ILuSpaceBelowBehavior
    {
        public LuMoveResults OnSpaceBelow(
            LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuBoard targetBoard, LuGameLogic logic,
            ZoPointInt3d sourcePosition, ZoPointInt3d targetPosition, float[,]? initialSpeeds, out float finalSpeed)
        {
            finalSpeed = 0f;
            // Takes the piece away from where it stands, not from the square it would have fallen
            // to, and reports no speed left over for a fall.
            return Remove(targetBoard, sourcePosition);
        }
    }
}
