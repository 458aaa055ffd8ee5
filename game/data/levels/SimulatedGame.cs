using Lumbrel.Backend;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Data;

/// <summary>Plays a whole game without a player. Every action is a random legal one or chosen by a simple rule.</summary>
public sealed class SimulatedGame
{
    private readonly Chooser _choose;
    private readonly LuPuzzleTurns _turns;

    /// <param name="choose">Null for random choices.</param>
    public SimulatedGame(LuConfigLevel level, Random randomState, Chooser? choose = null)
    {
        _choose = choose ?? ((_, moves, canSpin) => randomState.Next() % (moves.Count + (canSpin ? 1 : 0)));
        Logic = new LuGameLogic().MakeCopyForAI(); // a copy spends no time on analytics
        Logic.SetSeed(randomState.Next());
        Logic.LoadLevel(LuProgressSpot.SpotFromConfigLevel(level));
        _turns = new LuPuzzleTurns(Logic);
        _turns.Begin();
    }

    /// <summary>Returns the index of a move, the number of moves for a spin, or less than 0 to give up.</summary>
    public delegate int Chooser(LuGameLogic logic, List<ZoPointInt2d> moves, bool canSpin);

    public LuGameLogic Logic { get; }
    public int Actions { get; private set; }
    public int SpinsRemaining => Logic.SpinsRemaining;

    /// <summary>Whether adjacent power-ups are fired as one. A player's tap only fires a single one.</summary>
    public bool CombinesPowerups { get; init; } = true;

    /// <summary>
    /// Returns whether the game was won within this number of actions. If a rule throws, the error is logged and the game is
    /// lost.
    /// </summary>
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
