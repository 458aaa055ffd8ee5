/*
 * Checks the animators that play clips by state, by list number, on the way in and out, and along
 * a path. A helper builds the animator under test together with a child that the clips move, and
 * the inherited Await counts the frames until a returned instruction is done. The test clip Hop
 * lasts four frames and leaves the child at a height of 0.5, so frame counts and that height show
 * which clips ran and how far. Sounds are checked through the host's list of played ones.
 */
using System.Linq;
using System.Numerics;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;
using PieceState = Lumbrel.Presentation.LuGemPieceAnimator.AnimationState;

namespace Lumbrel.Tests.Presentation;

public sealed class StateAnimatorTests : ViewTest
{
    /// <summary>
    /// Members of a JSON object without its braces, because Read places them beside the animator.
    /// The child's name has to fit the clips, which move it.
    /// </summary>
    private const string Art = """ "children": [ { "name": "Art" } ] """;

    [Test]
    public void StateEndsWithItsAnimationAndTheNextFollows()
    {
        var animator = Read<LuBoostAnimator>(""" "GameOver": "Test/Hop.clip", "VictoryMode": "Test/Hop.clip" """);
        // The delay of 0.125 seconds is two frames. The second state is queued before any frame is
        // stepped, so it is already waiting when the first one ends.
        var wait = animator.StartState(LuBoostAnimator.AnimationState.GameOver, startDelay: 0.125f);
        animator.QueueState(LuBoostAnimator.AnimationState.VictoryMode);
        Assert.That((animator.HasState(LuBoostAnimator.AnimationState.GameOver), animator.HasState(LuBoostAnimator.AnimationState.VictoryMode)), Is.EqualTo((true, true)));
        Assert.That(Await(wait), Is.EqualTo(7), "one frame to begin, two of delay, four of animation");
        Assert.That(animator.GetCurrentAnimationName(), Is.EqualTo("VictoryMode"));
    }

    [Test]
    public void WhatIsMissingEndsAtOnce()
    {
        // Without fields no state has a clip. The loop also passes the numbers 10 and -1, cast to
        // the enum, which must be handled like a state without a clip instead of throwing.
        var animator = Read<LuBoostAnimator>("");
        foreach (var state in (LuBoostAnimator.AnimationState[])[LuBoostAnimator.AnimationState.StartBurst, (LuBoostAnimator.AnimationState)10, (LuBoostAnimator.AnimationState)(-1)])
        {
            animator.QueueState(state);
            // Zero frames means that the instruction was done before the first step. The state
            // queued just before must not linger either, as the next check finds nothing
            // animating.
            Assert.That(Await(animator.StartState(state, 0f)), Is.Zero, state.ToString());
            Assert.That((animator.IsAnimating, animator.GetStateLength(state)), Is.EqualTo((false, 0f)));
        }
        Assert.That(animator.StateToAnimation((LuBoostAnimator.AnimationState)10, out _, out _), Is.False);
    }

    /// <summary>
    /// The hash is taken from the exact spelling, and two of these names differ from their enum
    /// members: DroppinDiagonalLeftCleanup and SelectSuperwildIdleColor. Correcting a name or
    /// renumbering a state breaks the lookup that this test pins down.
    /// </summary>
    [TestCase(PieceState.IdleBoard, 9, "IdleBoard")]
    [TestCase(PieceState.DroppingDiagonalLeftCleanup, 7, "DroppinDiagonalLeftCleanup")]
    [TestCase(PieceState.SelectSuperwildColorIdle, 28, "SelectSuperwildIdleColor")]
    [TestCase(PieceState.ArcingToBurst, 50, "ArcingToBurst")]
    [TestCase(PieceState.PostDropPresenting, 63, "PostDropPresenting")]
    public void StatesHaveTheirNumbersAndNames(PieceState state, int number, string name) =>
        Assert.That(((int)state, LuGemPieceAnimator.StateToHash(state)), Is.EqualTo((number, ZoAnimator.StringToHash(name))));

    [Test]
    public void SoundStartsWithTheStateAfterItsDelay()
    {
        var animator = Read<LuBoostAnimator>(""" "FreeSpin": "Test/Hop.clip", "FreeSpinAudio": "Test/Click.settings" """);
        animator.StartState(LuBoostAnimator.AnimationState.FreeSpin, 0.125f).Forget();
        // After one frame the delay of two frames cannot have passed; after three the sound has
        // started, once.
        Step();
        Assert.That(Test.Played, Is.Empty);
        Step(2);
        Assert.That(Test.Played, Has.Count.EqualTo(1));
    }

    [Test]
    public void WayOutIsTheWayInBackwards()
    {
        var animator = Read<LuInOutAnimator>(""" "Mode": "InReversedForOut", "InAnimation": "Test/Hop.clip" """);
        var art = animator.Transform.Children[0];
        // The middle pass plays the way in backwards and ends at 0; the third shows that the way
        // in still works after that.
        foreach (float end in (float[])[0.5f, 0f, 0.5f])
        {
            Await(end > 0f ? animator.StartTransitionIn() : animator.StartTransitionOut());
            Assert.That(art.LocalPosition.Y, Is.EqualTo(end).Within(1e-6));
        }
        // Both setters must take effect without a step, since the position is read straight after
        // the call.
        animator.SetToOutEnd();
        Assert.That((art.LocalPosition.Y, animator.IsIn), Is.EqualTo((0f, false)));
        animator.SetToInEnd();
        Assert.That((art.LocalPosition.Y, animator.IsIn), Is.EqualTo((0.5f, true)));
    }

    /// <summary>
    /// Both clips are supplied in all three cases, so the mode alone decides which side takes the
    /// four frames of the clip and which takes none.
    /// </summary>
    [TestCase("InOnly", 4, 0)]
    [TestCase("OutOnly", 0, 4)]
    [TestCase("InAndOut", 4, 4)]
    public void OneSidedTransitionsDoNothingOnTheOtherSide(string mode, int framesIn, int framesOut)
    {
        var animator = Read<LuInOutAnimator>($$""" "Mode": "{{mode}}", "InAnimation": "Test/Hop.clip", "OutAnimation": "Test/Hop.clip" """);
        Assert.That((Await(animator.StartTransitionIn()), Await(animator.StartTransitionOut())), Is.EqualTo((framesIn, framesOut)));
    }

    [Test]
    public void ListedAnimationsAreStartedByNumber()
    {
        // Both lists are read with the same number: 1 picks the Hop clip and the Click sound,
        // while the entries at 0 merely hold the place.
        var animator = Read<LuListBasedAnimator>(""" "AnimationList": ["Test/Nothing.settings", "Test/Hop.clip"], "AudioClipList": [null, "Test/Click.settings"] """);
        Assert.That(Await(animator.StartListItem(1, 0f)), Is.EqualTo(4));
        Assert.That(Test.Played, Has.Count.EqualTo(1));
    }

    [Test]
    public void NumberThatIsNotListedEndsAtOnceWithAnError()
    {
        // The error is part of the behaviour, so it has to be announced, or the check after the
        // test would fail.
        ExpectedErrors = 1;
        var animator = Read<LuListBasedAnimator>("");
        Assert.That(Await(animator.StartListItem(0, 0f)), Is.Zero);
        Assert.That(Test.Lines, Has.Some.Contains("attempted to start list item 0 which is outside its range"));
    }

    [Test]
    public void FlightLastsAsLongAsItsWay()
    {
        var animator = Read<LuMultiPathAnimator>(""" "Paths": ["Test/Slide.settings"], "Flying": "Test/Hop.clip" """);
        // Two squares at four a second take half a second, which is eight frames, and one more to
        // begin.
        Assert.That(Await(animator.AnimateTo(new(2, 0, 0))), Is.EqualTo(9), "one frame to begin, and two squares at four a second");
        Assert.That(animator.Transform.Position.X, Is.EqualTo(2f));
        Assert.That(animator.Transform.Children[0].LocalPosition.Y, Is.EqualTo(0.5f));
    }

    /// <summary>
    /// The expected height follows from the throw: 8 * 0.5 - 8 * 0.5 * 0.5 / 2 = 3. The coin is
    /// still rising when the 0.5 seconds end, so that is its highest point. The tolerance of 0.3
    /// leaves room for positions sampled once per frame.
    /// </summary>
    [TestCase(0.5f, 3f)]
    [TestCase(0f, 0f, TestName = "A coin without a throw flies at once")]
    public void CoinIsThrownUpAndFliesToItsPlace(float duration, float highest)
    {
        // The invariant culture keeps the decimal point of the duration; a comma would break the
        // JSON.
        var coin = Read<LuGoldCoinAnimator>(FormattableString.Invariant($$"""
            "SpinsSliderSettings": "Test/Slide.settings", "_yInitialVelocity": 8, "_gravity": 8, "_duration": {{duration}}, "Arcing": "Test/Hop.clip", "Arrived": "Test/Hop.clip"
            """));
        var places = new List<Vector3>();
        bool hasArrived = false;
        ZoMasterLoopRunner.Instance.StartLoop(Throw, "Throw", immediateFirstStep: true, ZoLoopPhase.Update);
        // The position is recorded after each frame, so the last entry is the place of arrival.
        // The limit of 100 frames keeps a coin that never arrives from hanging the test.
        for (int frame = 0; frame < 100 && !hasArrived; frame++)
        {
            Step();
            places.Add(coin.Transform.Position);
        }
        Assert.That(places[^1], Is.EqualTo(new Vector3(2f, 0f, 0f)));
        Assert.That(places.Max(static place => place.Y), Is.EqualTo(highest).Within(0.3f));

        IEnumerator<ZoYieldInstruction> Throw()
        {
            yield return coin.ArcAndSlideTo(new Vector3(2f, 0f, 0f));
            hasArrived = true;
        }
    }

    /// <summary>
    /// The type's name doubles as the component's key in the JSON, so T must be a component that
    /// the host can read under that name.
    /// </summary>
    private T Read<T>(string fields) where T : Component => Test.Read($$"""{ "{{typeof(T).Name}}": { {{fields}} }, {{Art}} }""").Get<T>()!;
}
