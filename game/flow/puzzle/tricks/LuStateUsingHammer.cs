using System.Numerics;
using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using SquareState = Lumbrel.Presentation.LuBoardSquareAnimator.AnimationState;

namespace Lumbrel.Flow;

/// <summary>Shows the hammer's blow on a square, which pushes the neighbours aside.</summary>
public sealed class LuStateUsingHammer : LuStateMatchProcessingStep
{
    public const string Name = "Using Hammer";

    private const float Push = 32f;

    /// <summary>From this column on the hammer comes from the right, so that it stays on the screen.</summary>
    private const int FirstRightColumn = 3;

    private LuMoveResults _hammerResults = null!;
    private ZoPointInt3d _hammeredSquare;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        var square = (ZoPointInt2d)dataFromPrevState!;
        _hammeredSquare = new ZoPointInt3d(square.X, square.Y, 0);
        if (!Logic.InfiniteHammers)
            CountOff(ConsumableType.Hammer);
        _hammerResults = Logic.UseHammer(square);
        _puzzleHudView.SetHammerValue(LuPlayerManager.Data.GetPowerupTotal(ConsumableType.Hammer), Logic.InfiniteHammers);
        _controller.CancelHintTimer();
        return Play(AnimateMatchingWithHammer, "Animate Matching with Hammer");
    }

    protected override ZoYieldInstruction GoOn() => ZoStateYield.StartState(new LuStateDroppingPieces(), dataForNextState: null);

    private IEnumerator<ZoYieldInstruction?> AnimateMatchingWithHammer()
    {
        PlayMatchAudio(1);
        var square = _puzzleBoardView.GetSquareAnimator(_hammeredSquare);
        bool isRight = _hammeredSquare.X >= FirstRightColumn;
        yield return square.StartState(isRight ? SquareState.BeingHammeredRight : SquareState.BeingHammered, 0f);

        square.StartState(isRight ? SquareState.BeingHammeredRightCleanup : SquareState.BeingHammeredCleanup, 0f).Forget();
        square.QueueState(SquareState.Visible);
        _backgroundView.CameraAnimator.StartState(LuPuzzleCameraAnimator.AnimationState.HammerImpact, 0f).Forget();
        var playback = StartPlayback(_hammerResults, burstResults: null);
        PushNeighbours();
        while (!playback.IsReadyToAdvance())
            yield return ZoYield.Continue;
        yield return GoOn();
    }

    private void PushNeighbours()
    {
        var centre = _puzzleBoardView.GetAlignerForPoint(_hammeredSquare);
        for (int dx = -1; dx <= 1; dx++)
        {
            for (int dy = -1; dy <= 1; dy++)
            {
                var neighbour = _hammeredSquare + new ZoPointInt3d(dx, dy, 0);
                if (neighbour == _hammeredSquare || !Logic.Board.IsPointOnBoard(neighbour) || _puzzleBoardView.GetViewForPosition(neighbour) is not { } view)
                    continue;
                var way = Vector3.Normalize(_puzzleBoardView.GetAlignerForPoint(neighbour) - centre);
                view.ApplyForce(new Vector2(way.X, way.Y) * Push, LuGemGroupView.ForceCategory.Indirect);
            }
        }
    }
}
