/*
 * Tests the view of the reels below the board, where springs carry the gems. SetUp draws a row of
 * seven reels with a red gem in the first and a missing reel in the second, and the others stay
 * empty. The tests then change the state of a spring or the gems of the view and step the physics
 * to see where the gem goes. A gem follows its spring while it is attached and the spring isn't
 * unloaded.
 */
using System.Numerics;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;
using SpringState = Lumbrel.Presentation.LuReelSpringController.SpringState;

namespace Lumbrel.Tests.Presentation;

public sealed class ReelViewTests : ViewTest
{
    private static readonly ZoPointInt3d _first = new(0, 0, 0);

    private LuReelView _view = null!;
    private LuBoard _reels = null!;

    [SetUp]
    public void RenderReels()
    {
        _view = BoardScreen.MakeReels(Test);
        _reels = new LuBoard(7, 1);
        _reels.InsertGemAt(MakeGroup(Prototype.RedNormal), _first);
        _reels.InsertGemAt(MakeGroup(Prototype.MissingReel), new ZoPointInt3d(1, 0, 0));
        _view.RenderBoard(_reels, default);
    }

    [Test]
    public void OnlyReelsThatCanBeUsedShowTheirHolder()
    {
        // The empty reel at 2 shows its holder like the one with a gem. Only the missing reel
        // hides it.
        Assert.That((Square(0), Square(1), Square(2)), Is.EqualTo(("Visible", "Hidden", "Visible")));
        // Seven reels have the indices 0 to 6. Indices beyond either end give null instead of
        // throwing.
        Assert.That((_view.GetSpringControllerAt(6) is null, _view.GetSpringControllerAt(7), _view.GetSpringControllerAt(-1)), Is.EqualTo((false, (LuReelSpringController?)null, (LuReelSpringController?)null)));
    }

    [Test]
    public void GemRidesOnItsSpringUntilItIsShot()
    {
        var gem = _view.GetViewForPosition(_first)!;
        var spring = _view.GetSpringControllerAt(0)!;
        Step(40);
        float loaded = gem.Transform.Position.Y;
        // The sum is -4.96. The tolerance is wide because the physics brings the gem there.
        Assert.That(loaded, Is.EqualTo(-4.75f - 0.25f + 0.04f).Within(0.01), "the force holds it where the offset says");

        spring.SetSpringState(SpringState.PullingBack);
        Step(40);
        Assert.That(gem.Transform.Position.Y, Is.LessThan(loaded - 0.1f));

        spring.SetSpringState(SpringState.Loaded);
        // This skips the movement, so the same -4.96 is reached without a step and far more
        // exactly.
        spring.ApplyStateInstantly();
        Assert.That(gem.Transform.Position.Y, Is.EqualTo(-4.96f).Within(1e-5));

        spring.SetSpringState(SpringState.Unloaded);
        // The gem is put elsewhere after unloading. It has to stay at exactly 2, which shows that
        // the spring has let go of it.
        gem.Transform.Position = new Vector3(0, 2, 0);
        Step(60);
        Assert.That(gem.Transform.Position.Y, Is.EqualTo(2f));
        Assert.That(spring.Object.GetBelow<Body>()!.IsAsleep, "an empty spring comes to rest");
    }

    [Test]
    public void GemsThatComeAndGoChangeTheSpring()
    {
        var gem = _reels.GetGemAt(_first)!;
        var view = _view.GetViewForPosition(_first)!;
        // The gem leaves the spring but keeps its view, which is moved by hand and inserted again
        // below.
        _view.DetachGemAt(_first);
        view.Transform.Position = default;
        Step(4);
        Assert.That(view.Transform.Position, Is.EqualTo(default(Vector3)), "it is off the spring");
        _view.InsertGemAt(_first, gem, view);
        Step();
        // One step is enough to bring the view from 0 back down to the spring.
        Assert.That(view.Transform.Position.Y, Is.LessThan(-4f));
        // A missing reel put on a reel in use has to hide its holder too.
        _view.AddGem(MakeGroup(Prototype.MissingReel), _first);
        Assert.That(Square(0), Is.EqualTo("Hidden"));
    }

    [Test]
    public void GuideReachesFromTheGemToItsSquare()
    {
        var source = _view.GetViewForPosition(_first)!.Transform;
        source.Position = new Vector3(1, -1, 0);
        // Otherwise the spring would pull the source away from the position just given to it.
        _view.GetSpringControllerAt(0)!.SetSpringState(SpringState.Unloaded);
        _view.PlacementGuide.SetPosition(source, new Vector3(1, 1, 0));
        Step();
        // The guide lies halfway between -1 and 1, and its height of 2.3 is 0.3 more than the
        // distance of 2.
        Assert.That((_view.PlacementGuide.Transform.Position, _view.PlacementGuide.Object.Get<Picture>()!.Size), Is.EqualTo((new Vector3(1, 0, 0), new Vector2(1, 2.3f))));
    }

    private string? Square(int x) => _view.GetSquareAnimator(x, 0, 0).GetCurrentAnimationName();
}
