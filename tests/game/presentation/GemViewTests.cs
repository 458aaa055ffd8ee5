/*
 * Checks the views of gem groups and their pieces: how pieces hang and sort, change groups, show
 * damage and colours, move, fade, squash and return to the pool. A test usually gets a group from
 * Show, takes a piece view or animator out of it, starts something and counts steps until the
 * expected state. A step is a sixteenth of a second, so half a second is 8 steps, and the checks
 * sit just before and after a change is due. Pooled views are used again, so state left over from
 * one use would show up in the next.
 */
using System.Linq;
using System.Numerics;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;
using GroupState = Lumbrel.Presentation.LuGemGroupAnimator.AnimationState;
using PieceState = Lumbrel.Presentation.LuGemPieceAnimator.AnimationState;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Tests.Presentation;

public sealed class GemViewTests : ViewTest
{
    [Test]
    public void PiecesHangBelowEachOtherAndAreDrawnFromTheTopDown()
    {
        var view = Show(Prototype.Chain, Prototype.Ice, Prototype.GreenNormal);
        view.SetNameForPosition("Board", new ZoPointInt3d(2, 3, 0));
        Assert.That(view.Object.Name, Is.EqualTo("Gem Group at Board: (2,3,0)"));

        // 2 + 3 × 7, and three levels with 56 sorting orders each.
        string[] orders = ["-145 -89 -33 23", "-369 -313 -257 -201", "-593 -537 -481 -425"];
        // Each piece has four visuals, 56 apart, so the next piece down starts 4 × 56 = 224 lower:
        // 23 − 224 = −201, then −425. All visuals of a lower piece thus sort behind those of the
        // piece above.
        Assert.That(Enumerable.Range(0, 3).Select(piece => GetOrders(view, piece)), Is.EqualTo(orders));
        Assert.That(GetChain(view), Is.EqualTo("Chain Ice GreenNormal"));

        // Rendering again builds other pieces without a new call to SetNameForPosition, so the
        // offset for the place on the board must come from the group.
        view.RenderGem(MakeGroup(Prototype.Chain, Prototype.Ice));
        Assert.That(Enumerable.Range(0, 2).Select(piece => GetOrders(view, piece)), Is.EqualTo(orders[..2]), "pieces that are drawn anew keep their place");
    }

    [Test]
    public void PiecesChangeGroups()
    {
        var view = Show(Prototype.Chain, Prototype.Ice, Prototype.GreenNormal);
        var other = Show(Prototype.RedNormal);
        // View and piece are fetched before the detaching, because index 1 means GreenNormal
        // afterwards.
        var ice = view.GetViewForPieceIndex(1);
        var icePiece = GetPiece(view, 1);
        view.DetachPieceView(icePiece);
        // The gap closes: GreenNormal now hangs directly under Chain, which GetChain checks in the
        // tree, and the detached piece no longer has a view in this group.
        Assert.That((GetChain(view), view.GetViewForPiece(icePiece)), Is.EqualTo(("Chain GreenNormal", (LuGemPieceView?)null)));

        // The other group is just landing.
        (other.Transform.LocalScale, other.Transform.LocalAngles) = (new Vector3(1.2f, 0.8f, 1f), 10f * Vector3.UnitZ);
        // Index 0 puts the piece on top, so RedNormal has to move below it.
        other.AttachPieceView(ice, icePiece, 0);
        Assert.That(GetChain(other), Is.EqualTo("Ice RedNormal"));
        // Takes over all that is left in the other group, adds it at the bottom in the same order
        // and leaves that group empty.
        other.AttachPiecesFromGroupView(view);
        Assert.That((GetChain(other), GetChain(view)), Is.EqualTo(("Ice RedNormal Chain GreenNormal", "")));
        // The group was stretched and turned while the pieces came in. Had they kept their look in
        // the world, they would now carry the inverse scale and angle and stay crooked once the
        // group is at rest.
        Assert.That(other.PieceViews.Select(static piece => (piece.Transform.LocalScale, piece.Transform.LocalAngles)), Is.All.EqualTo((Vector3.One, Vector3.Zero)));
        other.RemovePieceView(ice);
        Assert.That((GetChain(other), ice.Object.ActiveInTree), Is.EqualTo(("RedNormal Chain GreenNormal", false)));
    }

    /// <summary>
    /// The stone has three levels, 0 to 2. Levels up to the number of extra hits are shown, or just
    /// the highest of them when the others are hidden. The meter gets 1 − (hits + 1) / 3, so 1 hit
    /// gives 1/3, and 5 hits give 1 − 6/3 = −1, which is not clamped.
    /// </summary>
    [TestCase(0, false, "0", 2 / 3f)]
    [TestCase(1, false, "0 1", 1 / 3f)]
    [TestCase(1, true, "1", 1 / 3f)]
    [TestCase(5, false, "0 1 2", -1f, TestName = "More hits than levels")]
    public void LevelsOfDamageShowTheHitsThatAreLeft(int extraHits, bool hideOthers, string expected, float filled)
    {
        var view = Show(Prototype.Stone).GetViewForPieceIndex(0);
        view.HideUnusedDamageFrames = hideOthers;
        view.ShowState(new LuGemPiece(MakePiece(Prototype.Stone)) { ExtraHits = extraHits, MaxExtraHits = 2 });
        Assert.That(string.Join(' ', Enumerable.Range(0, 3).Where(hit => view.GetAnimator(hit).Object.Active)), Is.EqualTo(expected));
        Assert.That(view.ProgressMeter!.Fill, Is.EqualTo(filled).Within(1e-6));
        // An index beyond the last level falls back to the animator of level 0 instead of failing.
        Assert.That(view.GetAnimator(5), Is.SameAs(view.GetAnimator(0)));
    }

    [Test]
    public void LookFollowsTheTags()
    {
        var view = Show(Prototype.GreenNormal).GetViewForPieceIndex(0);
        var green = view.Transform.Children.Single(child => child.Name == "Green").Object;
        Assert.That((green.Active, green.Get<Picture>()!.Material!.Shader), Is.EqualTo((true, "Add")));
        // The skin is set directly on the existing view, so the part for the old tag has to be
        // switched off as well as the new one chosen.
        view.Skins[0].SetSkin(MakePiece(Prototype.BlueNormal));
        Assert.That(green.Active, Is.False);
    }

    [Test]
    public void UsedUpLevelIsHiddenAfterItsTimeUnlessItIsNeededAgain()
    {
        var view = Show(Prototype.Stone).GetViewForPieceIndex(0);
        view.EnableHit(1);
        view.EnableHit(2);
        view.DelayedDisableHit(1);
        view.DelayedDisableHit(2);
        Step(16);
        // The second call comes while the first is 16 steps old. Level 1 is still there 15 steps
        // later and gone after 17.
        view.DelayedDisableHit(1);
        // Enabling a level calls off its pending removal. Without that, level 2 would vanish along
        // with level 1.
        view.EnableHit(2);
        Step(15);
        Assert.That(view.GetAnimator(1).Object.Active);
        Step(2);
        Assert.That((view.GetAnimator(1).Object.Active, view.GetAnimator(2).Object.Active), Is.EqualTo((false, true)));
    }

    [Test]
    public void DroppedGroupComesBackFromThePoolAsNew()
    {
        var view = Show(Prototype.BlueNormal);
        var piece = view.GetViewForPieceIndex(0);
        var animator = piece.GetAnimator(0);
        // The description of the fresh view is the yardstick. The calls that follow alter order,
        // place, states, scale, colours and meter, and none of that may survive the pool.
        string looks = Describe(view.Object);

        view.SetSortOrderOffset(-8400);
        animator.MasterSlider.SlideTo(3, 3);
        Await(piece.StartStateForAllAnimators(PieceState.FullyMatched, 0f));
        // This state is left running with another one queued, so the group is dropped in the
        // middle of an animation and not at rest.
        piece.StartStateForAllAnimators(PieceState.ArcingToGoal, 0f).Forget();
        piece.QueueStateForAllAnimators(PieceState.Presenting);
        view.GemSquishController.Animate(0.25f, Load<LuGemSquishSettings>("Squish.settings"), 1f);
        piece.UpdateColors(default, LuTagSet.Of(Tag.Red), 0f);
        piece.UpdateFillMeter(1f, 0f);
        piece.DelayedDestroy(view, 0.5f);
        // Two seconds are 32 steps, so the group is due after 34. The two checks stand one step
        // before that and one step after.
        Step(33);
        Assert.That(view.GetNumberOfPieces(), Is.EqualTo(1), "two seconds and two frames");
        Step(2);
        Assert.That((view.GetNumberOfPieces(), view.Object.ActiveInTree), Is.EqualTo((0, false)));

        Step(10);
        var next = Show(Prototype.BlueNormal);
        Assert.That((next, next.GetViewForPieceIndex(0)), Is.EqualTo((view, piece)), "the pool gives what it has");
        // Gives a loop or queued state left over from the first use time to show itself before the
        // descriptions are compared.
        Step(40);
        Assert.That(Describe(next.Object), Is.EqualTo(looks));
        Assert.That((animator.IsAnimating, animator.GetCurrentAnimationName(), animator.MasterPhysicsController.IsRunning()), Is.EqualTo((false, (string?)null, false)));
    }

    [Test]
    public void StateOfAFlightLastsAsLongAsTheFlight()
    {
        var view = Show(Prototype.BlueNormal).GetViewForPieceIndex(0);
        view.SlideAllAnimators(new Vector3(2, 0, 0), LuGemPieceView.SlideSettings.Burst, 1f);
        // While a flight is under way its own time, 2 / 4 = 0.5 seconds, replaces the state's
        // usual length. Ten steps are 0.625 seconds, so the flight is over by the next check and
        // the usual 0.25 is back.
        Assert.That(view.GetStateDuration(PieceState.FlyingToBurst), Is.EqualTo(0.5f).Within(1e-6), "two squares at four a second");
        Step(10);
        Assert.That(view.GetStateDuration(PieceState.FlyingToBurst), Is.EqualTo(0.25f), "as it was made");
        view.AccelerateStateForAllAnimators(PieceState.FullyMatched, 2f);
        view.AccelerateStateForAllAnimators(PieceState.FullyMatched, 2f);
        Assert.That((view.GetStateDuration(PieceState.FullyMatched), view.GetStateDuration(PieceState.Ready)), Is.EqualTo((0.125f, 0f)));
        // A state without content counts as empty and, as checked above, lasts no time at all.
        Assert.That((view.GetAnimator(0).IsEmpty(PieceState.Ready), view.GetAnimator(0).IsEmpty(PieceState.FullyMatched)), Is.EqualTo((true, false)));
    }

    [Test]
    public void ArcThrowsThePieceForItsTime()
    {
        var view = Show(Prototype.BlueNormal).GetViewForPieceIndex(0);
        var animator = view.GetAnimator(0);
        Assert.That((view.GetLongestGoalArcDuration(), animator.GetStateLength(PieceState.ArcingToGoal)), Is.EqualTo((0.5f, 0.5f)));
        var wait = view.StartStateForTopmostAnimator(PieceState.ArcingToGoal, MakePiece(Prototype.BlueNormal), 0f);
        // The throw sets the velocity within the call, before any step has passed.
        Assert.That(animator.Object.Get<Body>()!.Velocity, Is.EqualTo(new Vector2(2, 5)));
        Assert.That(Await(wait), Is.EqualTo(8));
        Step();
        var landed = animator.Transform.Position;
        // Two squares a second sideways for half a second make 1. The tolerance of 0.2 leaves room
        // for one step more or less, which is 2 / 16 = 0.125 squares.
        Assert.That((landed.X, animator.MasterPhysicsController.IsRunning()), Is.EqualTo((1f, false)).Using<float>((a, b) => MathF.Abs(a - b) < 0.2f));
        Step(5);
        Assert.That(animator.Transform.Position, Is.EqualTo(landed));
    }

    [Test]
    public void MeterFillsInTimeCountedFromTheCall()
    {
        var view = Show(Prototype.Stone).GetViewForPieceIndex(0);
        view.ProgressMeter!.Fill = 0f;
        view.UpdateFillMeter(1f, 0f);
        Step(4);
        Assert.That(view.ProgressMeter.Fill, Is.EqualTo(0.5f).Within(1e-5));
        // The new call stops the old filling at one half. Its time runs from the call and not from
        // the end of the wait, so after the wait of one second (16 steps) the change is already
        // over and the meter jumps to zero instead of sinking.
        view.UpdateFillMeter(0f, 1f);
        Step(15);
        Assert.That(view.ProgressMeter.Fill, Is.EqualTo(0.5f).Within(1e-5));
        Step(2);
        Assert.That(view.ProgressMeter.Fill, Is.Zero);
    }

    [Test]
    public void NewColorsComeWhileOldOnesGo()
    {
        var view = Show(Prototype.BlueNormal).GetViewForPieceIndex(0);
        var (blue, red) = (view.BlueIndicator!, view.RedIndicator!);
        blue.Object.Active = true;
        // Blue starts to go at once, while red waits for 0.125 seconds, which are two steps. That
        // is why red is still off after the first step.
        view.UpdateColors(LuTagSet.Of(Tag.Blue), LuTagSet.Of(Tag.Red), 0.125f);
        Step();
        Assert.That((blue.Object.Active, red.Object.Active), Is.EqualTo((true, false)));
        Step(5);
        Assert.That((Alpha(blue) is > 0f and < 1f, Alpha(red) is > 0f and < 1f), Is.EqualTo((true, true)));
        Step(8);
        // Blue is switched off, yet its alpha is back at 1, so it is not invisible when it is next
        // switched on.
        Assert.That((blue.Object.Active, Alpha(blue), red.Object.Active, Alpha(red)), Is.EqualTo((false, 1f, true, 1f)));

        static float Alpha(LuInOutAnimator indicator) => indicator.Object.Get<Picture>()!.Alpha;
    }

    [Test]
    public void FadesShowAndTheFaderRests()
    {
        var view = Show(Prototype.BlueNormal);
        var art = view.Object.GetBelow<Picture>()!;
        var fader = view.Object.Get<ZoMasterSpriteFader>()!;
        view.Animator.SetFadeDuration(0.25f);
        Await(view.Animator.StartState(GroupState.FadingIn, 0f));
        view.Animator.StartState(GroupState.FadingOut, 0f).Forget();
        view.Animator.QueueState(GroupState.FadingIn);
        // A fade of 0.25 seconds takes 4 steps. After 2 the art is half gone; after 6 the fade out
        // is over and the queued fade in is halfway; after 10 both are done and the fader has
        // ended its loop.
        Step(2);
        Assert.That(art.Alpha, Is.EqualTo(0.5f).Within(1e-5));
        Step(4);
        Assert.That((art.Alpha, fader.CheckForDirtyLoop is null), Is.EqualTo((0.5f, false)), "the next fade is on its way");
        Step(4);
        Assert.That((art.Alpha, fader.CheckForDirtyLoop), Is.EqualTo((1f, (ZoLoopHandle?)null)));
        view.Animator.SetFadeDuration(0f);
        Assert.That(Await(view.Animator.StartState(GroupState.FadingIn, 0f)), Is.LessThanOrEqualTo(1));
    }

    [Test]
    public void PiecesOfAFadingGroupComeBackToThePoolVisible()
    {
        var view = Show(Prototype.BlueNormal);
        var art = view.Object.GetBelow<Picture>()!;
        view.Animator.StartState(GroupState.FadingOut, 0f).Forget();
        Step(4);
        Assert.That(art.Alpha, Is.LessThan(1f));
        // The fade is cut short here. The pieces must be opaque again at once, without a step,
        // because the pool may hand them to a group that never fades.
        view.ClearPieceViews();
        Assert.That(art.Alpha, Is.EqualTo(1f));
    }

    /// <summary>
    /// Multipliers run from the top piece down. A piece with −1 leaves the choice to the next one,
    /// and if none decides, the push counts in full: 4 × 0.25 = 1 in the second case, 4 × 1 = 4 in
    /// the third.
    /// </summary>
    [TestCase(new[] { 0.5f }, 0.5f)]
    [TestCase(new[] { -1f, 0.25f }, 0.25f)]
    [TestCase(new[] { -1f, -1f }, 1f)]
    public void TopmostPieceThatCaresWeighsThePush(float[] multipliers, float expected)
    {
        var view = Show(Enumerable.Repeat(Prototype.Ice, multipliers.Length).ToArray());
        for (int i = 0; i < multipliers.Length; i++)
            view.GetViewForPieceIndex(i).PhysicsMultiplierIndirectHit = multipliers[i];
        view.ApplyForce(new Vector2(4, 0), LuGemGroupView.ForceCategory.Indirect);
        Assert.That(view.BurstPhysics!.Velocity, Is.EqualTo(new Vector2(4 * expected, 0)));
    }

    [Test]
    public void GemStretchesInItsFallAndWobblesToRest()
    {
        var view = Show(Prototype.BlueNormal);
        view.GemSquishController.Animate(0.5f, Load<LuGemSquishSettings>("Squish.settings"), 1f);
        Step(4);
        Assert.That(view.Transform.LocalScale.Y, Is.EqualTo(1.05f).Within(1e-4));
        var heights = new List<float>();
        // Each step is sampled because the wobble's highest and lowest points lie between start
        // and end. The last height is compared without tolerance, so the gem must finish at
        // exactly 1.
        for (int i = 0; i < 16; i++)
        {
            Step();
            heights.Add(view.Transform.LocalScale.Y);
        }
        Assert.That((heights.Max() > 1.05f, heights.Min() < 0.97f, heights[^1]), Is.EqualTo((true, true, 1f)));
    }

    /// <summary>The group's pieces from the top down, as far as each really is a child of the one before.</summary>
    private static string GetChain(LuGemGroupView view)
    {
        var names = new List<string>();
        var holder = view.Transform.Children[0];
        for (int i = 0; i < view.GetNumberOfPieces(); i++)
        {
            var piece = view.GetViewForPieceIndex(i);
            // A piece in the wrong place yields a sentence instead of the chain, so the caller's
            // comparison fails and says where the tree is broken.
            if (piece.Transform.Parent != holder)
                return $"piece {i} hangs under {piece.Transform.Parent?.Name}";
            names.Add(GetPiece(view, i).DebugIdentifier);
            // The next piece has to hang under this piece's child root, not under the group.
            holder = piece.ChildRoot;
        }
        return string.Join(' ', names);
    }

    private static LuGemPiece GetPiece(LuGemGroupView view, int index) => view.GetPiece(index);

    private static string GetOrders(LuGemGroupView view, int piece) =>
        string.Join(' ', view.GetViewForPieceIndex(piece).GroupedVisuals.Select(visual => visual.Order));
}
