using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using GroupState = Lumbrel.Presentation.LuGemGroupAnimator.AnimationState;
using PieceState = Lumbrel.Presentation.LuGemPieceAnimator.AnimationState;
using SpringState = Lumbrel.Presentation.LuReelSpringController.SpringState;
using SquareState = Lumbrel.Presentation.LuBoardSquareAnimator.AnimationState;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Flow;

/// <summary>
/// Shows patterns that change the boards in place. On the board, the changed squares turn over one diagonal after another, and
/// each new piece comes in its own way. Reels fade.
/// </summary>
public sealed partial class LuStateApplyingPatterns
{
    private IEnumerator<ZoYieldInstruction?> FadePatterns()
    {
        float boardTime = 0f, reelTime = 0f;
        while (Queue.Count > 0)
        {
            if (boardTime <= 0f && ApplyNext(boardPattern: true) is { } boardPattern)
            {
                boardTime = boardPattern.AnimationTime;
                LimitBoardButtons();
                FadePattern(boardPattern, isBoard: true);
            }
            if (reelTime <= 0f && ApplyNext(boardPattern: false) is { } reelPattern)
            {
                reelTime = reelPattern.AnimationTime;
                FadePattern(reelPattern, isBoard: false);
            }
            if (Queue.Count > 0)
                yield return WaitForNext(ref boardTime, ref reelTime);
        }
    }

    /// <summary>Waits until one of the boards is done and subtracts that time from both.</summary>
    private static ZoYieldInstruction WaitForNext(ref float boardTime, ref float reelTime)
    {
        float wait = boardTime > 0f && reelTime > 0f ? MathF.Min(boardTime, reelTime) : MathF.Max(boardTime, reelTime);
        boardTime -= wait;
        reelTime -= wait;
        return ZoYield.WaitForSeconds(wait);
    }

    /// <summary>Disables the buttons of outer columns and rows without any squares.</summary>
    private void LimitBoardButtons()
    {
        var (columns, rows) = (Logic.Board.Dimensions.X, Logic.Board.Dimensions.Y);
        _puzzleBoardView.MeasureMissingSquares(Logic.Board, out int left, out int right, out int top, out int bottom);
        for (int x = 0; x < columns; x++)
        {
            for (int y = 0; y < rows; y++)
                _puzzleBoardView.SetButtonActive(x, y, x >= left && x < columns - right && y >= top && y < rows - bottom);
        }
    }

    private void FadePattern(LuMoveResultsApplyPattern pattern, bool isBoard)
    {
        var records = pattern.GetFlattenedResultTree();
        var wave = isBoard ? new PageWave(Logic.Board.Dimensions, pattern.AnimationTime) : default;
        _puzzleBoardView.KeepsLanes = wave.Time > 0f;
        foreach (var record in records)
        {
            if (record is LuMoveResultsGemPieceDestroyed destroyed)
                FadeOut(destroyed, records, pattern.AnimationTime, isBoard, wave);
            else if (record is LuMoveResultsGemPieceCreated created)
                FadeIn(created, records, pattern.AnimationTime, isBoard, wave);
        }
        foreach (var record in records)
        {
            if (record is LuMoveResultsGemPieceDestroyed destroyed)
                ShowAsRuled(destroyed.FinalPosition, isBoard);
            else if (record is LuMoveResultsGemPieceCreated created)
                ShowAsRuled(created.InitialPosition, isBoard);
        }
        _puzzleBoardView.KeepsLanes = false;
        if (wave.Time > 0f)
        {
            SetUpPieces(records, wave);
            ShowRemainingBursts(records, wave);
        }
        pattern.Dispose();
    }

    /// <summary>
    /// The pieces of a pattern may add others or disappear again, so the square is finally drawn as the rules have it.
    /// </summary>
    private void ShowAsRuled(ZoPointInt3d position, bool isBoard)
    {
        var (view, board) = isBoard ? (_puzzleBoardView, Logic.Board) : (_puzzleReelView, Logic.Reels);
        if (board.GetGemAt(position) is not { } gem)
            view.RemoveGemAt(position);
        else if (!view.HasGemAt(position, gem))
            view.AddGem(gem, position);
    }

    private void FadeOut(LuMoveResultsGemPieceDestroyed destroyed, List<LuMoveResults> records, float time, bool isBoard, PageWave wave)
    {
        var (view, board) = isBoard ? (_puzzleBoardView, Logic.Board) : (_puzzleReelView, Logic.Reels);
        var position = destroyed.FinalPosition;
        var group = view.GetViewForGemAt(position, destroyed.DestroyedGemGroup);
        if (group is not null && board.GetGemAt(position) == destroyed.DestroyedGemGroup)
        {
            // Only some of its pieces are gone.
            group.RenderGem(destroyed.DestroyedGemGroup);
            return;
        }
        if (group is not null)
            LetLeave(position, time, isBoard, wave);
        if ((isBoard && group is null) || records.Exists(record => record is LuMoveResultsGemPieceCreated created && created.InitialPosition == position))
            return;
        if (!_hidesSquare.Matches(destroyed.DestroyedGemGroup))
        {
            TurnSquare(position, wave);
            return;
        }
        FadeSquare(view, position, time, isShown: true, wave);
        if (!isBoard)
        {
            view.SetButtonActive(position, true);
            _puzzleReelView.GetSpringControllerAt(position.X)?.SetSpringState(SpringState.Unloaded);
        }
    }

    private void LetLeave(ZoPointInt3d position, float time, bool isBoard, PageWave wave)
    {
        var view = isBoard ? _puzzleBoardView : _puzzleReelView;
        if (view.GetViewForPosition(position) is not { } group || group.GetNumberOfPieces() == 0)
            return;
        view.DetachGemAt(position);
        group.Animator.SetFadeDuration(time);
        group.Animator.StartState(isBoard ? GroupState.FadingOut : GroupState.FadingOutReels, 0f).Forget();
        wave.Join(group.Animator, position);
        group.GetViewForPieceIndex(0).DelayedDestroy(group, time);
    }

    private void FadeIn(LuMoveResultsGemPieceCreated created, List<LuMoveResults> records, float time, bool isBoard, PageWave wave)
    {
        var view = isBoard ? _puzzleBoardView : _puzzleReelView;
        var (position, gem) = (created.InitialPosition, created.OwnerGroup);
        if (view.GetViewForGemAt(position, gem) is { } shown)
        {
            if (shown.GetViewForPiece(created.CreatedPiece) is null)
                AddPieces(shown, gem, position, wave);
            return;
        }

        // The parts of a big object replace what lies on their squares without a record.
        LetLeave(position, time, isBoard, wave);
        view.AddGem(gem, position);
        var group = view.GetViewForPosition(position)!;
        group.Animator.SetFadeDuration(time);
        group.Animator.StartState(isBoard ? GroupState.FadingIn : GroupState.FadingInReels, 0f).Forget();
        group.Animator.QueueState(isBoard ? GroupState.IdleBoard : GroupState.IdleReels);
        bool isMade = false;
        for (int i = 0; i < gem.GetPieceCount(); i++)
        {
            // A maker shows what it makes.
            var idle = !isBoard ? PieceState.IdleReels : isMade ? PieceState.IdleGoal : PieceState.IdleBoard;
            group.GetViewForPieceIndex(i).StartStateForAllAnimators(idle, 0f).Forget();
            isMade |= gem.GetPieceAt(i).HasTag(Tag.Maker);
        }

        bool hidesSquare = _hidesSquare.Matches(gem);
        bool didHideSquare = records.Find(record => record is LuMoveResultsGemPieceDestroyed destroyed && destroyed.FinalPosition == position)
            is LuMoveResultsGemPieceDestroyed before && _hidesSquare.Matches(before.DestroyedGemGroup);
        if (!isBoard && !hidesSquare)
            _puzzleReelView.GetSpringControllerAt(position.X)?.SetSpringState(SpringState.Loaded);
        if (hidesSquare == didHideSquare)
        {
            if (!hidesSquare)
                TurnSquare(position, wave);
            return;
        }
        FadeSquare(view, position, time, isShown: !hidesSquare, wave);
        if (!isBoard)
            view.SetButtonActive(position, !hidesSquare);
    }

    private void FadeSquare(LuBoardView view, ZoPointInt3d position, float time, bool isShown, PageWave wave)
    {
        var square = view.GetSquareAnimator(position);
        square.SetFadeDuration(time);
        square.StartState(isShown ? SquareState.FadingIn : SquareState.FadingOut, 0f).Forget();
        wave.Join(square, position);
        square.QueueState(isShown ? SquareState.Visible : SquareState.Hidden);
        if (wave.Time <= 0f)
            return;
        _turningSquares.Add(position);
        view.JoinSquares(position.X, wave.GetDelay(position, TimeToTurnAway));
    }
}
