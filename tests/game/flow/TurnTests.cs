using Lumbrel.Behaviours;
using Lumbrel.Flow;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Tests.Flow;

/// <summary>Tests the time in which the game waits for the player, and the ways in which it ends.</summary>
public sealed class TurnTests
{
    private const string Board = "G B G B G B G / B G B G B G B / G B R R G B G / B G B G B G B / G B G B G B G / B G B G B G B / G B G B G B G / B G B G B G B";

    private HeadlessGame _game = null!;

    [Test]
    public void HintShowsAMoveAndGoesWithTheNextPress()
    {
        Start();
        _game.Play(null);
        var target = _game.Logic.HintTarget;
        var square = _game.Board.GetSquareAnimator(target.X, target.Y, 0);
        _game.Step(6 * 30);
        Assert.That(square.GetCurrentAnimationName(), Is.EqualTo("Visible"));
        _game.Step(2 * 30);
        Assert.That(square.GetCurrentAnimationName(), Is.EqualTo("BeingHintedIdle"));
        _game.Tap(5, 5);
        _game.Step(2);
        Assert.That(square.GetCurrentAnimationName(), Is.EqualTo("Visible"));
    }

    [Test]
    public void HintPointsAtTheSpinButtonWhenThereIsNoMove()
    {
        Start();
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
        LeaveAndComeBack();
        Assert.That(_game.Hud.PauseResumePanel.Active, Is.False, "nothing is lost before the first spin");

        _game.Tap(_game.Hud.SpinButton);
        _game.Step(3);
        _game.RunUntil(LuStateWaitingForAction.Name, maxSeconds: 10f);
        if (isAiming)
        {
            _game.PointAt(3, 3);
            _game.Test.SetPressed(true);
        }
        LeaveAndComeBack();
        Assert.That((_game.Test.Host.Clock.TimeScale, _game.Hud.PauseResumePanel.Active), Is.EqualTo((0f, true)));
        _game.Tap(_game.Hud.ResumeButton);
        _game.Step(3);
        Assert.That((_game.Test.Host.Clock.TimeScale, _game.Hud.PauseResumePanel.Active), Is.EqualTo((1f, false)));
    }

    [Test]
    public void LevelEndsWhenTheTimeIsOver()
    {
        Start();
        _game.Tap(_game.Hud.SpinButton);
        _game.Step(3);
        _game.Test.Step(295 * 4, 0.25);
        var target = _game.Logic.HintTarget;
        var square = _game.Board.GetSquareAnimator(target.X, target.Y, 0);
        Assert.That((_game.State, square.GetCurrentAnimationName()), Is.EqualTo((LuStateWaitingForAction.Name, "BeingHintedIdle")));
        _game.Test.Step(6 * 4, 0.25);
        Assert.That(_game.State, Is.Not.EqualTo(LuStateWaitingForAction.Name));
        Assert.That(square.GetCurrentAnimationName(), Is.Not.EqualTo("BeingHintedIdle"), "nothing can be done any more");
    }

    [TestCase("0", 1)]
    [TestCase("100", 0, TestName = "Who can't pay doesn't spin")]
    public void SpinsAreSoldWhenNoneIsLeft(string price, int bought)
    {
        Start(("OverrideSpins", "0"), ("SpinCost", price));
        Assert.That((_game.Hud.ShowingPayForSpins, _game.Hud.SpinButton.interactable), Is.EqualTo((true, false)));
        _game.Hud.SpinButton.interactable = _game.Hud.PayForSpinsButton.interactable = true; // even if the buttons are enabled by mistake
        _game.Tap(_game.Hud.SpinButton);
        _game.Step(3);
        Assert.That(_game.Logic.SpinsBought, Is.Zero, "the button for spins in stock sells none");
        _game.Tap(_game.Hud.PayForSpinsButton);
        _game.Step(3);
        Assert.That(_game.Logic.SpinsBought, Is.EqualTo(bought));
    }

    [Test]
    public void MatchGoesOnWhenAStepBreaksOff()
    {
        Start();
        _game.SetReels("P R P P P P P");
        _game.Step(2);
        _game.Reels.RemoveGemAt(new ZoPointInt3d(1, 0, 0)); // so that there is no gem to fly
        _game.Play(new ZoPointInt2d(1, 2));
        Assert.That(_game.Failures, Does.Contain("State LuStateShootingGem broke off in frame"));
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
        if (place == LuStateDroppingPieces.Name)
            _game.Logic.Board.GetGemAt(2, 1, 0)!.GetPieceAt(0).SpaceBelowBehavior = new Crumble();
        else
            _game.Logic.SchedulePostMoveAction(LuGameLogic.PostMoveStage.SwapBursts, RemoveOne, new LuGemPiece(), "");
        _game.Play(new ZoPointInt2d(1, 2));
        Assert.That(_game.FindDifferences(), Is.Empty);
        Assert.That(_game.Failures, Does.Contain($"{place}: no animation for LuMoveResultsGemPieceDestroyed"));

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

    private static LuMoveResults Remove(LuBoard board, ZoPointInt3d square)
    {
        var gem = board.GetGemAt(square)!;
        board.RemoveGemAt(square);
        return LuMoveResultsGemPieceDestroyed.GetFromPool(0f, LuMoveResultsGemPieceDestroyed.Reason.HopAway, square, gem.GetPieceAt(0), gem, null);
    }

    private void Start(params (string Name, string Value)[] parameters) => _game = HeadlessGame.Start(TestLevel.Draw(Board), seed: 1, () =>
    {
        var all = new Dictionary<string, string>();
        foreach (var (name, value) in parameters)
            all.Add(name, value);
        LuSkillzMatchDelegate.Instance.OnMatchWillBegin(new TournamentMatch(all, []));
    });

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
            return Remove(targetBoard, sourcePosition);
        }
    }
}
