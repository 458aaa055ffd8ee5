using Lumbrel.Backend;
using Lumbrel.Data;
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

public sealed partial class LuBoard
{
    public enum ScoreCategory { PlayGems, ExtraDeals, DealsRemaining, ReelClear, VictoryBonus, TimeBonus }

    public int Score { get; private set; }

    /// <summary>One running total per category.</summary>
    public int[] SubScores { get; } = new int[Enum.GetValues<ScoreCategory>().Length];

    /// <summary>Whether pieces and tiles score double.</summary>
    public bool VictoryMode { get; set; }

    public bool VictoryModeSeen { get; set; }

    /// <summary>Pieces scored since the last match, burst or spin began.</summary>
    public int MatchSizeForScore { get; set; }

    /// <summary>Receives the total after every count.</summary>
    public ILuPuzzleReports Reports { get; set; } = ILuPuzzleReports.Silent;

    /// <summary>The score factor of the level's set.</summary>
    public int GetComplexityMultiplier()
    {
        int index = CurrentSpot.Mode == LuProgressSpot.GameMode.MainSequence ? (int)CurrentSpot.SelectedLevelSet - 1 : 0;
        var multipliers = LuGameConfig.Instance.ScoringTable.ComplexityMultipliers;
        return index >= 0 && index < multipliers.Count ? multipliers[index] : 1;
    }

    /// <summary>The points that a piece is worth in this match.</summary>
    public int GetPoints(LuGemPiece piece) => unchecked(piece.MatchValue * GetComplexityMultiplier() << (VictoryMode ? 1 : 0));

    public void AddScore(int additionalScore, ScoreCategory category)
    {
        ZoAssert.AssertIsTrue(additionalScore >= 0, "Cannot add negative score");
        int before = Score;
        Score = unchecked(Score + additionalScore);
        SubScores[(int)category] = unchecked(SubScores[(int)category] + additionalScore);
        if (Score < before)
            ZoDebug.LogError($"Warning: Possible integer overflow when score was added. Was: {before}. Added: {additionalScore}. Now: {Score}.");
        Reports.ScoreCounted(Score);
    }

    /// <summary>Takes score away, down to 0 at most. Only the category of extra deals counts what was paid as a gain.</summary>
    public void DeductScore(int removeScore, ScoreCategory category)
    {
        ZoAssert.AssertIsTrue(removeScore >= 0, "Cannot remove negative score");
        Score = Math.Max(Score - removeScore, 0);
        SubScores[(int)category] += category == ScoreCategory.ExtraDeals ? removeScore : -removeScore;
        Reports.ScoreCounted(Score);
    }

    public void AddScoreForOnePiece(LuMoveResultsGemPieceDestroyed matchResult)
    {
        matchResult.ScoreGained = ScorePiece(matchResult.DestroyedGemPiece);
        matchResult.NewTotalScore = Score;
        MatchSizeForScore++;
    }

    /// <summary>Scores a tile that a match spread. The tile scores nothing later.</summary>
    public void AddScoreForMakingTile(LuMoveResultsGemPieceCreated createdResult)
    {
        createdResult.ScoreGained = ScorePiece(createdResult.CreatedPiece);
        createdResult.NewTotalScore = Score;
        createdResult.CreatedPiece.MatchValue = 0;
    }

    /// <summary>A burst scores nothing when it is made.</summary>
    public void AddScoreForMakingBurst(LuMoveResultsGemPieceCreated createdResult)
    {
        AddScore(0, ScoreCategory.PlayGems);
        createdResult.ScoreGained = 0;
        createdResult.NewTotalScore = Score;
    }

    /// <summary>Progress of a goal scores nothing either.</summary>
    public void AddScoreForGoalProgress(int progressAmount, LuMoveResultsGoalProgress progressResult)
    {
        AddScore(0, ScoreCategory.PlayGems);
        progressResult.ScoreGained = 0;
        progressResult.NewTotalScore = Score;
    }

    public void AddScoreForClearingReel()
    {
        int bonus = LuGameConfig.Instance.ScoringTable.BonusForReelClear;
        AddScore(bonus * GetComplexityMultiplier(), ScoreCategory.ReelClear);
    }

    private int ScorePiece(LuGemPiece piece)
    {
        int amount = GetPoints(piece);
        AddScore(amount, ScoreCategory.PlayGems);
        return amount;
    }
}
