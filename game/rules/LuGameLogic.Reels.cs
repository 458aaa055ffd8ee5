/*
 * Refills the row of reels that the player shoots from, and keeps the stock and the price of
 * spins. SpinReels takes away what may go, draws gems until they meet one of the _spinRules,
 * counts the spin and lets a level's pattern replace the result; the changes are gathered as
 * records under one root, which the level's events then process. HasShotInColumn serves both the
 * quality of a draw and CanSpin. SpinAtNextOpportunity links CheckForFreeSpin, which sets it, with
 * CountSpin, which uses it up.
 */
using Lumbrel.Data;
using Zorlane.Engine.Core;
using CreatedReason = Lumbrel.Rules.LuMoveResultsGemPieceCreated.Reason;
using DestroyedReason = Lumbrel.Rules.LuMoveResultsGemPieceDestroyed.Reason;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Rules;

/// <summary>The reels: spins, their quality and their price.</summary>
public sealed partial class LuGameLogic
{
    private const int WarningsForReport = 2;

    /// <summary>Demands on a spin. Each rule is tried several times before the next, weaker one.</summary>
    private static readonly SpinQualities[] _spinRules =
    [
        new(NumberOfAttempts: 5, MaximumColorSamples: 2, MinimumGoodMoves: 2, MinimumNumberOfReels: 5, WarnIfThisRuleReached: false),
        new(NumberOfAttempts: 10, MaximumColorSamples: 3, MinimumGoodMoves: 2, MinimumNumberOfReels: 3, WarnIfThisRuleReached: false),
        new(NumberOfAttempts: 10, MaximumColorSamples: 7, MinimumGoodMoves: 2, MinimumNumberOfReels: 0, WarnIfThisRuleReached: false),
        new(NumberOfAttempts: 100, MaximumColorSamples: 7, MinimumGoodMoves: 1, MinimumNumberOfReels: 0, WarnIfThisRuleReached: true),
    ];

    /// <summary>
    /// MaximumColorSamples applies to each of these six colors separately, not to their sum.
    /// </summary>
    private static readonly LuGemFilter[] _reelColorFilters = Array.ConvertAll(
        [Tag.Blue, Tag.Green, Tag.Purple, Tag.Red, Tag.Yellow, Tag.Orange], LuGemFilter.RequireTag);

    private int _spinWarningsThisAttempt;
    private int _wildsSpun;
    /// <summary>
    /// Reads as already fired until the first spin; SpinReels sets it to false.
    /// </summary>
    private bool _hasFiredLaserForThisSpin = true;

    /// <summary>Whether the last spin brought nothing that can be shot. Empty reels then earn no free spin.</summary>
    private bool _hasSpunNothing;

    /// <summary>
    /// CountSpin uses this stock up before it counts a spin as bought, and doesn't take it below
    /// zero.
    /// </summary>
    public int SpinsRemaining { get; private set; }

    /// <summary>Spins made when none was in stock. Each makes the next one more expensive.</summary>
    public int SpinsBought { get; private set; }

    /// <summary>Number of spins that weren't free.</summary>
    public int SpinsMade { get; private set; }

    public int NumReelClears { get; set; }
    public bool HasPerformedOneSpin { get; private set; }

    /// <summary>Whether the next spin is free and starts by itself.</summary>
    public bool SpinAtNextOpportunity { get; set; }

    /// <summary>Whether the reels give more wilds than usual.</summary>
    public bool DynamicUserReliefOn { get; private set; }

    /// <summary>Removes the gems that a spin may replace and fills all empty reels.</summary>
    public LuMoveResults SpinReels()
    {
        LevelDefinition.ProcessTurnStart();
        Board.MatchSizeForScore = 0;
        AllowPatternsAgain();
        LuMoveResults root = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.Spin);
        // Has to come before the draw, which fills only reels that are empty.
        SpinAway(root);
        DrawReelGems(root);
        // Must precede CheckForReelClear below, which answers false until HasPerformedOneSpin is
        // set. Otherwise a first spin that brought nothing would not be noticed.
        CountSpin();
        _hasFiredLaserForThisSpin = false;
        // Comes after the draw, so the pattern of the level isn't held to the spin rules and has
        // the last word on what lies on the reels.
        OverrideReels(root);
        // Nothing has been shot yet, so reels that count as clear now were never filled with
        // anything to shoot. CheckForFreeSpin would otherwise reward them, and such spins could
        // follow each other without end.
        _hasSpunNothing = CheckForReelClear();
        InvalidatePotentialMatchCache();
        UpdateHintTarget();
        LevelDefinition.ProcessMoveResults(root, this);
        // Counts records of pieces, not gems. The override has already exchanged its records, so a
        // drawn wild that was replaced isn't counted.
        foreach (var created in root.GetResultingActions<LuMoveResultsGemPieceCreated>())
        {
            if (created.CreatedPiece.HasTag(Tag.Wild))
                _wildsSpun++;
        }
        if (_spinWarningsThisAttempt >= WarningsForReport)
            Reports.BadSpinLimitReached(this);
        return root;
    }

    /// <summary>The player may spin only when no shot is legal.</summary>
    public bool CanSpin()
    {
        // Only the shots matter here. Whether a spin is in stock or can be paid for is a separate
        // question, see CanAffordToPayForSpin.
        for (int x = 0; x < Board.Dimensions.X; x++)
        {
            if (HasShotInColumn(x))
                return false;
        }
        return true;
    }

    /// <summary>Whether the player has shot all that the reels had to offer.</summary>
    public bool CheckForReelClear()
    {
        // Before the first spin the reels may simply be empty, which must not pass for a clear.
        if (!HasPerformedOneSpin)
            return false;
        for (int x = 0; x < Reels.Dimensions.X; x++)
        {
            // A reel may still hold a gem: what counts is that it offers nothing to shoot.
            if (GetShootableGem(x) is not null)
                return false;
        }
        return true;
    }

    /// <summary>Cleared reels earn a free spin, unless the level is won anyway or the last spin had nothing to clear.</summary>
    public bool CheckForFreeSpin()
    {
        if (IsAboutToWin() || IsWon() || _hasSpunNothing || !CheckForReelClear())
            return false;
        // Asking has an effect: it grants the spin. Since this is a flag and not a count, asking
        // again before the spin doesn't grant a second one.
        SpinAtNextOpportunity = true;
        return true;
    }

    /// <summary>The price of the next spin when none is in stock.</summary>
    public int GetPayForSpinScore()
    {
        var scoring = LuGameConfig.Instance.ScoringTable;
        int cost = GetMatchParameter("SpinCost", scoring.PayForSpinCost);
        int increase = GetMatchParameter("SpinCostIncrease", scoring.PayForSpinCostIncrease);
        // With a cost of 500, an increase of 100, 3 spins bought and a multiplier of 2, the price
        // is (500 + 100 * 3) * 2 = 1600.
        return (cost + increase * SpinsBought) * Board.GetComplexityMultiplier();
    }

    /// <summary>The points for reaching the level's last goal.</summary>
    public int GetVictoryBonus() => GetMatchParameter("WinBonus", LuGameConfig.Instance.ScoringTable.VictoryBonus) * Board.GetComplexityMultiplier();

    public bool CanAffordToPayForSpin() => Board.Score >= GetPayForSpinScore();

    /// <summary>
    /// Call this before SpinReels. A spin bought there raises SpinsBought, and the price taken
    /// afterwards would be that of the following spin. It doesn't ask CanAffordToPayForSpin itself.
    /// </summary>
    public void DeductScoreForPaySpin() => Board.DeductScore(GetPayForSpinScore(), LuBoard.ScoreCategory.PlayGems);

    private void SpinAway(LuMoveResults root)
    {
        for (int x = 0; x < Reels.Dimensions.X; x++)
        {
            // A gem that refuses to go stays where it is, so its reel isn't empty and gets no new
            // gem.
            if (Reels.GetGemAt(x, 0, 0) is not { } gem || !gem.OnCanSpinAway())
                continue;
            var position = new ZoPointInt3d(x, 0, 0);
            foreach (var piece in gem.Pieces)
                root.AddResultingAction(LuMoveResultsGemPieceDestroyed.GetFromPool(0f, DestroyedReason.SpunAway, position, piece, gem, null));
            Reels.RemoveGemAt(position);
        }
    }

    /// <summary>Draws gems until one of the rules is satisfied. The last rule accepts its last draw in any case.</summary>
    private void DrawReelGems(LuMoveResults root)
    {
        // Noted once, before any draw. The same positions are emptied again after a rejected draw,
        // which leaves gems that stayed on the reels untouched.
        var emptyReels = new List<ZoPointInt3d>();
        for (int x = 0; x < Reels.Dimensions.X; x++)
        {
            if (Reels.GetGemAt(x, 0, 0) is null)
                emptyReels.Add(new ZoPointInt3d(x, 0, 0));
        }
        if (emptyReels.Count == 0)
            return;
        for (int ruleIndex = 0; ruleIndex < _spinRules.Length; ruleIndex++)
        {
            var rule = _spinRules[ruleIndex];
            bool isLast = ruleIndex == _spinRules.Length - 1;
            // With few empty reels the strict rules are passed over: 4 empty reels start at the
            // second rule, 2 at the third.
            if (emptyReels.Count < rule.MinimumNumberOfReels)
            {
                if (rule.WarnIfThisRuleReached)
                    _spinWarningsThisAttempt++;
                continue;
            }
            // The bound is inclusive, so a NumberOfAttempts of 5 allows six draws. The acceptance
            // of the last draw below tests for the same bound; if the two differed, the reels
            // could stay empty.
            for (int attempt = 0; attempt <= rule.NumberOfAttempts; attempt++)
            {
                using LuMoveResults draw = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.Spin);
                InvalidatePotentialMatchCache();
                AttemptToPlaceReelGems(draw);
                // The gems on the reels have just changed, and the check that follows must judge
                // the new ones, not matches remembered from before.
                InvalidatePotentialMatchCache();
                if (CheckSpinQualities(rule) || isLast && attempt == rule.NumberOfAttempts)
                {
                    // Moves the records out before the draw is disposed at the end of its scope.
                    // Rejected draws keep theirs and so leave no trace in the root.
                    root.TakeResultingActionsFrom(draw);
                    return;
                }
                emptyReels.ForEach(Reels.RemoveGemAt);
            }
            if (rule.WarnIfThisRuleReached && emptyReels.Count >= 3)
                _spinWarningsThisAttempt++;
        }
    }

    /// <summary>Draws a gem for every empty reel.</summary>
    private void AttemptToPlaceReelGems(LuMoveResults resultingActionDestination)
    {
        var defaultMix = GetFirstReelMix();
        var form = new LuGemOrderForm();
        for (int x = 0; x < Reels.Dimensions.X; x++)
        {
            if (Reels.GetGemAt(x, 0, 0) is not null)
                continue;
            // Positions, Origins, Gems and EmissionResults of the form go by the same index; the
            // generator fills the last two.
            form.Positions.Add(new ZoPointInt3d(x, 0, 0));
            form.Origins.Add(LuBoard.NoSquare);
        }
        float wildBias = DynamicUserReliefOn ? LuGameConfig.Instance.UserRelief_WildMultiplier : 1f;
        GemGenerator.FillGemOrder(form, LevelDefinition.ReelMixes, isBoard: false, wildBias);
        for (int i = 0; i < form.Positions.Count; i++)
        {
            // Without a gem the reel stays empty and nothing is recorded.
            if (form.Gems[i] is not { } gem)
                continue;
            var position = form.Positions[i];
            var emission = form.EmissionResults[i];
            for (int index = 0; index < gem.GetPieceCount(); index++)
            {
                var created = LuMoveResultsGemPieceCreated.GetFromPool(
                    0f, CreatedReason.MadeBySpinning, position, gem.GetPieceAt(index), gem, index, null);
                created.SourceMix = defaultMix;
                // What the emission brought along is handed over once, to the record of the first
                // piece, which also names the mix that was really used. Further pieces keep the
                // first reel mix.
                if (index == 0 && emission is LuMoveResultsGemGroupEmitted emitted)
                {
                    created.TakeResultingActionsFrom(emitted);
                    created.SourceMix = LevelDefinition.GetNamedMix(emitted.MixName);
                }
                resultingActionDestination.AddResultingAction(created);
            }
            emission?.Dispose();
            // The gem is put on its reel before it is told that it spawned, so it finds itself in
            // place when it reacts. Records from that reaction follow those of its pieces.
            Reels.InsertGemAt(gem, position);
            gem.OnSpawned(null, Reels, position, resultingActionDestination, this, 0);
        }
    }

    /// <summary>
    /// Judges the gems now on the reels: first that no color is too frequent, then that enough
    /// board columns offer a shot. The third rule, for example, rejects a color with 8 groups and
    /// needs shots in 2 columns.
    /// </summary>
    private bool CheckSpinQualities(SpinQualities qualitiesToCheck)
    {
        foreach (var color in _reelColorFilters)
        {
            if (Reels.CountGemGroups(color, onlyGemLevel: false) > qualitiesToCheck.MaximumColorSamples)
                return false;
        }
        int goodColumns = 0;
        for (int x = 0; x < Board.Dimensions.X && goodColumns < qualitiesToCheck.MinimumGoodMoves; x++)
        {
            // A column counts once, however many of its squares can be shot at. Counting ends as
            // soon as the minimum is reached.
            if (HasShotInColumn(x))
                goodColumns++;
        }
        return goodColumns >= qualitiesToCheck.MinimumGoodMoves;
    }

    /// <summary>
    /// Takes a column of the board, not a reel. The answer depends on the gems on the reels as
    /// well, so it changes with each draw.
    /// </summary>
    private bool HasShotInColumn(int x)
    {
        for (int y = 0; y < Board.Dimensions.Y; y++)
        {
            if (GetMoveType(new ZoPointInt2d(x, y)) == MoveType.ShootGem)
                return true;
        }
        return false;
    }

    /// <summary>
    /// A free spin only uses up its flag; stock, price and SpinsMade stay as they are. With 1 spin
    /// in stock, three other spins leave SpinsRemaining at 0, SpinsBought at 2 and SpinsMade at 3.
    /// </summary>
    private void CountSpin()
    {
        HasPerformedOneSpin = true;
        if (SpinAtNextOpportunity)
        {
            SpinAtNextOpportunity = false;
            return;
        }
        if (SpinsRemaining >= 1)
            SpinsRemaining--;
        else
            SpinsBought++;
        SpinsMade++;
    }

    /// <summary>
    /// Serves as the source of gems whose own mix isn't known. A level is expected to have at least
    /// one reel mix; without one the result is null.
    /// </summary>
    private LuGemMix? GetFirstReelMix()
    {
        var mix = LevelDefinition.ReelMixes.Count > 0 ? LevelDefinition.GetNamedMix(LevelDefinition.ReelMixes[0]) : null;
        ZoAssert.AssertIsNotNull(mix);
        return mix;
    }

    /// <summary>Lays the pattern of a level event over the reels and reports it as if it had been spun.</summary>
    private void OverrideReels(LuMoveResults root)
    {
        if (ReelOverridePattern is not { } configured)
            return;
        // Cleared at once, so the pattern holds for one spin only.
        ReelOverridePattern = null;
        // These records only tell what the pattern did. They are translated into spin records reel
        // by reel and then disposed.
        using var results = LuPattern.MakeFromConfig("Temp Reel Override Pattern", configured)
            .Apply(Reels, ZoPointInt2d.Zero, ZoPointInt2d.Zero, 0f, false, false, this);
        for (int x = 0; x < Reels.Dimensions.X; x++)
        {
            var destroyed = results.GetResultingActions<LuMoveResultsGemPieceDestroyed>().FindAll(record => record.FinalPosition.X == x);
            var created = results.GetResultingActions<LuMoveResultsGemPieceCreated>().FindAll(record => record.InitialPosition.X == x);
            // A reel that the pattern didn't touch keeps the records of its draw.
            if (destroyed.Count > 0 || created.Count > 0)
                OverrideReel(root, x, destroyed, created);
        }
    }

    /// <summary>
    /// Rewrites the records of one reel so that they show a single spin straight to the gem of the
    /// pattern, without the drawn gem in between.
    /// </summary>
    private void OverrideReel(
        LuMoveResults root, int x, List<LuMoveResultsGemPieceDestroyed> destroyed, List<LuMoveResultsGemPieceCreated> created)
    {
        var sourceMix = GetFirstReelMix();
        var whatFollowed = new List<LuMoveResults>();
        bool wasSpun = false;
        foreach (var spun in root.GetResultingActions<LuMoveResultsGemPieceCreated>())
        {
            if (spun.InitialPosition.X != x)
                continue;
            wasSpun = true;
            sourceMix = spun.SourceMix;
            // The record of the drawn piece leaves the root, but the records below it are kept in
            // whatFollowed to be attached elsewhere.
            RemoveWithoutChildren(root, spun, whatFollowed);
        }
        // Without a draw in this spin, the gem that the pattern destroyed was there before, so its
        // leaving has to be reported. A gem drawn just now was never announced and needs no such
        // record.
        if (!wasSpun)
        {
            foreach (var record in destroyed)
            {
                root.AddResultingAction(LuMoveResultsGemPieceDestroyed.GetFromPool(
                    0f, DestroyedReason.SpunAway, record.FinalPosition, record.DestroyedGemPiece, record.DestroyedGemGroup, null));
            }
        }
        foreach (var record in created)
        {
            var spun = LuMoveResultsGemPieceCreated.GetFromPool(
                0f, CreatedReason.MadeBySpinning, new ZoPointInt3d(x, 0, 0), record.CreatedPiece, record.OwnerGroup, record.IndexInGroup, null);
            spun.SourceMix = sourceMix;
            spun.MakerPosition = record.MakerPosition;
            whatFollowed.ForEach(spun.AddResultingAction);
            // The first new record takes over all that followed. Clearing the list keeps a second
            // piece from getting the same records again.
            whatFollowed.Clear();
            root.AddResultingAction(spun);
        }
        // Only has something to do when the pattern created nothing on this reel, so no record
        // took these over.
        whatFollowed.ForEach(static rest => rest.Dispose());
    }
}
