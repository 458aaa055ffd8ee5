using System.Globalization;
using System.Linq;
using System.Text;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Tests;

/// <summary>
/// A game with a board drawn as text: rows from the top, with blanks between the squares. Each square lists its pieces from the
/// top down, each followed by its extra hits, if any. <c>"iR . s2"</c> is ice on a red gem, an empty square and a stone. The
/// drawing starts in the upper left corner of the 7 by 8 board, and the rest stays empty.
/// </summary>
internal sealed class TestBoard
{
    private const string Legend = """
        R RedNormal  G GreenNormal  B BlueNormal  P PurpleNormal  Y YellowNormal  O OrangeNormal  W Wild  * ABurst
        - HBurst  | VBurst  @ RedSuperwild  $ ColorlessSuperwild  s Stone  b Boulder  x Steel  w Wall  l Lock
        c Chain  # MissingSquare  M Maker  i Ice  I IceMaker  a Lava  A LavaMaker  v Vines  V VineMaker  r BarrelRed
        e BarrelEmpty  K CrateTreasure  h Chest  U VaultOrdered  d Diamond  u Ruby  k Key  o Ring  f GoldenFrog
        F FrogMaker  C Chomper  g Grass  t Tile  S Spawner  z VaultRandom  D Debris  m MineCart  T Totem
        """;

    public static readonly IReadOnlyDictionary<char, Prototype> Prototypes = Legend
        .Split((char[])[' ', '\n'], StringSplitOptions.RemoveEmptyEntries)
        .Chunk(2)
        .ToDictionary(entry => entry[0][0], entry => Enum.Parse<Prototype>(entry[1]));

    private readonly int _columns;
    private readonly int _rows;

    public TestBoard(string picture, int seed = 1)
    {
        Logic = new LuGameLogic { MinMatchSize = 1 };
        Logic.SetSeed(seed);
        string[] rows = picture.Split(['\n', '/'], StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        _rows = rows.Length;
        for (int y = 0; y < rows.Length; y++)
        {
            string[] squares = rows[y].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            _columns = Math.Max(_columns, squares.Length);
            for (int x = 0; x < squares.Length; x++)
                Fill(x, y, squares[x]);
        }
    }

    public LuGameLogic Logic { get; }

    public LuBoard Board => Logic.Board;

    /// <summary>The top piece of a square's highest layer, or of the given layer.</summary>
    public LuGemPiece PieceAt(int x, int y, int? z = null) =>
        Board.GetGemAt(x, y, z ?? Board.GetOccupiedZs(x, y)[^1])!.GetTopmostPiece()!;

    /// <summary>Damages the play layer of a square.</summary>
    public LuMoveResults? Damage(int x, int y) =>
        Board.GetGemAt(x, y, 0)?.OnDamaged(new ZoPointInt3d(x, y, 0), Board, ref Logic.RandomState);

    public static LuGemPiece MakePiece(char symbol) => LuDefinitionTableGems.Instance.MakeGem(Prototypes[symbol]);

    /// <summary>Puts a piece of the catalogue into an empty square, usually in the play layer.</summary>
    public LuGemPiece Put(string prototype, int x, int y, int z = 0)
    {
        var piece = LuDefinitionTableGems.Instance.MakeGem(Enum.Parse<Prototype>(prototype));
        Board.InsertGemAt(new LuGemGroup { Pieces = { piece } }, x, y, z);
        return piece;
    }

    /// <summary>Places a big object, which creates its own parts.</summary>
    public void PutBig(string prototype, int x, int y, int width, int height, int extraHits, int z = 0)
    {
        var piece = Put(prototype, x, y, z);
        piece.ExtraHits = extraHits;
        var position = new ZoPointInt3d(x, y, z);
        var group = Board.GetGemAt(position)!;
        group.GroupSize = new ZoPointInt2d(width, height);
        var results = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.LevelStart);
        results.AddResultingAction(LuMoveResultsGemPieceCreated.GetFromPool(
            0f, LuMoveResultsGemPieceCreated.Reason.ApplyPattern, position, piece, group, 0, null));
        group.OnSpawned(piece, Board, position, results, Logic, 0);
        results.Dispose();
    }

    /// <summary>Shoots a gem into the square.</summary>
    public LuMoveResults ShootOnly(char gem, int x, int y)
    {
        PutOnReel(gem, x);
        return Logic.ShootGem(new ZoPointInt2d(x, y));
    }

    /// <summary>Shoots a gem into the square and plays its match.</summary>
    public LuMoveResults Shoot(char gem, int x, int y)
    {
        ShootOnly(gem, x, y);
        return Logic.MatchGems(new ZoPointInt2d(x, y));
    }

    /// <summary>Fires the power-up in the square and everything that it sets off.</summary>
    public LuMoveResults Fire(int x, int y) => Logic.FireSinglePowerup(new ZoPointInt2d(x, y));

    /// <summary>Ends a move that changed nothing, so that all pieces that act after a move do so.</summary>
    public List<LuMoveResults> EndTurn()
    {
        var (x, y) = (Board.Dimensions.X - 1, Board.Dimensions.Y - 1);
        ShootOnly('P', x, y);
        Board.RemoveGemAt(x, y, 0);

        var results = new List<LuMoveResults>();
        bool needsPieceDrop;
        do
        {
            if (Logic.CheckPostMoveActions(out needsPieceDrop) is { } acted)
                results.Add(acted);
        }
        while (needsPieceDrop);
        return results;
    }

    /// <summary>The board in the format in which it was drawn.</summary>
    public override string ToString()
    {
        var rows = new List<string>();
        for (int y = 0; y < _rows; y++)
        {
            var squares = new List<string>();
            for (int x = 0; x < _columns; x++)
                squares.Add(Describe(x, y));
            rows.Add(string.Join(' ', squares));
        }
        return string.Join(" / ", rows);
    }

    /// <summary>Describes the results in the order of playback: "0.07 damaged Stone (2,3)", one per line.</summary>
    public static string Tell(LuMoveResults? results)
    {
        var lines = new List<string>();
        foreach (var result in results?.GetFlattenedResultTree() ?? [])
        {
            string? what = result switch
            {
                LuMoveResultsGemPieceDestroyed r => $"{Name(r.Initiator)} {r.DestroyedGemPiece.DebugIdentifier} {Square(r.FinalPosition)}",
                LuMoveResultsGemPieceDamaged r => $"damaged {r.DestroyedGemPiece.DebugIdentifier} {Square(r.FinalPosition)}",
                LuMoveResultsGemPieceCreated r => $"{Name(r.Initiator)} {r.CreatedPiece.DebugIdentifier} {Square(r.InitialPosition)}",
                LuMoveResultsGemPieceStrengthened r => $"strengthened {r.AffectedPiece.DebugIdentifier} {Square(r.InitialPosition)}",
                LuMoveResultsGemPieceStunned r => $"stunned {r.StunnedGemPiece.DebugIdentifier} {Square(r.Position)}",
                LuMoveResultsGemPieceChanged r => $"changed {r.ChangedGemPiece.DebugIdentifier} {Square(r.Position)}",
                LuMoveResultsGemPieceActivating r => $"{Name(r.Initiator)} {Square(r.InitialPosition)}",
                LuMoveResultsGemGroupMoved r => $"moved {Square(r.InitialPosition)} {Square(r.FinalPosition)}",
                _ => null,
            };
            if (what is not null)
                lines.Add(string.Create(CultureInfo.InvariantCulture, $"{result.TotalTime:0.###} {what}"));
        }
        return string.Join("\n", lines);
    }

    private static string Name(Enum reason) => char.ToLowerInvariant(reason.ToString()[0]) + reason.ToString()[1..];

    private static string Square(ZoPointInt3d position) => $"({position.X},{position.Y})";

    public static int LayerOf(Prototype prototype) => prototype switch
    {
        Prototype.FrogMaker => LuConfigSquareWithZ.zForFrogMaker,
        Prototype.Chomper => LuConfigSquareWithZ.zForChomper,
        Prototype.Grass => LuConfigSquareWithZ.zForGrass,
        Prototype.Totem => LuConfigSquareWithZ.zForTotems,
        Prototype.Tile => -6,
        _ => 0,
    };

    public void PutOnReel(char gem, int x) => Logic.Reels.InsertGemAt(new LuGemGroup { Pieces = { MakePiece(gem) } }, x, 0, 0);

    private void Fill(int x, int y, string pieces)
    {
        LuGemPiece? last = null;
        foreach (char symbol in pieces)
        {
            if (symbol == '.')
                continue;
            if (char.IsAsciiDigit(symbol))
            {
                last!.ExtraHits = last.MaxExtraHits = symbol - '0';
                continue;
            }

            int z = LayerOf(Prototypes[symbol]);
            var group = Board.GetGemAt(x, y, z) ?? new LuGemGroup();
            last = MakePiece(symbol);
            group.Pieces.Add(last);
            Board.InsertGemAt(group, x, y, z);
        }
    }

    private string Describe(int x, int y)
    {
        var text = new StringBuilder();
        var layers = Board.GetOccupiedZs(x, y);
        layers.Reverse();
        foreach (int z in layers)
        {
            foreach (var piece in Board.GetGemAt(x, y, z)!.Pieces)
            {
                text.Append(SymbolOf(piece));
                if (piece.ExtraHits > 0)
                    text.Append(piece.ExtraHits);
            }
        }
        return text.Length == 0 ? "." : text.ToString();
    }

    private static char SymbolOf(LuGemPiece piece)
    {
        // A rocket keeps its name when it turns.
        if (piece.HasTag(Tag.HBurst) || piece.HasTag(Tag.VBurst))
            return piece.HasTag(Tag.HBurst) ? '-' : '|';
        foreach ((char symbol, var prototype) in Prototypes)
        {
            if (IsNamed(piece, prototype.ToString()))
                return symbol;
        }

        // The top left part of a big object is shown as its first letter ("TotemTopLeft" is T), the others as +.
        return piece.DebugIdentifier.EndsWith("TopLeft", StringComparison.Ordinal) ? piece.DebugIdentifier[0] : '+';
    }

    /// <summary>A gem whose colour has changed keeps its old name, so its colour counts.</summary>
    private static bool IsNamed(LuGemPiece piece, string prototype)
    {
        const string gem = "Normal";
        return prototype.EndsWith(gem, StringComparison.Ordinal) && piece.DebugIdentifier.EndsWith(gem, StringComparison.Ordinal)
            ? piece.HasTag(Enum.Parse<Tag>(prototype[..^gem.Length]))
            : piece.DebugIdentifier == prototype;
    }
}
