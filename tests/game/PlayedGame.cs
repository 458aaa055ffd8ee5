using System.Text;
using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Tests;

/// <summary>A level played without a screen, with random moves.</summary>
internal sealed class PlayedGame
{
    private readonly ZoRandomGenerator _choices;

    public PlayedGame(LuConfigLevel level, int seed, LuPuzzleFacts? facts = null)
    {
        _choices = new ZoRandomGenerator(seed);
        Logic = new LuGameLogic(facts) { ReallyPlaying = true };
        Logic.SetSeed(seed);
        Logic.LoadLevel(LuProgressSpot.SpotFromConfigLevel(level));
        Turns = new LuPuzzleTurns(Logic);
        Turns.Begin();
    }

    public LuGameLogic Logic { get; }

    public LuPuzzleTurns Turns { get; }

    /// <summary>The square of the last action, or null for a spin.</summary>
    public ZoPointInt2d? LastSquare { get; private set; }

    /// <summary>Receives every result tree before it is disposed.</summary>
    public Action<LuMoveResults> Shown { init => Turns.Shown = value; }

    /// <summary>Loads a level of the package.</summary>
    public static LuConfigLevel Load(string name)
    {
        var level = new LuConfigLevel(name, "Config/Puzzles");
        level.LoadCombined(ZoValidationMode.ThrowErrors, verbose: false);
        return level;
    }

    /// <summary>
    /// Plays a random legal move, or spins if there is none, and returns a description. Returns null if the game is over or the
    /// level's events spin endlessly.
    /// </summary>
    public string? PlayOneAction(int mostBoughtSpins = 10)
    {
        string? action = Logic.IsWon() ? null : ChooseAction(mostBoughtSpins);
        return Turns.IsEndless ? null : action;
    }

    private string? ChooseAction(int mostBoughtSpins)
    {
        LastSquare = null;
        var moves = Logic.GetLegalMoves(includeBursts: true);
        if (moves.Count > 0)
        {
            var square = moves[_choices.Range(0, moves.Count)];
            LastSquare = square;
            string action = (Logic.IsTappable(square) ? "fire " : "shoot ") + square;
            Turns.Tap(square);
            return action;
        }
        if (Logic.SpinsRemaining == 0 && Logic.SpinsBought >= mostBoughtSpins)
            return null;
        Turns.Spin();
        return "spin";
    }

    /// <summary>Applies some of the start boosts.</summary>
    public void ApplyBoosts()
    {
        foreach (var boost in (ReadOnlySpan<Func<LuMoveResults>>)[Logic.RunStartBomb, Logic.RunStartRockets, Logic.RunStartBurst, Logic.RunStartSuperwild])
        {
            if (_choices.Range(0, 4) == 0)
                boost().Dispose();
        }
    }

    /// <summary>Sometimes uses the hammer or the shifter, or combines the neighbours of a tappable piece.</summary>
    public void TryTrick()
    {
        var square = new ZoPointInt2d(_choices.Range(0, 7), _choices.Range(0, 8));
        switch (_choices.Range(0, 10))
        {
            case 0 when Logic.IsHammerable(square):
                Logic.UseHammer(square).Dispose();
                Turns.FinishMove();
                break;
            case 1 when Logic.Reels.GetGemAt(square.X, 0, 0) is not null:
                Logic.UseShifter(square, new ZoPointInt2d(_choices.Range(0, 7), 0)).Dispose();
                break;
            case 2 when Logic.IsTappable(square):
                Turns.FireCombined(square);
                break;
        }
    }

    public string Describe() => Describe(Logic);

    /// <summary>Describes the board, the reels and the numbers, with a checksum of everything that the picture doesn't show.</summary>
    public static string Describe(LuGameLogic logic)
    {
        uint sum = 2166136261;
        var text = new StringBuilder();
        foreach (var board in (ReadOnlySpan<LuBoard>)[logic.Board, logic.Reels])
        {
            for (int y = 0; y < board.Dimensions.Y; y++)
            {
                for (int x = 0; x < board.Dimensions.X; x++)
                {
                    text.Append(GetSymbol(board.GetGemAt(x, y, 0)?.GetTopmostPiece()));
                    foreach (var (z, gem) in board.GetGemsInSquare(x, y))
                    {
                        foreach (var piece in gem.Pieces)
                            Add($"{z} {piece.DebugIdentifier} {piece.GetAllTags()} {piece.ExtraHits} {piece.TimeUntilAction} {piece.Paused} {piece.GemMixIndex}");
                    }
                }
                text.Append(' ');
            }
        }
        return text.Append(FormattableString.Invariant($"spins {logic.SpinsRemaining}-{logic.SpinsBought} score {logic.Board.Score} {sum:x8}")).ToString();

        void Add(string state)
        {
            foreach (char c in state)
                sum = unchecked((sum ^ c) * 16777619);
        }
    }

    private static char GetSymbol(LuGemPiece? piece) => piece?.DebugIdentifier switch
    {
        null => '.',
        "MissingSquare" => '#',
        "Wild" => '*',
        "ABurst" => '@',
        _ when piece.HasTag(LuGemPiece.Tag.HBurst) => '-',
        _ when piece.HasTag(LuGemPiece.Tag.VBurst) => '|',
        _ when piece.HasTag(LuGemPiece.Tag.Superwild) => '$',
        { } name when name.EndsWith("Normal", StringComparison.Ordinal) => name[0],
        { } name => char.ToLowerInvariant(name[0]),
    };
}
