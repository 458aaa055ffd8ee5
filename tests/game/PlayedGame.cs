using System.Text;
using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Tests;

/// <summary>A level played without a screen: every action runs the steps that the puzzle's states run, in their order.</summary>
internal sealed class PlayedGame
{
    private const int MostSpinsInMove = 20;

    private readonly ZoRandomGenerator _choices;
    private int _spinsInMove;

    public PlayedGame(LuConfigLevel level, int seed, LuPuzzleFacts? facts = null)
    {
        _choices = new ZoRandomGenerator(seed);
        Logic = new LuGameLogic(facts) { ReallyPlaying = true };
        Logic.SetSeed(seed);
        Logic.LoadLevel(LuProgressSpot.SpotFromConfigLevel(level));
        PresentGoal();
    }

    public LuGameLogic Logic { get; }

    /// <summary>Where the last action was; none for a spin.</summary>
    public ZoPointInt2d? LastSquare { get; private set; }

    /// <summary>Hears of every result tree before it goes.</summary>
    public Action<LuMoveResults>? Shown { get; init; }

    /// <summary>A level of the package.</summary>
    public static LuConfigLevel Load(string name)
    {
        var level = new LuConfigLevel(name, "Config/Puzzles");
        level.LoadCombined(ZoValidationMode.ThrowErrors, verbose: false);
        return level;
    }

    /// <summary>
    /// Chooses one of the legal moves, or spins when there is none, and answers what it did; none when the game is over, or when the
    /// level's events spin on and on.
    /// </summary>
    public string? PlayOneAction(int mostBoughtSpins = 10)
    {
        string? action = Logic.IsWon() ? null : ChooseAction(mostBoughtSpins);
        bool hasEnded = _spinsInMove < MostSpinsInMove;
        _spinsInMove = 0;
        return hasEnded ? action : null;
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
            Tap(square);
            return action;
        }
        if (Logic.SpinsRemaining == 0 && Logic.SpinsBought >= mostBoughtSpins)
            return null;
        Spin();
        return "spin";
    }

    /// <summary>Runs some of the start boosts.</summary>
    public void ApplyBoosts()
    {
        foreach (var boost in (ReadOnlySpan<Func<LuMoveResults>>)[Logic.RunStartBomb, Logic.RunStartRockets, Logic.RunStartBurst, Logic.RunStartSuperwild])
        {
            if (_choices.Range(0, 4) == 0)
                Show(boost());
        }
    }

    /// <summary>Now and then uses the hammer, the shifter, or combines what stands beside a tappable piece.</summary>
    public void TryTrick()
    {
        var square = new ZoPointInt2d(_choices.Range(0, 7), _choices.Range(0, 8));
        switch (_choices.Range(0, 10))
        {
            case 0 when Logic.IsHammerable(square):
                Show(Logic.UseHammer(square));
                Drop();
                Settle();
                break;
            case 1 when Logic.Reels.GetGemAt(square.X, 0, 0) is not null:
                Show(Logic.UseShifter(square, new ZoPointInt2d(_choices.Range(0, 7), 0)));
                break;
            case 2 when Logic.TryToCombinePowerups(new ZoPointInt3d(square.X, square.Y, 0)) is { } combined:
                Show(combined);
                if (Logic.RunCombinedSuperwild(new ZoPointInt3d(square.X, square.Y, 0)) is { } converted)
                {
                    Show(converted);
                    Show(Logic.FireConvertedPowerups());
                }
                else
                {
                    Show(Logic.FirePowerup([square]));
                }
                Drop();
                Settle();
                break;
        }
    }

    public void Tap(ZoPointInt2d square)
    {
        Show(Logic.OnUIAction(LuMoveResultsUIAction.Reason.BoardCell, square));
        if (Logic.IsTappable(square))
        {
            Show(Logic.FireSinglePowerup(square));
        }
        else
        {
            Show(Logic.ShootGem(square));
            Show(Logic.MatchGems(square));
            Show(Logic.CreateBursts());
        }
        Drop();
        Settle();
    }

    public void Spin()
    {
        Show(Logic.OnUIAction(LuMoveResultsUIAction.Reason.SpinButton, ZoPointInt2d.Zero));
        Show(Logic.SpinReels());
        Settle();
    }

    public string Describe() => Describe(Logic);

    /// <summary>The board, the reels and the numbers, and a checksum of all that the picture leaves out.</summary>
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

    /// <summary>From the fall on: what a move sets off until the player may act again.</summary>
    private void Settle()
    {
        while (true)
        {
            while (Logic.CheckForFreeSpin())
            {
                Logic.NumReelClears++;
                Show(Logic.SpinReels());
            }
            bool needsPieceDrop;
            LuMoveResults? results;
            do
            {
                results = Logic.CheckPostMoveActions(out needsPieceDrop);
                Show(results);
            }
            while (results is null && needsPieceDrop);
            if (!needsPieceDrop)
                break;
            Drop();
        }
        CloseMove();
    }

    /// <summary>Goals and patterns follow each other until nothing is left but the player's turn.</summary>
    private void CloseMove()
    {
        bool changedGoals;
        do
        {
            var check = Logic.CheckGameOver();
            changedGoals = check.GetFlattenedResultTree().Exists(static result => result is LuMoveResultsSetGoal { NewGoalName: not "" });
            Show(check);
        }
        while (ApplyWaitingPatterns() && !changedGoals);
        if (changedGoals)
        {
            PresentGoal();
        }
        else if (Logic.SpinAtNextOpportunity && !Logic.IsWon() && ++_spinsInMove < MostSpinsInMove)
        {
            Show(Logic.SpinReels());
            Settle();
        }
    }

    private void PresentGoal()
    {
        if (ApplyWaitingPatterns())
            CloseMove();
        else
            Settle();
    }

    private void Drop()
    {
        LuMoveResults? atBottom;
        do
        {
            Show(Logic.DropPieces());
            atBottom = Logic.MatchAtBottom();
            Show(atBottom);
        }
        while (atBottom is not null);
    }

    private bool ApplyWaitingPatterns()
    {
        bool hasAny = Logic.QueuedPatterns_WaitForAction.Count > 0;
        while (Logic.QueuedPatterns_WaitForAction.Count > 0)
        {
            Show(Logic.DequeueOnePattern(Logic.QueuedPatterns_WaitForAction, boardPattern: true));
            Show(Logic.DequeueOnePattern(Logic.QueuedPatterns_WaitForAction, boardPattern: false));
        }
        return hasAny;
    }

    private void Show(LuMoveResults? results)
    {
        if (results is null)
            return;
        Shown?.Invoke(results);
        results.Dispose();
    }
}
