/*
 * Checks trees of timed results: the order of children, the times summed along the tree, reuse
 * through the pool and the texts. Make takes every goal result from the pool, with its name as the
 * mark by which Names and the assertions recognize it. Pooled objects outlive a test, so the
 * disposal test compares references and not only names.
 */
using System.Linq;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Tests.Rules;

public sealed class ResultsTests
{
    private static LuMoveResultsSetGoal Make(string name, float delay) => LuMoveResultsSetGoal.GetFromPool(delay, name);

    [Test]
    public void ChildrenAreOrderedByDelayAndPlayedByTime()
    {
        // Times add up from the root: b and d play at 0.3, e at 0.1 + 0.2 + 0.2 = 0.5, and a and c
        // at 0.6. Children with equal delays keep the order in which they were added.
        var root = Make("root", 0.1f);
        foreach (var (name, delay) in new[] { ("a", 0.5f), ("b", 0.2f), ("c", 0.5f), ("d", 0.2f) })
            root.AddResultingAction(Make(name, delay));
        var late = Make("e", 0.2f);
        root.ResultingAction(0).AddResultingAction(late);

        Assert.That(Enumerable.Range(0, 4).Select(i => ((LuMoveResultsSetGoal)root.ResultingAction(i)).NewGoalName), Is.EqualTo(new[] { "b", "d", "a", "c" }));
        // Both orders of a and c pass, because they tie at 0.6.
        Assert.That(Names(root.GetFlattenedResultTree()), Is.EqualTo("root b d e a c").Or.EqualTo("root b d e c a"));
        Assert.That(late.TotalTime, Is.EqualTo(0.5f).Within(1e-6));
        Assert.That(late.GetTimeSince(root), Is.EqualTo(0.4f).Within(1e-6));
        // The root doesn't come after e, so there is no time since it.
        Assert.That(root.GetTimeSince(late), Is.NaN);
        Assert.That(root.ToString().Split('\n')[1], Is.EqualTo("    LuMoveResultsSetGoal: New Goal: b @0.2 (0.3 total)"));
    }

    [Test]
    public void EqualTimesCanChangePlaces()
    {
        List<LuMoveResults> list = [Make("a", 2f), Make("b", 2f), Make("c", 1f)];
        LuMoveResults.StableSort(list);
        Assert.That(Names(list), Is.EqualTo("c b a"));
    }

    [Test]
    public void DisposingGivesTheTreeBackButNotWhatWasDetached()
    {
        var root = Make("root", 0f);
        var kept = Make("kept", 0f);
        var gone = Make("gone", 0f);
        root.AddResultingAction(kept);
        root.AddResultingAction(gone);
        root.DetachAction(0);
        root.Dispose();
        // The second call must not put root into the pool again, or two of the three takes below
        // would return the same object.
        root.Dispose();

        LuMoveResultsSetGoal[] taken = [Make("1", 1f), Make("2", 1f), Make("3", 1f)];
        Assert.That(taken.Distinct().Count(), Is.EqualTo(3));
        Assert.That(taken, Does.Contain(root).And.Contain(gone).And.Not.Contain(kept));
        // A reused result must have lost its old parent and children.
        Assert.That((taken[0].Parent, taken[0].GetNumberOfResultingActions()), Is.EqualTo(((LuMoveResults?)null, 0)));
    }

    [Test]
    public void TextsNameWhatHappened()
    {
        var piece = new LuGemPiece();
        var destroyed = LuMoveResultsGemPieceDestroyed.GetFromPool(
            0f, LuMoveResultsGemPieceDestroyed.Reason.FullyMatched, new ZoPointInt3d(3, 4, 0), piece, new LuGemGroup(), null);
        var progress = LuMoveResultsGoalProgress.GetFromPool(0f, "Reds", 1, 0.5f, 2f);
        Assert.That(destroyed.GetSpecificString(), Is.EqualTo("LuMoveResultsGemPieceDestroyed: Unknown. Reason: FullyMatched, Final Position: (3,4,0)"));
        Assert.That(progress.GetSpecificString(), Is.EqualTo("LuMoveResultsGoalProgress: Goal Name: RedsCondition index: 1 Going from: 0.5 to: 2"));
    }

    /// <summary>
    /// The cast throws if a list holds any other kind of result.
    /// </summary>
    private static string Names(List<LuMoveResults> results) => string.Join(' ', results.Cast<LuMoveResultsSetGoal>().Select(goal => goal.NewGoalName));
}
