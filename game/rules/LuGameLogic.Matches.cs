/*
 * Plays a shot in steps that must run in order: ShootGem moves the reel's gem onto the board,
 * MatchGems damages what it matches, and CreateBursts places the burst, if one was earned. Between
 * the last two, the burst waits in fields together with its location and the pieces that earned
 * it. Its size class comes from the destroyed pieces found in the match's results; that count
 * selects a row of weights, and a random draw selects the kind within the row. Rockets and
 * superwilds are then fitted to the board by a trial drop in a copy of the game.
 */
using Lumbrel.Data;
using Zorlane.Engine.Core;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;

namespace Lumbrel.Rules;

/// <summary>A shot, its match and the burst that the match earns.</summary>
public sealed partial class LuGameLogic
{
    // Rows in ascending order; the first row that is big enough for a match counts. Columns: largest number of gems, weight of
    // dynamite, rocket, superwild.
    private static readonly PowerupQualities[] _smartBurstRulesNoArea = [new(8, 0f, 3f, 0f), new(10, 0f, 2f, 1f), new(int.MaxValue, 0f, 1f, 2f)];
    /// <summary>
    /// With 9 pieces the second row counts and the draw runs from 0 to 3: below 1 gives dynamite,
    /// below 2 a rocket, the rest a superwild.
    /// </summary>
    private static readonly PowerupQualities[] _smartBurstRulesWithArea = [new(8, 1f, 2f, 0f), new(10, 1f, 1f, 1f), new(int.MaxValue, 0.5f, 0.5f, 2f)];
    /// <summary>
    /// Only one weight per row is above zero, so the count alone decides: up to 7 dynamite, 8 to 10
    /// a rocket, from 11 a superwild.
    /// </summary>
    private static readonly PowerupQualities[] _smartBurstRulesDeterministic = [new(7, 1f, 0f, 0f), new(10, 0f, 1f, 0f), new(int.MaxValue, 0f, 0f, 2f)];
    private static readonly PowerupQualities[] _smartBurstRulesDeterministicNoArea = [new(8, 0f, 1f, 0f), new(10, 0f, 1f, 0f), new(int.MaxValue, 0f, 0f, 2f)];

    private readonly List<int> _matchSizes = [];

    /// <summary>
    /// Set by QueueCreatedBurst and cleared by CreateBursts; null means that no burst is waiting.
    /// </summary>
    private LuGemGroup? _queuedCreatedPowerup;
    private ZoPointInt3d _queuedCreatedPowerupLocation;
    private List<LuGemPiece> _queuedCreatedPowerupContributors = [];

    /// <summary>Shoots the gem of the column's reel. An illegal tap changes nothing and returns the reason.</summary>
    public LuMoveResults ShootGem(ZoPointInt2d position)
    {
        // GetIllegalPlayReason tests the same conditions as GetMoveType and returns null only for
        // a legal shot, so the two must be changed together.
        if (GetMoveType(position) != MoveType.ShootGem)
            return GetIllegalPlayReason(position)!;

        var reel = new ZoPointInt3d(position.X, 0, 0);
        var target = new ZoPointInt3d(position.X, position.Y, 0);
        var gem = Reels.GetGemAt(reel)!;
        var moved = LuMoveResultsGemGroupMoved.GetFromPool(0f, LuMoveResultsGemGroupMoved.Reason.ShotByPlayer, reel, target, gem, ShootSpeed);
        if (Board.GetGemAt(target) is { } covered)
            moved.AddIfAny(covered.OnCovered(gem, target, Board));
        else
            Board.InsertGemAt(gem, target);
        Reels.RemoveGemAt(reel);
        _hasSpunNothing = false;
        BeginPostMove();
        ShowChangeToEvents(moved);
        return moved;
    }

    /// <summary>Damages what the shot gem matches and queues the burst that the match earns.</summary>
    public LuMoveResults MatchGems(ZoPointInt2d position)
    {
        // The cached match was found with the reel's gem swapped in; after the shot the square's
        // own gem has to be searched anew.
        InvalidatePotentialMatchCache();
        // The cache holds its own copy of the match. With bypassCache the list would be a shared
        // work list, which the next search clears.
        var match = GeneratePotentialMatch(position, null, bypassCache: false);
        _matchSizes.Add(GetMatchSize(match));

        var results = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.Matching);
        foreach (var point in match)
        {
            var square = new ZoPointInt3d(point.Position.X, point.Position.Y, 0);
            if (point.GemGroup?.OnDamaged(square, Board, ref RandomState) is not { } damage)
                continue;
            damage.DeltaTime += point.CoreMatch ? CoreMatchDelay : NonCoreMatchDelay;
            results.AddResultingAction(damage);
        }
        // Must follow the damage, because only core squares whose play layer is empty by now can
        // spread.
        results.AddIfAny(SpreadFromMatch(match));

        LevelDefinition.ProcessTurnStart();
        ShowChangeToEvents(results);
        Board.MatchSizeForScore = 0;
        QueueCreatedBurst(results, position);
        return results;
    }

    /// <summary>Places the burst that the last match earned. The returned entry is empty when it earned none.</summary>
    public LuMoveResults CreateBursts()
    {
        var results = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.CreatingBurst);
        if (_queuedCreatedPowerup is not { } burst)
            return results;

        var location = _queuedCreatedPowerupLocation;
        // The gem still on the square reacts before the burst takes its place, and its results are
        // attached below the entry for the new burst.
        var replaced = Board.GetGemAt(location)?.OnFullyMatched(location, Board, ref RandomState);
        Board.InsertGemAt(burst, location);
        var created = LuMoveResultsGemPieceCreated.GetFromPool(
            0f, LuMoveResultsGemPieceCreated.Reason.CreatingBurst, location, burst.GetPieceAt(0), burst, 0, _queuedCreatedPowerupContributors);
        Board.AddScoreForMakingBurst(created);
        results.AddResultingAction(created);
        created.AddIfAny(replaced);
        burst.OnSpawned(null, Board, location, results, this, 0);
        // Without this, the next call would place the same burst again.
        _queuedCreatedPowerup = null;
        ShowChangeToEvents(results);
        return results;
    }

    /// <summary>
    /// Lets pieces below the match, such as tiles, spread into it. The first square that does so spreads for the whole match.
    /// </summary>
    private LuMoveResults? SpreadFromMatch(List<MatchPoint> match)
    {
        foreach (var point in match)
        {
            if (!point.CoreMatch || Board.GetGemAt(point.Position.X, point.Position.Y, 0) is not null)
                continue;
            foreach (var (z, gem) in Board.GetGemsInSquare(point.Position.X, point.Position.Y))
            {
                if (gem.OnSpreadFromMatch(new ZoPointInt3d(point.Position.X, point.Position.Y, z), Board, match) is { } spread)
                    return spread;
            }
        }
        return null;
    }

    /// <summary>Decides whether a match earned a burst, and which.</summary>
    private bool QueueCreatedBurst(LuMoveResults matchResults, ZoPointInt2d matchOrigin)
    {
        // Location and contributors are overwritten even if this match earns nothing, so
        // CreateBursts has to run before the next match.
        _queuedCreatedPowerupLocation = new ZoPointInt3d(matchOrigin.X, matchOrigin.Y, 0);
        // A new list instead of a cleared one, since CreateBursts has handed the previous list to
        // its results.
        _queuedCreatedPowerupContributors = [];
        var piecesThatHelped = new List<LuMoveResultsGemPieceDestroyed>();
        MeasureMatchResults(matchResults, piecesThatHelped);
        // Counts destroyed pieces, not the squares of the match, so it can differ from the size
        // that made the shot legal.
        if (piecesThatHelped.Count < MinPowerupSize || DisableBurstCreation)
            return false;

        foreach (var helper in piecesThatHelped)
            helper.MakesBurst = true;
        // The last row reaches int.MaxValue, so a row is always found.
        var weights = Array.Find(GetBurstRules(), row => row.MaxNumberOfGems >= piecesThatHelped.Count)!;
        // Drawn even if a level event has set the burst, so the random state advances equally in
        // both cases.
        float draw = RandomState.Range(0f, weights.RocketWeight + weights.DynamiteWeight + weights.SuperwildWeight);
        _queuedCreatedPowerup = new LuGemGroup();
        _queuedCreatedPowerup.AddPiece(TakeOverriddenBurst() ?? ChooseBurst(weights, draw));
        return true;
    }

    /// <summary>
    /// Walks the whole tree of results, so pieces destroyed further down, as a consequence of other
    /// damage, count as well.
    /// </summary>
    private void MeasureMatchResults(LuMoveResults resultsToMeasure, List<LuMoveResultsGemPieceDestroyed> piecesThatHelped)
    {
        if (resultsToMeasure is LuMoveResultsGemPieceDestroyed { DestroyedGemPiece: var piece } destroyed
            && piece.BurstSizeBehavior?.OnMatchSize(destroyed.DestroyedGemGroup, piece) == true)
        {
            piecesThatHelped.Add(destroyed);
            _queuedCreatedPowerupContributors.Add(piece);
        }
        for (int i = 0; i < resultsToMeasure.GetNumberOfResultingActions(); i++)
            MeasureMatchResults(resultsToMeasure.ResultingAction(i), piecesThatHelped);
    }

    /// <summary>
    /// When the look-ahead may itself choose dynamite, the tables without dynamite weight apply.
    /// </summary>
    private static PowerupQualities[] GetBurstRules() => (LuGameConfig.Instance.GetSmartBurstMakesArea(), LuGameConfig.Instance.GetDeterministicBursts()) switch
    {
        (true, true) => _smartBurstRulesDeterministicNoArea,
        (true, false) => _smartBurstRulesNoArea,
        (false, true) => _smartBurstRulesDeterministic,
        (false, false) => _smartBurstRulesWithArea,
    };

    /// <summary>
    /// The override is used up only by a match that earns a burst; until then it stays set.
    /// </summary>
    private LuGemPiece? TakeOverriddenBurst()
    {
        if (OverriddenBurst is not { } configured)
            return null;
        OverriddenBurst = null;
        return LuGemPiece.MakeFromConfig(configured);
    }

    private LuGemPiece ChooseBurst(PowerupQualities weights, float draw)
    {
        // The draw can equal the end of its range, which must not choose a kind without weight.
        LuGemPiece piece;
        // In the row 8, 1, 2, 0 a draw of exactly 3 is below neither limit, yet gives a rocket
        // because superwild has no weight.
        if (draw < weights.DynamiteWeight || weights is { RocketWeight: 0f, SuperwildWeight: 0f })
            piece = LuDefinitionTableGems.Instance.MakeGem(Prototype.ABurst);
        else
            piece = ChooseBurstByLookingAhead(draw < weights.DynamiteWeight + weights.RocketWeight || weights.SuperwildWeight == 0f);
        piece.ShouldPresent = true;
        return piece;
    }

    /// <summary>Lets the burst fall in a copy of the game, to see which direction or colour suits the place where it comes to rest.</summary>
    private LuGemPiece ChooseBurstByLookingAhead(bool isRocket)
    {
        // The real board stays as it is, and random choices below use the copy's state. The trial
        // piece only stands for the burst while it falls, as its final kind is still open.
        var copy = MakeCopyForAI();
        var trial = new LuGemGroup();
        trial.AddPiece(LuDefinitionTableGems.Instance.MakeGem(Prototype.ABurst));
        copy.Board.InsertGemAt(trial, _queuedCreatedPowerupLocation);
        copy.DropPieces().Dispose();
        if (!isRocket)
            return copy.Board.MakeSuperwildForMostPopularColor(this, ref copy.RandomState);

        // The drop may have moved the trial, so the direction is judged from where it landed, not
        // from where it was inserted.
        var location = copy.Board.FindGem(trial);
        return LuGameConfig.Instance.GetSmartBurstMakesArea()
            ? copy.Board.MakeDynamiteOrRocketForBestDirection(location, this, ref copy.RandomState)
            : copy.Board.MakeRocketForBestDirection(location, this, ref copy.RandomState);
    }
}
