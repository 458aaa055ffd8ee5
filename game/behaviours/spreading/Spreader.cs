using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using CreatedReason = Lumbrel.Rules.LuMoveResultsGemPieceCreated.Reason;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;
using StrengthenedReason = Lumbrel.Rules.LuMoveResultsGemPieceStrengthened.Reason;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>
/// One kind of spreading obstacle: how it takes over a square and how it gets tougher, by itself or through its maker.
/// </summary>
internal sealed class Spreader
{
    public static readonly Spreader Ice = new()
    {
        Prototype = Prototype.Ice,
        Mark = Tag.Ice,
        CreatedReason = CreatedReason.SpreadingIce,
        StrengthenedReason = StrengthenedReason.SpreadingIce,
    };

    public static readonly Spreader Lava = new()
    {
        Prototype = Prototype.Lava,
        Mark = Tag.Lava,
        ConsumesSquare = true,
        ScoresNothing = true,
        CreatedReason = CreatedReason.SpreadingLava,
        StrengthenedReason = StrengthenedReason.SpreadingLava,
    };

    public static readonly Spreader Vines = new()
    {
        Prototype = Prototype.Vines,
        Mark = Tag.Vines,
        NeedsGem = true,
        ScoresNothing = true,
        CreatedReason = CreatedReason.SpreadingVines,
        StrengthenedReason = StrengthenedReason.SpreadingVines,
    };

    /// <summary>The order in which neighbours are checked.</summary>
    public static readonly ZoPointInt3d[] Sides = [ZoPointInt3d.Down, ZoPointInt3d.Left, ZoPointInt3d.Right, ZoPointInt3d.Up];

    /// <summary>The tag that marks a square as already taken by this kind.</summary>
    public required Tag Mark { get; init; }

    /// <summary>Whether the kind only grows over gems and never into an empty square.</summary>
    public bool NeedsGem { get; private init; }

    private Prototype Prototype { get; init; }
    private bool ConsumesSquare { get; init; }
    private bool ScoresNothing { get; init; }
    private CreatedReason CreatedReason { get; init; }
    private StrengthenedReason StrengthenedReason { get; init; }

    /// <summary>Obstacles never spread to the top row of the board, where gems enter.</summary>
    public static bool CanReach(ZoPointInt3d square, LuBoard board) => board.IsPointOnBoard(square) && !board.IsTopmostRow(square);

    public LuGemPiece MakePiece(float spreadSpeed, float intensificationSpeed, float residualSpread, float residualIntensification)
    {
        var piece = LuDefinitionTableGems.Instance.MakeGem(Prototype);
        if (ScoresNothing)
            piece.MatchValue = 0;
        piece.SpreadSpeed = spreadSpeed;
        piece.IntensificationSpeed = intensificationSpeed;
        piece.ResidualSpread = residualSpread;
        piece.ResidualIntensification = residualIntensification;
        return piece;
    }

    /// <summary>Puts a new piece on top of the square. Lava removes all other pieces from it.</summary>
    public void TakeSquare(LuGemPiece newPiece, ZoPointInt3d square, LuGemPiece? source, LuGameLogic logic, LuMoveResults root)
    {
        var group = logic.Board.GetGemAt(square);
        if (group is null)
        {
            group = new LuGemGroup();
            logic.Board.InsertGemAt(group, square);
        }
        else if (ConsumesSquare)
        {
            Consume(group, square, root);
        }

        group.AddPiece(newPiece);
        FinishSpawning(newPiece, group, square, logic);
        root.AddResultingAction(LuMoveResultsGemPieceCreated.GetFromPool(0f, CreatedReason, square, newPiece, group, 0, Contributing(source)));
    }

    /// <summary>Gives the square's piece of this kind one more hit and returns the piece.</summary>
    public LuGemPiece? Strengthen(LuGemGroup group, ZoPointInt3d square, LuGemPiece? source, LuMoveResults root)
    {
        var piece = group.FirstWith(Mark);
        if (piece is null)
            return null;

        piece.ExtraHits++;
        piece.MaxExtraHits = Math.Max(piece.MaxExtraHits, piece.ExtraHits);
        root.AddResultingAction(LuMoveResultsGemPieceStrengthened.GetFromPool(0f, StrengthenedReason, piece.ExtraHits - 1,
            piece.ExtraHits, square, piece, group, Contributing(source)));
        return piece;
    }

    private static List<LuGemPiece> Contributing(LuGemPiece? source) => source is null ? [] : [source];

    private static void Consume(LuGemGroup group, ZoPointInt3d square, LuMoveResults root)
    {
        foreach (var piece in group.Pieces)
        {
            root.AddResultingAction(LuMoveResultsGemPieceDestroyed.GetFromPool(0f,
                LuMoveResultsGemPieceDestroyed.Reason.ConsumedByLava, square, piece, group, null));
        }
        group.Pieces.Clear();
    }

    /// <summary>Picks one of the looks of lava. The results of the spawn behaviour aren't reported.</summary>
    private void FinishSpawning(LuGemPiece piece, LuGemGroup group, ZoPointInt3d square, LuGameLogic logic)
    {
        if (!ConsumesSquare)
            return;

        LuMoveResults unreported = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.PlaceHolder);
        group.OnSpawned(piece, logic.Board, square, unreported, logic, 0);
        unreported.Dispose();
    }
}
