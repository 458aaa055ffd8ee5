/*
 * Grows one kind of obstacle by a limited, random amount. Run lets Collect list the possible
 * moves, with squares that already hold the kind kept apart from the others; Spread and Strengthen
 * then draw from these lists. Both read the residual values that Collect has topped up, so
 * KeepFractions may cut them down only at the end. The two steps share a set of finished squares,
 * so a square changes at most once per run.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Reason = Lumbrel.Rules.LuMoveResultsStateEntry.Reason;

namespace Lumbrel.Behaviours;

/// <summary>
/// All pieces of one spreading kind act together between turns. They share one budget for new squares and one for tougher pieces,
/// spent on randomly drawn candidates. So the obstacle grows slowly, however many pieces there are.
/// </summary>
internal sealed class SpreadStage(Spreader spreader, LuTagSet sourceTags, Reason reason)
{
    private const int Draws = 100;

    /// <summary>A little above 1, so that three shares of a third fit.</summary>
    private const float Budget = 1.01f;

    private readonly record struct Candidate(ZoPointInt3d Target, ZoPointInt3d Source);

    public LuMoveResults Run(List<object> actingPieces, LuGameLogic logic)
    {
        var toSpread = new List<Candidate>();
        var toStrengthen = new List<Candidate>();
        foreach (ActingPiece acting in actingPieces)
            Collect(acting, toSpread, toStrengthen);

        LuMoveResults root = LuMoveResultsStateEntry.GetFromPool(0f, reason);
        var done = new HashSet<ZoPointInt3d>();
        Spread(toSpread, done, logic, root);
        Strengthen(toStrengthen, done, logic, root);

        foreach (ActingPiece acting in actingPieces)
            KeepFractions(acting);
        return root;
    }

    /// <summary>A square is a candidate once for each unit that a neighbour can spend, which raises its chance accordingly.</summary>
    private void Collect(ActingPiece acting, List<Candidate> toSpread, List<Candidate> toStrengthen)
    {
        if (acting.FindGroup() is not { } group)
            return;

        // A group without a source piece acts with one unit for each purpose and saves nothing up.
        int spreadCount = 1;
        int strengthenCount = 1;
        if (group.FirstWithAny(sourceTags) is { } source)
        {
            // A paused source gains nothing and offers no candidates in this run, then takes part
            // again.
            if (source.Paused)
            {
                source.Paused = false;
                return;
            }
            // Speeds can be fractions that add up over turns. From 0, a speed of 0.4 gives 0.4,
            // 0.8 and 1.2, so the third turn has one unit to spend and 0.2 is kept.
            source.ResidualSpread += source.SpreadSpeed;
            source.ResidualIntensification += source.IntensificationSpeed;
            spreadCount = (int)source.ResidualSpread;
            strengthenCount = (int)source.ResidualIntensification;
        }

        foreach (var side in Spreader.Sides)
        {
            var target = acting.Position + side;
            if (!Spreader.CanReach(target, acting.Board))
                continue;

            var candidate = new Candidate(target, acting.Position);
            // An empty square is a candidate only for a kind that needs no gem to grow on.
            var there = acting.Board.GetGemAt(target);
            // A square that holds the kind never becomes a candidate for spreading, even when
            // strengthening is refused.
            if (there?.FirstWith(spreader.Mark) is not null)
            {
                if (there.OnCanSpread(acting.Piece) && there.FirstWith(LuGemPiece.Tag.JustMade) is null)
                    Add(candidate, strengthenCount, toStrengthen);
            }
            else if (there is null ? !spreader.NeedsGem : there.OnCanSpread(acting.Piece))
            {
                Add(candidate, spreadCount, toSpread);
            }
        }
    }

    /// <summary>Levels may give any speed. Beyond the number of draws a higher speed makes no visible difference.</summary>
    private static void Add(Candidate candidate, int times, List<Candidate> candidates)
    {
        // A count of 0 adds nothing, so a source that has not yet saved a whole unit offers no
        // candidates.
        for (int i = 0; i < times && i < Draws; i++)
            candidates.Add(candidate);
    }

    /// <summary>Draws continue even when the budget is spent, because the level's random numbers depend on their count.</summary>
    private void Spread(List<Candidate> candidates, HashSet<ZoPointInt3d> done, LuGameLogic logic, LuMoveResults root)
    {
        float budget = Budget;
        for (int draw = 0; draw < Draws && candidates.Count > 0; draw++)
        {
            // Candidates stay in the list after a draw, so the same square can come up again and
            // has to be checked against the finished ones.
            var candidate = candidates[logic.RandomState.Range(0, candidates.Count)];
            if (done.Contains(candidate.Target))
                continue;

            var sourceGroup = logic.Board.GetGemAt(candidate.Source);
            var source = sourceGroup?.FirstWithAny(sourceTags);
            int units = source is null ? 1 : (int)source.ResidualSpread;
            // More units make each square cheaper: one unit costs the whole budget, while three
            // units cost a third each, so three squares fit. With 0 units the float division gives
            // infinity, which is over any budget.
            float cost = 1f / units;
            // Skips only this candidate, since a cheaper one may still fit. After a cost of 1/2,
            // 0.51 is left: too little for a cost of 1, enough for another 1/2.
            if (cost > budget)
                continue;

            budget -= cost;
            done.Add(candidate.Target);
            // The new piece takes over the source's speeds and its saved fractions, but not the
            // whole units being spent now.
            var piece = source is null
                ? spreader.MakePiece(1f, 1f, 0f, 0f)
                : spreader.MakePiece(source.SpreadSpeed, source.IntensificationSpeed,
                    Fraction(source.ResidualSpread), Fraction(source.ResidualIntensification));
            spreader.TakeSquare(piece, candidate.Target, sourceGroup?.GetTopmostPiece(), logic, root);
        }
    }

    /// <summary>
    /// Works like Spread with a full budget of its own, so squares taken there do not reduce what
    /// can be strengthened here.
    /// </summary>
    private void Strengthen(List<Candidate> candidates, HashSet<ZoPointInt3d> done, LuGameLogic logic, LuMoveResults root)
    {
        float budget = Budget;
        for (int draw = 0; draw < Draws && candidates.Count > 0; draw++)
        {
            var candidate = candidates[logic.RandomState.Range(0, candidates.Count)];
            if (done.Contains(candidate.Target) || logic.Board.GetGemAt(candidate.Target) is not { } target)
                continue;

            var sourceGroup = logic.Board.GetGemAt(candidate.Source);
            // A source that is no longer there counts as one unit and so costs a whole share.
            int units = (int)(sourceGroup?.FirstWithAny(sourceTags)?.ResidualIntensification ?? 1f);
            float cost = 1f / units;
            if (cost > budget)
                continue;

            budget -= cost;
            done.Add(candidate.Target);
            spreader.Strengthen(target, candidate.Target, sourceGroup?.GetTopmostPiece(), root);
        }
    }

    /// <summary>
    /// Drops the whole units whether or not a draw has used them, so unused ones do not pile up for
    /// the next turn. Repeating it for the same source changes nothing more.
    /// </summary>
    private void KeepFractions(ActingPiece acting)
    {
        if (acting.Board.GetGemAt(acting.Position)?.FirstWithAny(sourceTags) is not { } source)
            return;
        source.ResidualIntensification = Fraction(source.ResidualIntensification);
        source.ResidualSpread = Fraction(source.ResidualSpread);
    }

    /// <summary>
    /// The cast cuts off the decimals, so 2.75 becomes 0.75.
    /// </summary>
    private static float Fraction(float value) => value - (int)value;
}
