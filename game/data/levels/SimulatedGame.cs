using Lumbrel.Backend;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Data;

/// <summary>A whole game without a player: every action is drawn from the legal ones, or chosen by a simple rule.</summary>
public sealed class SimulatedGame
{
    private readonly Chooser _choose;
    private readonly LuPuzzleTurns _turns;

    /// <param name="choose">None: by chance.</param>
    public SimulatedGame(LuConfigLevel level, Random randomState, Chooser? choose = null)
    {
        _choose = choose ?? ((_, moves, canSpin) => randomState.Next() % (moves.Count + (canSpin ? 1 : 0)));
        Logic = new LuGameLogic().MakeCopyForAI();
        Logic.SetSeed(randomState.Next());
        Logic.LoadLevel(LuProgressSpot.SpotFromConfigLevel(level));
        _turns = new LuPuzzleTurns(Logic);
        _turns.Begin();
    }

    /// <summary>Answers the index of a move, their number for a spin, or less than 0 to give up.</summary>
    public delegate int Chooser(LuGameLogic logic, List<ZoPointInt2d> moves, bool canSpin);

    public LuGameLogic Logic { get; }
    public int Actions { get; private set; }
    public int SpinsRemaining => Logic.SpinsRemaining;

    /// <summary>Neighbouring power-ups go off as one. A player's tap fires only the one it hits.</summary>
    public bool CombinesPowerups { get; init; } = true;

    /// <summary>Answers whether the game was won within so many actions. A rule that throws is logged and loses the game.</summary>
    public bool Play(int mostActions)
    {
        try
        {
            while (!Logic.IsWon() && !Logic.IsLost() && !_turns.IsEndless && Actions < mostActions && TakeAction())
                Actions++;
            return Logic.IsWon();
        }
        catch (Exception exception)
        {
            ZoDebug.LogException(exception);
            return false;
        }
    }

    private bool TakeAction()
    {
        var moves = Logic.GetLegalMoves(includeBursts: true);
        bool canSpin = Logic.CanSpin();
        if (moves.Count == 0 && !canSpin)
            return false;
        int choice = _choose(Logic, moves, canSpin);
        if (choice < 0)
            return false;
        if (choice == moves.Count)
            _turns.Spin();
        else if (CombinesPowerups && Logic.IsTappable(moves[choice]))
            _turns.FireCombined(moves[choice]);
        else
            _turns.Tap(moves[choice]);
        return true;
    }
}
