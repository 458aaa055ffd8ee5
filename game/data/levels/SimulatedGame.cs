using Lumbrel.Backend;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Data;

/// <summary>A whole game without a player: every action is drawn from the legal ones.</summary>
public sealed class SimulatedGame
{
    private readonly LuGameLogic _logic;
    private readonly Random _randomState;

    public SimulatedGame(LuConfigLevel level, Random randomState)
    {
        _randomState = randomState;
        _logic = new LuGameLogic().MakeCopyForAI();
        _logic.SetSeed(randomState.Next());
        _logic.LoadLevel(LuProgressSpot.SpotFromConfigLevel(level));
    }

    public int Actions { get; private set; }
    public int SpinsRemaining => _logic.SpinsRemaining;

    /// <summary>Answers whether the game was won within so many actions. A rule that throws is logged and loses the game.</summary>
    public bool Play(int mostActions)
    {
        try
        {
            while (!_logic.IsWon() && !_logic.IsLost() && Actions < mostActions && TakeAction())
                Actions++;
            return _logic.IsWon();
        }
        catch (Exception exception)
        {
            ZoDebug.LogException(exception);
            return false;
        }
    }

    private bool TakeAction()
    {
        var moves = _logic.GetLegalMoves(includeBursts: true);
        int options = moves.Count + (_logic.CanSpin() ? 1 : 0);
        if (options == 0)
            return false;
        int choice = _randomState.Next() % options;
        if (choice == moves.Count)
            Spin();
        else
            Move(moves[choice]);
        return true;
    }

    private void Spin()
    {
        do
            _logic.SpinReels()?.Dispose();
        while (_logic.CheckForFreeSpin());
        Settle();
        SpinForFree();
        _logic.CheckGameOver().Dispose();
    }

    private void Move(ZoPointInt2d square)
    {
        if (_logic.GetMoveType(square) == LuGameLogic.MoveType.ShootGem)
        {
            _logic.ShootGem(square)?.Dispose();
            _logic.MatchGems(square)?.Dispose();
            _logic.CreateBursts()?.Dispose();
        }
        else
        {
            FirePowerup(square);
        }
        Drop();
        SpinForFree();
        Settle();
        _logic.CheckGameOver().Dispose();
        SpinForFree();
    }

    private void FirePowerup(ZoPointInt2d square)
    {
        var position = new ZoPointInt3d(square.X, square.Y, 0);
        _logic.TryToCombinePowerups(position)?.Dispose();
        if (_logic.RunCombinedSuperwild(position) is { } superwild)
        {
            superwild.Dispose();
            _logic.FireConvertedPowerups()?.Dispose();
        }
        else
        {
            _logic.FirePowerup([square])?.Dispose();
        }
    }

    private void SpinForFree()
    {
        while (_logic.CheckForFreeSpin())
            _logic.SpinReels()?.Dispose();
    }

    private void Drop()
    {
        LuMoveResults? matched;
        do
        {
            _logic.DropPieces()?.Dispose();
            matched = _logic.MatchAtBottom();
            matched?.Dispose();
        }
        while (matched is not null);
    }

    private void Settle()
    {
        while (true)
        {
            _logic.CheckPostMoveActions(out bool needsPieceDrop)?.Dispose();
            if (!needsPieceDrop)
                return;
            Drop();
        }
    }
}
