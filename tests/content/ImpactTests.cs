using System.Linq;
using System.Numerics;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>Tests the first shot of a new player frame by frame: twenty stars for the goal create a dynamite.</summary>
public sealed class ImpactTests : ShippedGameTest
{
    private static readonly ZoPointInt2d _shot = new(3, 3);

    [SetUp]
    public void Start()
    {
        _game.BeginLevel("S01");
        _game.Spin();
    }

    [Test]
    public void AMatchFlaresOutwardsFromTheShot()
    {
        var board = ShippedGame.View<LuBoardView>();
        var center = board.GetAlignerForPoint(_shot);
        Shoot();
        var flared = new List<SceneObject>();
        var distances = new List<float>();
        for (int frame = 0; frame < 20; frame++)
        {
            _game.Test.Step();
            var now = Silhouettes(board).Where(white => !flared.Contains(white)).ToList();
            flared.AddRange(now);
            if (now.Count > 0)
                distances.Add(now.Average(white => Vector3.Distance(white.Transform.Position, center)));
        }
        Assert.That(flared, Has.Count.EqualTo(20));
        Assert.That(distances, Has.Count.GreaterThan(2).And.Ordered);
    }

    [Test]
    public void GoalGemsArriveOneByOneWhileTheGameGoesOn()
    {
        var goal = ShippedGame.View<LuPuzzleHudView>().GoalList.GetGoalItemAtIndex(0)!;
        var stars = ShippedGame.Logic.LevelDefinition.GetNamedEvent(ShippedGame.Logic.GoalEventName)!.GetCondition(0);
        float first = stars.GetRequiredProgress() - 20f;
        goal.UpdateGoal(stars, first); // as if these stars were the last
        var seal = goal.Object.GetAll<Picture>(below: true, withInactive: true).Single(static picture => picture.Name == "Seal");
        Shoot();
        var counts = new List<float> { first };
        var sizes = new List<float>();
        float atNextTurn = -1f;
        for (int frame = 0; frame < 150; frame++)
        {
            _game.Test.Step();
            if (goal.GetPartialProgress() != counts[^1])
                counts.Add(goal.GetPartialProgress());
            if (counts.Count > 20)
                sizes.Add(seal.Object.ActiveInTree ? seal.Transform.LocalScale.X : 0f);
            if (atNextTurn < 0f && _game.State == LuStateWaitingForAction.Name)
                atNextTurn = counts[^1];
        }
        Assert.That(counts, Is.EqualTo(Enumerable.Range(0, 21).Select(count => first + count)));
        Assert.That((sizes[0] > sizes[^1], sizes.IndexOf(sizes[^1])), Is.EqualTo((true, 12)), "the seal strikes within 0.2 s");
        Assert.That(atNextTurn, Is.InRange(first, first + 19f), "the next turn doesn't wait for the last gem");
    }

    [Test]
    public void TheGoalIsCompleteWhenItsLastGemArrives()
    {
        var goals = ShippedGame.View<LuPuzzleHudView>().GoalList;
        ShippedGame.LeaveToDo(20);
        float atStart = goals.GetGoalItemAtIndex(0)!.GetPartialProgress();
        Shoot();
        Assert.That(_game.Test.StepUntil(() => goals.Animator.HasState(LuGoalListAnimator.AnimationState.AllGoalItemsCompleted), atMost: 5), Is.True);
        Assert.That(goals.GetGoalItemAtIndex(0)!.GetPartialProgress() - atStart, Is.EqualTo(20f));

        Assert.That(_game.Test.StepUntil(() => _game.State == LuStateShowingGoalStart.Name, atMost: 5), Is.True);
        _game.Test.Step();
        Assert.That(_game.Test.Drawn.Items.ToArray().Count(static item => item.Source.Name == "Stars"), Is.GreaterThan(0), "the seal's stars fly on while the board changes");
    }

    [Test]
    public void PiecesComeOutFromUnderTheTraysEdge()
    {
        var board = ShippedGame.View<LuBoardView>();
        var screen = _game.Test.Host.Screen;
        float edge = screen.MainCamera!.ToScreen(board.GetAlignerForPoint(new ZoPointInt2d(0, 0)) + 0.5f * Vector3.UnitY).Y;
        Shoot();
        _game.Test.StepUntil(() => _game.State == LuStateDroppingPieces.Name, atMost: 2);
        int cut = 0;
        while (_game.State == LuStateDroppingPieces.Name)
        {
            _game.Test.Step();
            foreach (var drawn in _game.Test.Drawn.Items)
            {
                if (drawn.Source.Name != "Face" || drawn.Source.Object.GetAbove<Group>() is not { Window: not null })
                    continue;
                Assert.That(drawn.Pixels.Y + drawn.Pixels.Height, Is.LessThanOrEqualTo(edge + 0.5f));
                cut++;
            }
        }
        Assert.That(cut, Is.GreaterThan(20));
    }

    private static IEnumerable<SceneObject> Silhouettes(LuBoardView board) => board.Object.GetAll<Picture>(below: true)
        .Where(static picture => picture.Name == "White" && picture.Object.ActiveInTree).Select(static picture => picture.Object);

    private void Shoot() => _game.Test.Tap(ShippedGame.FindButton(_shot).Object);
}
