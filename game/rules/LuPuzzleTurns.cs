using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>
/// Plays a puzzle without a screen. Every action runs the steps that the puzzle's states run, in their order, until it is the
/// player's turn again.
/// </summary>
public sealed class LuPuzzleTurns(LuGameLogic logic)
{
    private const int MostSpinsInTurn = 20;

    private int _spinsInTurn;

    /// <summary>Called with every result tree before it is disposed.</summary>
    public Action<LuMoveResults>? Shown { get; set; }

    /// <summary>Whether the level's events keep spinning the reels, so that the player's turn never comes.</summary>
    public bool IsEndless => _spinsInTurn >= MostSpinsInTurn;

    /// <summary>Plays from the loaded level to the player's first turn.</summary>
    public void Begin() => PresentGoal();

    public void Tap(ZoPointInt2d square)
    {
        Show(logic.OnUIAction(LuMoveResultsUIAction.Reason.BoardCell, square));
        if (logic.IsTappable(square))
        {
            Show(logic.FireSinglePowerup(square));
        }
        else
        {
            Show(logic.ShootGem(square));
            Show(logic.MatchGems(square));
            Show(logic.CreateBursts());
        }
        FinishMove();
    }

    /// <summary>Fires neighbouring power-ups as one. A player's tap fires only the tapped one.</summary>
    public void FireCombined(ZoPointInt2d square)
    {
        var position = new ZoPointInt3d(square.X, square.Y, 0);
        Show(logic.TryToCombinePowerups(position));
        if (logic.RunCombinedSuperwild(position) is { } superwild)
        {
            Show(superwild);
            Show(logic.FireConvertedPowerups());
        }
        else
        {
            // FirePowerup alone would not report the results to the level's goals.
            Show(logic.FireSinglePowerup(square));
        }
        FinishMove();
    }

    /// <summary>Spins the reels, for score when no spin is in stock.</summary>
    public void Spin()
    {
        if (logic.SpinsRemaining == 0)
            logic.DeductScoreForPaySpin();
        Show(logic.OnUIAction(LuMoveResultsUIAction.Reason.SpinButton, ZoPointInt2d.Zero));
        Show(logic.SpinReels());
        _spinsInTurn = 0;
        GoOn();
    }

    /// <summary>Completes a move after a change of the board: everything falls, and all consequences happen.</summary>
    public void FinishMove()
    {
        _spinsInTurn = 0;
        Drop();
        GoOn();
    }

    private void Drop()
    {
        LuMoveResults? atBottom;
        do
        {
            Show(logic.DropPieces());
            atBottom = logic.MatchAtBottom();
            Show(atBottom);
        }
        while (atBottom is not null);
    }

    private void GoOn()
    {
        while (true)
        {
            while (logic.CheckForFreeSpin())
            {
                logic.NumReelClears++;
                Show(logic.SpinReels());
            }
            bool needsPieceDrop;
            LuMoveResults? results;
            do
            {
                results = logic.CheckPostMoveActions(out needsPieceDrop);
                Show(results);
            }
            while (results is null && needsPieceDrop);
            if (!needsPieceDrop)
                break;
            Drop();
        }
        CloseMove();
    }

    /// <summary>Checks goals and applies queued patterns until it is the player's turn.</summary>
    private void CloseMove()
    {
        bool changedGoals;
        do
        {
            var check = logic.CheckGameOver();
            changedGoals = check.GetResultingActions<LuMoveResultsSetGoal>().Exists(static goal => goal.NewGoalName != "");
            Show(check);
        }
        while (ApplyWaitingPatterns() && !changedGoals);
        if (changedGoals)
        {
            PresentGoal();
        }
        else if (logic.SpinAtNextOpportunity && !logic.IsWon() && ++_spinsInTurn < MostSpinsInTurn)
        {
            Show(logic.SpinReels());
            GoOn();
        }
    }

    private void PresentGoal()
    {
        if (ApplyWaitingPatterns())
            CloseMove();
        else
            GoOn();
    }

    private bool ApplyWaitingPatterns()
    {
        var queue = logic.QueuedPatterns_WaitForAction;
        bool hasAny = queue.Count > 0;
        while (queue.Count > 0)
        {
            Show(logic.DequeueOnePattern(queue, boardPattern: true));
            Show(logic.DequeueOnePattern(queue, boardPattern: false));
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
