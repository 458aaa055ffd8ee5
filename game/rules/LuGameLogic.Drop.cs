using Zorlane.Engine.Core;
using CreatedReason = Lumbrel.Rules.LuMoveResultsGemPieceCreated.Reason;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Rules;

/// <summary>Drops the pieces, and changes new ones where necessary before the player sees them.</summary>
public sealed partial class LuGameLogic
{
    private const int MaximumRerolls = 50;

    /// <summary>Lets everything fall and new gems come in. The results say from where, when and how fast.</summary>
    public LuMoveResults DropPieces()
    {
        InvalidatePotentialMatchCache();
        var root = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.PieceDrop);
        new LuPieceDrop(this, root).Run();
        for (int round = 0; round < MaximumRerolls && !HasSufficientMovePossibilities(); round++)
            RerollTopmostGems(root);
        ApplyPatternsBeforeDrop(root);
        ClearJustMade();

        // Level events may have looked for moves during the fall, when the board was a different one.
        InvalidatePotentialMatchCache();
        UpdateHintTarget();
        LevelDefinition.ProcessMoveResults(root, this);
        return root;
    }

    /// <summary>Replaces the new gems at the upper edge with newly drawn ones, which keep their places and times.</summary>
    private void RerollTopmostGems(LuMoveResults root)
    {
        var replacements = new Dictionary<LuGemGroup, LuGemGroup>();
        foreach (var created in GetChildrenFromLast<LuMoveResultsGemPieceCreated>(root))
        {
            var position = Board.FindGem(created.OwnerGroup);
            if (position == LuBoard.NoSquare)
            {
                root.DetachAction(created);
                created.Dispose();
                continue;
            }
            if (position.Z != 0 || !Board.IsTopmostRow(position) || created.SourceMix?.SampleMix(RandomState, wildBias: 1f) is not { } template)
                continue;

            var gem = new LuGemGroup(template);
            replacements.Add(created.OwnerGroup, gem);
            root.DetachAction(created);
            Board.InsertGemAt(gem, position);
            gem.OnSpawned(null, Board, created.InitialPosition, root, this, 0);
            for (int index = 0; index < gem.GetPieceCount(); index++)
                AddRefillRecord(root, gem, index, created);
            created.Dispose();
        }
        foreach (var moved in GetChildrenFromLast<LuMoveResultsGemGroupMoved>(root))
        {
            if (replacements.TryGetValue(moved.MovedGem, out var gem))
                ReplaceMovement(root, moved, gem);
        }
    }

    /// <summary>
    /// Applies the patterns that level events queued for this moment. Their gems take over the places, times and ways of the new
    /// gems that they replace, so the player never sees those.
    /// </summary>
    private void ApplyPatternsBeforeDrop(LuMoveResults root)
    {
        if (QueuedPatterns_BeforePieceDrop.Count == 0)
            return;
        var gems = new LuGemGroup?[Board.Dimensions.X, Board.Dimensions.Y];
        for (int x = 0; x < Board.Dimensions.X; x++)
        {
            for (int y = 0; y < Board.Dimensions.Y; y++)
                gems[x, y] = Board.GetGemAt(x, y, 0);
        }
        foreach (var result in ApplyPatterns(QueuedPatterns_BeforePieceDrop))
        {
            for (int x = 0; x < Board.Dimensions.X; x++)
            {
                for (int y = 0; y < Board.Dimensions.Y; y++)
                {
                    if (gems[x, y] is { } gem)
                        gems[x, y] = TakePatternIntoDrop(root, result, new ZoPointInt3d(x, y, 0), gem);
                }
            }
            result.Dispose();
        }
    }

    /// <summary>Rewrites the drop for a square that a pattern may have changed, and returns the group that stands there now.</summary>
    private LuGemGroup? TakePatternIntoDrop(LuMoveResults root, LuMoveResults pattern, ZoPointInt3d square, LuGemGroup oldGem)
    {
        bool isAffected = false;
        LuGemGroup? newGem = null;
        for (int i = 0; i < pattern.GetNumberOfResultingActions(); i++)
        {
            isAffected |= pattern.ResultingAction(i) is LuMoveResultsGemPieceDestroyed destroyed && destroyed.FinalPosition == square;
            if (pattern.ResultingAction(i) is LuMoveResultsGemPieceCreated created && created.InitialPosition == square)
                newGem = created.OwnerGroup;
        }
        if (newGem is null && (!isAffected || Board.GetGemAt(square) == oldGem))
            return oldGem;

        foreach (var moved in GetChildrenFromLast<LuMoveResultsGemGroupMoved>(root))
        {
            if (moved.MovedGem == oldGem)
                ReplaceMovement(root, moved, newGem);
        }

        // A gem of several pieces has several records; the time and place of the last one count.
        float deltaTime = 0f;
        var initialPosition = square;
        var whatFollowed = new List<LuMoveResults>();
        foreach (var created in root.GetResultingActions<LuMoveResultsGemPieceCreated>())
        {
            if (created.OwnerGroup != oldGem)
                continue;
            deltaTime = created.DeltaTime;
            initialPosition = created.InitialPosition;
            RemoveWithoutChildren(root, created, whatFollowed);
        }
        foreach (var created in pattern.GetResultingActions<LuMoveResultsGemPieceCreated>())
        {
            if (created.OwnerGroup != newGem)
                continue;
            created.CreatedPiece.MarkAsDropped();
            var refill = LuMoveResultsGemPieceCreated.GetFromPool(
                deltaTime, CreatedReason.BoardRefill, initialPosition, created.CreatedPiece, created.OwnerGroup, created.IndexInGroup, null);
            whatFollowed.ForEach(refill.AddResultingAction);
            whatFollowed.Clear();
            root.AddResultingAction(refill);
        }
        whatFollowed.ForEach(static rest => rest.Dispose());
        return newGem;
    }

    private static void AddRefillRecord(LuMoveResults root, LuGemGroup gem, int index, LuMoveResultsGemPieceCreated replaced)
    {
        var piece = gem.GetPieceAt(index);
        piece.MarkAsDropped();
        var created = LuMoveResultsGemPieceCreated.GetFromPool(
            replaced.DeltaTime, replaced.Initiator, replaced.InitialPosition, piece, gem, index, null);
        created.SourceMix = replaced.SourceMix;
        created.MakerPosition = replaced.MakerPosition;
        root.AddResultingAction(created);
    }

    /// <summary>Gives the movement of a replaced gem to another gem, or drops the movement when there is none.</summary>
    private static void ReplaceMovement(LuMoveResults root, LuMoveResultsGemGroupMoved moved, LuGemGroup? gem)
    {
        root.DetachAction(moved);
        if (gem is not null)
        {
            root.AddResultingAction(LuMoveResultsGemGroupMoved.GetFromPool(
                moved.DeltaTime, moved.Initiator, moved.InitialPosition, moved.FinalPosition, gem, moved.Speed));
        }
        moved.Dispose();
    }

    private void ClearJustMade()
    {
        for (int x = 0; x < Board.Dimensions.X; x++)
        {
            for (int y = 0; y < Board.Dimensions.Y; y++)
                Board.GetGemAt(x, y, 0)?.Pieces.ForEach(static piece => piece.ClearTag(Tag.JustMade));
        }
    }

    private static List<T> GetChildrenFromLast<T>(LuMoveResults parent) where T : LuMoveResults
    {
        var children = parent.GetResultingActions<T>();
        children.Reverse();
        return children;
    }

    /// <summary>Disposes a record but keeps the records below it.</summary>
    private static void RemoveWithoutChildren(LuMoveResults parent, LuMoveResults child, List<LuMoveResults> whatFollowed)
    {
        whatFollowed.AddRange(child.GetResultingActions<LuMoveResults>());
        child.DetachResultingActions();
        parent.DetachAction(child);
        child.Dispose();
    }
}
