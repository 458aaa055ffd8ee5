/*
 * Checks that the goal list keeps one item for each condition of the current goal, and that list
 * and items animate together. SetUp reads a fresh list before each test, and the tests give it
 * goals made of Want conditions, whose gem and progress they choose themselves. Items belong to
 * the goal last set, so they have to be fetched again after each SetGoal.
 */
using System.Linq;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Lumbrel.Tests.Flow;
using Zorlane.Host;
using ItemState = Lumbrel.Presentation.LuGoalListItemAnimator.AnimationState;
using ListState = Lumbrel.Presentation.LuGoalListAnimator.AnimationState;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;

namespace Lumbrel.Tests.Presentation;

public sealed class GoalListTests : ViewTest
{
    private LuGoalList _goals = null!;

    [SetUp]
    public void ReadList() => _goals = Test.Read(PuzzleScene.GoalList).Get<LuGoalList>()!;

    [Test]
    public void EachConditionHasAnItem()
    {
        _goals.SetGoal(MakeGoal(Prototype.RedNormal, Prototype.Stone, null));
        Assert.That(_goals.GetNumberOfGoalItems(), Is.EqualTo(3));
        // A condition without a gem still gets an item, but that item has no gem view.
        Assert.That(Enumerable.Range(0, 3).Select(i => _goals.GetGoalItemAtIndex(i)!.GetGemView() is not null), Is.EqualTo(new[] { true, true, false }));

        // The old items are removed in the same frame.
        _goals.SetGoal(MakeGoal(Prototype.RedNormal));
        // Indices outside the list, above or below, give null and do not throw.
        Assert.That((_goals.GetNumberOfGoalItems(), _goals.GetGoalItemAtIndex(1), _goals.GetGoalItemAtIndex(-1)), Is.EqualTo((1, (LuGoalListItem?)null, (LuGoalListItem?)null)));
        // Looks at the tree as well as the count, since an old item could have left the list and
        // still hang under its root.
        Assert.That(_goals.Transform.Children.Single().Children, Has.Count.EqualTo(1));
        _goals.SetGoal(null);
        Assert.That(_goals.GetNumberOfGoalItems(), Is.Zero);
    }

    [Test]
    public void AShortListHasItemsOfItsOwn()
    {
        const string shortLists = """ "_shortListPrefabs": ["Test/OnlyGoal.prefab"], "_goalListRoot" """;
        // The extra setting is put in by replacing text. If the key were spelled differently in
        // the scene, nothing would be replaced and the normal items would appear for one goal too.
        _goals = Test.Read(PuzzleScene.GoalList.Replace("\"_goalListRoot\"", shortLists, StringComparison.Ordinal)).Get<LuGoalList>()!;
        // There is one short prefab, so one goal uses its size of 2 and two goals use the normal
        // 0.34. The third call proves that the list also changes back.
        Assert.That(new[] { 1, 2, 1 }.Select(Show), Is.EqualTo(new[] { 2f, 0.34f, 2f }));

        float Show(int goals)
        {
            _goals.SetGoal(MakeGoal(new Prototype?[goals]));
            return _goals.GetGoalItemAtIndex(0)!.Object.Get<RichLabel>()!.Size;
        }
    }

    [Test]
    public void ItemCountsWhatHasArrived()
    {
        var goal = MakeGoal(Prototype.RedNormal);
        var condition = (Want)goal.GetCondition(0);
        _goals.SetGoal(goal);
        var item = _goals.GetGoalItemAtIndex(0)!;
        condition.Progress = 6f;
        // The item counts its own arrivals: two calls make 2, although the condition already
        // stands at 6. UpdateGoal below drops that count and takes over the condition's figure.
        item.IncrementGoal(condition);
        item.IncrementGoal(condition);
        Assert.That((item.GetPartialProgress(), item.Object.Get<RichLabel>()!.Text), Is.EqualTo((2f, "short 2")));
        item.UpdateGoal(condition);
        Assert.That(item.GetPartialProgress(), Is.EqualTo(6f));
    }

    [Test]
    public void ListLeadsItsItems()
    {
        _goals.SetGoal(MakeGoal(Prototype.RedNormal, null));
        _goals.Animator.StartState(ListState.PresentGoalItems, 0f).Forget();
        var items = new[] { _goals.GetGoalItemAtIndex(0)!, _goals.GetGoalItemAtIndex(1)! };
        Assert.That(items.Select(item => item.Animator.HasState(ItemState.PresentGoalItem) && item.Animator.HasState(ItemState.Idle)), Is.All.True);
        Assert.That(items[0].GetGemView()!.Animator.HasState(LuGemGroupAnimator.AnimationState.IdleGoal), Is.True, "the gem takes part");

        items[0].Animator.StartState(ItemState.GoalItemCompleted, 0f).Forget();
        _goals.Animator.StartState(ListState.AllGoalItemsCompleted, 0f).Forget();
        // An item that is already playing its own completion keeps it when the whole list
        // completes.
        Assert.That(items[0].Animator.GetCurrentAnimationName(), Is.EqualTo("GoalItemCompleted"));
    }

    private static LuGameEvent MakeGoal(params Prototype?[] gems) => new([.. gems.Select(gem => new Want(gem))], []);

    /// <summary>
    /// A condition that never reports itself as met, so what an item shows depends on the progress
    /// set here alone.
    /// </summary>
    private sealed class Want(Prototype? gem) : LuEventCondition
    {
        public float Progress { get; set; }

        public override bool CheckForMet(LuMoveResults results, LuGameLogic logic, LuGameEvent owningEvent) => false;

        public override bool WasMet(LuGameLogic logic) => false;

        public override float GetProgress() => Progress;

        public override float GetRequiredProgress() => 10f;

        /// <summary>
        /// The first word reveals which of the two text lengths the item asked for.
        /// </summary>
        public override string GetGoalText(float partialProgress, bool useShortText, LuConfigViewTable viewTable) => (useShortText ? "short " : "long ") + partialProgress;

        public override LuGemGroup? GetGemForCondition() => gem is { } prototype ? MakeGroup(prototype) : null;
    }
}
