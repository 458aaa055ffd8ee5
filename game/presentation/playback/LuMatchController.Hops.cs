using System.Numerics;
using Lumbrel.Rules;
using static Lumbrel.Presentation.LuMatchController.MatchProgressData;

namespace Lumbrel.Presentation;

/// <summary>
/// Shows pieces that change their square during a match. The old square has a record of the departure, which flies, and the new
/// one a record of the arrival, which then shows the piece there.
/// </summary>
public sealed partial class LuMatchController
{
    /// <summary>In seconds, for any distance.</summary>
    private const float HopTime = 0.25f;

    /// <summary>A piece can also move to another layer of its square.</summary>
    private const float ShortestHop = 0.01f;

    /// <summary>Lets a record wait until its piece appears in a square. Returns false if this match brings it nowhere.</summary>
    private bool FindArrival(MatchProgressData record)
    {
        Await(record, other => other.CreatedEvent is { Initiator: LuMoveResultsGemPieceCreated.Reason.HopOn } arrival && arrival.CreatedPiece == record.Piece);
        return record.IndexOfAwaitedProgressData >= 0;
    }

    /// <summary>Returns the record of a piece that comes from another square.</summary>
    private MatchProgressData? FindDeparture(LuGemPiece piece) =>
        _allMatches.Find(other => other.DestroyedEvent is { Initiator: LuMoveResultsGemPieceDestroyed.Reason.HopAway } && other.Piece == piece);

    private static bool IsOnTheWay(MatchProgressData? departure) => departure?.ProgressState is MatchProgressState.WaitingToHop
        || (departure?.ProgressState is MatchProgressState.Hopping && IsFlying(departure));

    private static bool IsFlying(MatchProgressData departure) => departure.GemGroupView!.Animator.MasterSlider.IsSliding();

    private void WaitToHop(MatchProgressData record, LuMoveResultsGemPieceDestroyed departure)
    {
        if (MustWait(Elapsed < record.DueTime, Holds.All) || !HasViews(record))
            return;
        TakeOffBoard(record, departure, LuGemGroupView.FlyingLayer);
        var view = record.GemGroupView!;
        var destination = _puzzleBoardView.GetAlignerForPoint(_allMatches[record.IndexOfAwaitedProgressData].Square);
        var slider = view.Animator.MasterSlider;
        slider.EaseIn = slider.EaseOut = true;
        slider.Quadratic = false;
        slider.SlideSpeed = MathF.Max(Vector3.Distance(view.Transform.Position, destination), ShortestHop) / HopTime;
        slider.SlideTo(destination.X, destination.Y);
        record.ProgressState = MatchProgressState.Hopping;
    }

    private void Hop(MatchProgressData record)
    {
        // The flying view disappears when the piece is shown in its new square, and not before.
        if (MustWait(IsFlying(record) || _allMatches[record.IndexOfAwaitedProgressData].ProgressState is MatchProgressState.WaitingToCreate, Holds.All))
            return;
        record.PieceView!.DelayedDestroy(record.GemGroupView, 0f);
        record.ProgressState = MatchProgressState.Done;
    }
}
