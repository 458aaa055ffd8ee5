using Lumbrel.Backend;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Data;

/// <summary>A whole game without a player: every action is drawn from the legal ones, or chosen by a simple rule.</summary>
public sealed class SimulatedGame
{
    private readonly Chooser _choose;

    /// <param name="choose">None: by chance.</param>
    public SimulatedGame(LuConfigLevel level, Random randomState, Chooser? choose = null)
    {
        _choose = choose ?? ((_, moves, canSpin) => randomState.Next() % (moves.Count + (canSpin ? 1 : 0)));
        Logic = new LuGameLogic().MakeCopyForAI();
        Logic.SetSeed(randomState.Next());
        Logic.LoadLevel(LuProgressSpot.SpotFromConfigLevel(level));
        ApplyWaitingPatterns();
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
            while (!Logic.IsWon() && !Logic.IsLost() && Actions < mostActions && TakeAction())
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
            Spin();
        else
            Move(moves[choice]);
        return true;
    }

    private void Spin()
    {
        if (Logic.SpinsRemaining == 0 && !Logic.SpinAtNextOpportunity)
            Logic.DeductScoreForPaySpin();
        do
            Logic.SpinReels()?.Dispose();
        while (Logic.CheckForFreeSpin());
        Settle();
        SpinForFree();
        EndTurn();
    }

    private void Move(ZoPointInt2d square)
    {
        if (Logic.GetMoveType(square) == LuGameLogic.MoveType.ShootGem)
        {
            Logic.ShootGem(square)?.Dispose();
            Logic.MatchGems(square)?.Dispose();
            Logic.CreateBursts()?.Dispose();
        }
        else
        {
            FirePowerup(square);
        }
        Drop();
        SpinForFree();
        Settle();
        EndTurn();
        SpinForFree();
    }

    private void FirePowerup(ZoPointInt2d square)
    {
        if (CombinesPowerups)
        {
            var position = new ZoPointInt3d(square.X, square.Y, 0);
            Logic.TryToCombinePowerups(position)?.Dispose();
            if (Logic.RunCombinedSuperwild(position) is { } superwild)
            {
                superwild.Dispose();
                Logic.FireConvertedPowerups()?.Dispose();
                return;
            }
        }
        // Not the bare firing, which shows the level's goals nothing.
        Logic.FireSinglePowerup(square)?.Dispose();
    }

    private void SpinForFree()
    {
        while (Logic.CheckForFreeSpin())
            Logic.SpinReels()?.Dispose();
    }

    private void Drop()
    {
        LuMoveResults? matched;
        do
        {
            Logic.DropPieces()?.Dispose();
            matched = Logic.MatchAtBottom();
            matched?.Dispose();
        }
        while (matched is not null);
    }

    private void Settle()
    {
        while (true)
        {
            Logic.CheckPostMoveActions(out bool needsPieceDrop)?.Dispose();
            if (!needsPieceDrop)
                return;
            Drop();
        }
    }

    private void EndTurn()
    {
        Logic.CheckGameOver().Dispose();
        ApplyWaitingPatterns();
    }

    /// <summary>Without what the level lays out between its goals, later ones couldn't be met.</summary>
    private void ApplyWaitingPatterns()
    {
        while (Logic.QueuedPatterns_WaitForAction.Count > 0)
        {
            Logic.DequeueOnePattern(Logic.QueuedPatterns_WaitForAction, boardPattern: true)?.Dispose();
            Logic.DequeueOnePattern(Logic.QueuedPatterns_WaitForAction, boardPattern: false)?.Dispose();
        }
    }
}
