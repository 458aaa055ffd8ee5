using System.Numerics;
using Lumbrel.Rules;
using Zorlane.Host;
using static Lumbrel.Presentation.LuMatchController.MatchProgressData;

namespace Lumbrel.Presentation;

/// <summary>
/// Shows pieces that change their square during a match. The rules report that such a piece disappears from the old square and
/// appears in the new one.
/// </summary>
public sealed partial class LuMatchController
{
    /// <summary>In seconds, for any distance.</summary>
    private const float HopTime = 0.25f;

    private MatchProgressData? FindArrival(MatchProgressData departure) => _allMatches.Find(arrival => IsHop(departure, arrival));

    private MatchProgressData? FindDeparture(MatchProgressData arrival) => _allMatches.Find(departure => IsHop(departure, arrival));

    private static bool IsHop(MatchProgressData departure, MatchProgressData arrival) =>
        departure.DestroyedEvent is { Initiator: LuMoveResultsGemPieceDestroyed.Reason.HopAway } && arrival.CreatedEvent is not null
        && departure.Piece == arrival.Piece && departure.Result.Parent == arrival.Result.Parent;

    /// <summary>Whether the match first moves the piece to the square in which it then hits it.</summary>
    private bool IsStillToArrive(MatchProgressData record) => record.PieceView is null && _allMatches.Exists(other => IsArrivalOf(record, other));

    private static bool IsArrivalOf(MatchProgressData record, MatchProgressData other) =>
        other.CreatedEvent is { Initiator: LuMoveResultsGemPieceCreated.Reason.HopOn } && other.Piece == record.Piece && other.Square == record.Square;

    /// <summary>
    /// Lets a piece fly from its old square. Its view belongs to the new one at once, so that the match can hit it there. Returns
    /// false if the view is gone.
    /// </summary>
    private bool HopInto(LuGemGroupView newGroup, MatchProgressData arrival, MatchProgressData departure)
    {
        var piece = arrival.Piece!;
        if (departure.GemGroupView is not { } oldGroup || !oldGroup.IsAlive() || oldGroup.GetViewForPiece(piece) is not { } view)
            return false;
        oldGroup.DetachPieceView(piece);
        if (oldGroup != newGroup)
            RemoveIfEmpty(oldGroup, departure.DestroyedEvent!);
        newGroup.RemovePieceView(piece);
        newGroup.AttachPieceView(view, piece, Math.Min(arrival.CreatedEvent!.IndexInGroup, newGroup.GetNumberOfPieces()));
        view.Transform.LocalPosition = Vector3.Zero;
        if (view.ChildRoot.Children is [var below, ..])
            below.LocalPosition = Vector3.Zero;
        view.SetSortingLayer(LuGemGroupView.FlyingLayer);

        var animator = view.GetAnimator(piece.ExtraHits);
        animator.Transform.Position = _puzzleBoardView.GetAlignerForPoint(departure.Square);
        animator.Hop(animator.Transform.Position, _puzzleBoardView.GetAlignerForPoint(arrival.Square), HopTime);
        arrival.PieceView = view;
        arrival.ProgressState = MatchProgressState.Hopping;
        return true;
    }

    private void Hop(MatchProgressData record)
    {
        if (record.CreatedEvent is null)
        {
            // The record of the arrival moves the piece.
            if (!MustWait(FindArrival(record)!.ProgressState is MatchProgressState.WaitingToCreate, Holds.All))
                record.ProgressState = MatchProgressState.Done;
            return;
        }
        var view = record.PieceView!;
        bool isInSquare = FindView(record.Square)?.GetViewForPiece(record.Piece!) == view;
        if (isInSquare && MustWait(view.GetAnimator(record.Piece!.ExtraHits).MasterSlider.IsSliding(), Holds.All))
            return;
        if (isInSquare)
            view.SetSortingLayer(LuGemGroupView.RestingLayer);
        record.ProgressState = MatchProgressState.Done;
    }
}
