namespace Lumbrel.Rules;

/// <summary>The reels: spins, their quality and their price.</summary>
public sealed partial class LuGameLogic
{
    public LuMoveResults SpinReels() => throw new NotImplementedException();

    /// <summary>The player may spin only when no shot is legal.</summary>
    public bool CanSpin() => throw new NotImplementedException();

    public bool CheckForReelClear() => throw new NotImplementedException();

    /// <summary>Whether the reels were shot empty, which makes the next spin free.</summary>
    public bool CheckForFreeSpin() => throw new NotImplementedException();

    public int GetPayForSpinScore() => throw new NotImplementedException();

    public bool CanAffordToPayForSpin() => Board.Score >= GetPayForSpinScore();

    public void DeductScoreForPaySpin() => Board.DeductScore(GetPayForSpinScore(), LuBoard.ScoreCategory.PlayGems);
}
