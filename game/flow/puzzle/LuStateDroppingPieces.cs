using System.Linq;
using System.Numerics;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;
using GroupState = Lumbrel.Presentation.LuGemGroupAnimator.AnimationState;
using PieceState = Lumbrel.Presentation.LuGemPieceAnimator.AnimationState;

namespace Lumbrel.Flow;

/// <summary>
/// Lets pieces fall into empty squares. The rules give each piece's start time and speed. Steps without a pause between them
/// become one fall.
/// </summary>
public partial class LuStateDroppingPieces : LuStateMatchProcessingStep
{
    public const string Name = "LuStateDroppingPieces";

    private const float ShortestFall = 0.0001f;

    private LuMoveResults _dropResults = null!;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        _dropResults = Logic.DropPieces();
        return Play(AnimateDroppingGems, "Drop Gems");
    }

    public virtual ZoYieldInstruction NextState() => ZoStateYield.StartState(new LuStateMatchingAtBottom(), dataForNextState: null);

    protected sealed override ZoYieldInstruction GoOn() => NextState();

    private IEnumerator<ZoYieldInstruction> AnimateDroppingGems()
    {
        var events = BuildEventQueue();
        foreach (var planned in events)
            _puzzleBoardView.DetachGem(planned.Gem);

        var lap = Lap.Start();
        var allFalls = ZoYield.ContinueImmediately;
        for (int i = 0; i < events.Count; i++)
        {
            while (events[i].Time > lap.Now)
                yield return ZoYield.Continue;
            if (events[i].FirstActionToAnimate is null)
                Land(events[i]);
            else
                allFalls += StartFall(events, i, lap.Now);
        }
        yield return allFalls;

        _controller.ShowWithoutAnimation(_dropResults.GetFlattenedResultTree().Where(static result => result is not (LuMoveResultsGemGroupMoved or LuMoveResultsGemPieceCreated)), Name);
        PresentBoard();
        _dropResults.Dispose();
        yield return NextState();
    }

    private ZoYieldInstruction StartFall(List<TimingEvent> events, int index, float now)
    {
        var fall = events[index];
        var first = fall.FirstActionToAnimate!;
        if (fall.GemView is null)
            BringIn(events, fall);
        else if (first is LuMoveResultsGemGroupMoved)
            StartDropping(fall.GemView);

        var view = fall.GemView!;
        var (from, _, _) = GetWay(first);
        view.CachedTransform.Position = _puzzleBoardView.GetAlignerForPoint(from);
        if (fall.LastActionToAnimate is LuMoveResultsGemGroupMoved last)
        {
            fall.Diagonal = last.FinalPosition.X != last.InitialPosition.X;
            fall.Left = last.FinalPosition.X < last.InitialPosition.X;
        }

        // A fall that starts late in a slow frame still ends when it should.
        float fallTime = MathF.Max(fall.EndTime - fall.Time + first.TotalTime - now, ShortestFall);
        var (_, to, _) = GetWay(fall.LastActionToAnimate!);
        float distance = Slide(view, _puzzleBoardView.GetAlignerForPoint(to), fallTime);
        if (view.GetViewForPieceIndex(0).GemSquishSettings is { } squish)
            view.GemSquishController.Animate(fallTime, squish, MathF.Sqrt(distance));
        PlanLanding(events, index, now + fallTime);
        return view.Animator.StartState(GroupState.Dropping, 0f);
    }

    private static float Slide(LuGemGroupView view, Vector3 destination, float seconds)
    {
        float distance = Vector3.Distance(view.CachedTransform.Position, destination);
        var slider = view.Animator.MasterSlider;
        slider.SlideSpeed = distance / seconds;
        slider.EaseIn = slider.EaseOut = false;
        slider.Quadratic = true;
        slider.SlideTo(destination.X, destination.Y);
        return distance;
    }

    private static void StartDropping(LuGemGroupView view)
    {
        foreach (var piece in view.PieceViews)
        {
            if (!IsComingIn(piece))
                piece.StartStateForAllAnimators(PieceState.Dropping, 0f).Forget();
        }
    }

    private static bool IsComingIn(LuGemPieceView piece) =>
        piece.HasStateInAnyAnimator(PieceState.DroppingIn) || piece.HasStateInAnyAnimator(PieceState.DroppingFromMaker);

    /// <summary>Creates the view of a new group. It isn't in any square until it has landed.</summary>
    private void BringIn(List<TimingEvent> events, TimingEvent fall)
    {
        var created = fall.FirstActionToAnimate as LuMoveResultsGemPieceCreated;
        var square = created?.InitialPosition ?? ((LuMoveResultsGemGroupMoved)fall.FirstActionToAnimate!).InitialPosition;
        _puzzleBoardView.AddGem(fall.Gem, square);
        var view = _puzzleBoardView.GetViewForPosition(square)!;
        _puzzleBoardView.DetachGemAt(square);
        foreach (var step in events)
        {
            if (step.Gem == fall.Gem)
                step.GemView = view;
        }

        bool comesFromMaker = created is not null && created.MakerPosition != LuBoard.NoSquare;
        foreach (var piece in view.PieceViews)
        {
            piece.StartStateForAllAnimators(comesFromMaker ? PieceState.DroppingFromMaker : PieceState.DroppingIn, 0f).Forget();
            if (created is not null && !comesFromMaker)
                piece.CutOffOutside(_puzzleBoardView.GetTrayBelow(square));
        }
        if (comesFromMaker && _puzzleBoardView.GetViewForPosition(created!.MakerPosition)?.GetViewForPieceIndex(0) is { } maker)
            ShowMaker(maker, fall);
    }

    /// <summary>A maker opens for its first piece and closes behind its last.</summary>
    private static void ShowMaker(LuGemPieceView maker, TimingEvent fall)
    {
        if (fall.MakerStart)
        {
            maker.StartStateForAllAnimators(PieceState.MakingIn, 0f).Forget();
            maker.QueueStateForAllAnimators(fall.MakerStop ? PieceState.MakingCleanup : PieceState.MakingIdle);
        }
        else if (fall.MakerStop)
        {
            maker.StartStateForAllAnimators(PieceState.MakingCleanup, 0f).Forget();
        }
        if (fall.MakerStop)
            maker.QueueStateForAllAnimators(PieceState.IdleBoard);
    }

    private void Land(TimingEvent landing)
    {
        var view = landing.GemView!;
        var (groupCleanup, pieceCleanup) = landing switch
        {
            { Diagonal: false } => (GroupState.DroppingCleanup, PieceState.DroppingCleanup),
            { Left: true } => (GroupState.DroppingDiagonalLeftCleanup, PieceState.DroppingDiagonalLeftCleanup),
            _ => (GroupState.DroppingDiagonalRightCleanup, PieceState.DroppingDiagonalRightCleanup),
        };
        view.Animator.StartState(groupCleanup, 0f).Forget();
        view.Animator.QueueState(GroupState.IdleBoard);
        foreach (var piece in view.PieceViews)
        {
            piece.CutOffOutside(null);
            if (IsComingIn(piece))
                piece.QueueStateForAllAnimators(pieceCleanup);
            else
                piece.StartStateForAllAnimators(pieceCleanup, 0f).Forget();
            piece.QueueStateForAllAnimators(PieceState.IdleBoard);
        }
        var square = Logic.Board.FindGem(landing.Gem);
        if (square != LuBoard.NoSquare)
        {
            _puzzleBoardView.InsertGemAt(square, landing.Gem, view);
            return;
        }

        // A level's event has already filled the square with other pieces.
        view.ClearPieceViews();
        ZoPrefabPoolManager.Release(view.Object);
    }

    private void PresentBoard()
    {
        foreach (var square in Logic.Board.GenerateAllSquares())
        {
            // A piece that a level's event put in place of a falling gem hasn't fallen itself.
            var gem = Logic.Board.GetGemAt(square)!;
            if (!_puzzleBoardView.HasGemAt(square, gem))
                _puzzleBoardView.AddGem(gem, square);
            if (gem.GetTopmostPiece() is not { ShouldPresent: true } piece)
                continue;
            piece.ShouldPresent = false;
            if (_puzzleBoardView.GetViewForPosition(square)?.GetViewForPieceIndex(0).GetAnimator(piece.ExtraHits) is not { } animator)
                continue;
            animator.CancelQueuedAnimations();
            animator.QueueState(PieceState.PostDropPresenting);
            animator.QueueState(PieceState.IdleBoard);
        }
    }
}
