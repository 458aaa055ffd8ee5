using Lumbrel.Behaviours;
using Lumbrel.Data;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Rules;

/// <summary>
/// The content of one layer of one square: a stack of pieces, the topmost first. Rules and behaviours ask the group, which passes
/// the question on to its pieces.
/// </summary>
public sealed partial class LuGemGroup
{
    private static readonly Tag[] _matchTags = [Tag.Blue, Tag.Green, Tag.Purple, Tag.Red, Tag.Yellow, Tag.Orange, Tag.Wild];

    /// <summary>Per thread, since games that run in parallel would wait for a shared counter.</summary>
    [ThreadStatic] private static int _idFactory;

    public LuGemGroup()
    {
    }

    /// <summary>Copies a template together with its pieces.</summary>
    public LuGemGroup(LuGemGroup templateSource)
    {
        GroupSize = templateSource.GroupSize;
        PositionInGroup = templateSource.PositionInGroup;
        foreach (var piece in templateSource.Pieces)
            Pieces.Add(new LuGemPiece(piece));
    }

    /// <summary>The stack; index 0 is on top.</summary>
    public List<LuGemPiece> Pieces { get; } = [];

    /// <summary>Identifies the group in logs and result texts.</summary>
    public int DebugID { get; } = _idFactory++;

    /// <summary>Size in squares of the big object that the group is a part of; (0,0) for a group made in code.</summary>
    public ZoPointInt2d GroupSize { get; set; }

    /// <summary>The group's square within its big object, counted from the top left.</summary>
    public ZoPointInt2d PositionInGroup { get; set; }

    public static LuGemGroup? MakeFromConfig(LuConfigGemGroup? configGroup)
    {
        if (configGroup is null || configGroup.IsNull)
            return null;

        // Limited to the board's size, whatever a file says.
        var size = configGroup.GroupSize.MakeRuntimeObject();
        var group = new LuGemGroup { GroupSize = new ZoPointInt2d(Math.Min(size.X, LuGameLogic.BoardColumns), Math.Min(size.Y, LuGameLogic.BoardRows)) };
        foreach (var configPiece in configGroup.Pieces)
        {
            var piece = LuGemPiece.MakeFromConfig(configPiece);
            piece.GroupSize = group.GroupSize;
            group.Pieces.Add(piece);
        }
        return group;
    }

    /// <summary>Copies the group for a look-ahead game. Each group has exactly one copy there.</summary>
    public LuGemGroup MakeCopyForAI(Dictionary<object, object> originalsAndCopies)
    {
        if (originalsAndCopies.TryGetValue(this, out object? known))
            return (LuGemGroup)known;
        var copy = new LuGemGroup { GroupSize = GroupSize, PositionInGroup = PositionInGroup };
        foreach (var piece in Pieces)
            copy.Pieces.Add(piece.MakeCopyForAI(originalsAndCopies));
        originalsAndCopies.Add(this, copy);
        return copy;
    }

    public void AddPiece(LuGemPiece piece) => Pieces.Insert(0, piece);

    public void AddPieceAt(LuGemPiece piece, int index) => Pieces.Insert(index, piece);

    public void RemovePiece(LuGemPiece piece) => Pieces.Remove(piece);

    /// <summary>Removes a piece from the stack and reveals the one beneath it.</summary>
    public LuMoveResults? RemovePieceWithResults(LuGemPiece piece, ZoPointInt3d position, LuBoard board, ref ZoRandomGenerator randomSource)
    {
        RemovePiece(piece);
        return OnRevealed(position, board, ref randomSource);
    }

    public int FindPiece(LuGemPiece piece) => Pieces.IndexOf(piece);

    public LuGemPiece? GetTopmostPiece() => Pieces.Count > 0 ? Pieces[0] : null;

    public LuGemPiece GetPieceAt(int index) => Pieces[index];

    public int GetPieceCount() => Pieces.Count;

    /// <summary>Whether the topmost piece has the tag.</summary>
    public bool IsTopmost(Tag tag) => Pieces.Count > 0 && Pieces[0].HasTag(tag);

    /// <summary>The colour with which the group matches.</summary>
    public Tag GetMatchTag()
    {
        foreach (var piece in Pieces)
        {
            foreach (var tag in _matchTags)
            {
                if (piece.HasTag(tag))
                    return tag;
            }
        }
        return Tag.Colorless;
    }

    public bool IsImmobile()
    {
        foreach (var piece in Pieces)
        {
            if (piece.SpaceBelowBehavior is not null)
                return piece.HasTag(Tag.DontMoveDown);
        }
        return true;
    }

    /// <summary>Whether the group still blocks the fall after one burst hit.</summary>
    public bool IsImmobileAfterBurstHit()
    {
        if (!Pieces.Exists(static piece => piece.HasTag(Tag.DontMoveDown)))
            return false;
        if (Pieces.Exists(static piece => piece.HasTag(Tag.SplashImmune)))
            return true;

        // A hit removes one piece, so two blocking pieces still block.
        bool hasRemovableBlocker = false;
        foreach (var piece in Pieces)
        {
            if (!piece.HasTag(Tag.DontMoveDown))
                continue;
            if (hasRemovableBlocker || !IsRemovedByOneHit(piece))
                return true;
            hasRemovableBlocker = true;
        }
        return false;
    }

    private static bool IsRemovedByOneHit(LuGemPiece piece)
        => piece.DamagedBehavior is LuDamagedBehaviorFullyMatch || piece.DamagedBehavior is LuDamagedBehaviorRemoveHit && piece.ExtraHits == 0;
}
