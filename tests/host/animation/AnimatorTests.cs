/*
 * Tests how an Animator changes states and moves its object, either by its own state machine or by
 * a playable graph. The set-up builds three states and makes one step, so each test begins in Off.
 * Parameters only select a state, which a later step enters, while Play takes effect at once. The
 * tests read the result from the object's angle: the On clip turns it by 60 degrees in one second,
 * and 30 steps take half a second.
 */
namespace Zorlane.Host.Tests;

public sealed class AnimatorTests : HostTest
{
    private static readonly int _off = NameHash.Of("Off"), _on = NameHash.Of("On"), _show = NameHash.Of("Show");

    private Animator _animator = null!;

    [SetUp]
    public void MakeAnimator()
    {
        _animator = _test.Host.Scenes.Create("Toggle").Add<Animator>();
        // A step is selected when its parameter takes the given value. IsOn has a step for both
        // values, DoShow only for true, and the restart at the end of the first test depends on
        // this difference.
        _animator.States = new StateMachine
        {
            Steps =
            [
                new() { Name = "Off", When = "IsOn", Is = false },
                new() { Name = "On", When = "IsOn", Is = true, Clip = Clips.Read("""{ "play": [ { "turn": [0, 60], "for": 1, "ease": "straight" } ] }""") },
                new() { Name = "Show", When = "DoShow", Is = true, Clip = Clips.Read("""{ "play": [ { "pulse": 2, "for": 1 } ], "loops": true }""") },
            ],
        };
        _test.Step();
    }

    private float Angle => _animator.Transform.LocalAngles.Z;

    [Test]
    public void AParameterLeadsToItsState()
    {
        Assert.That(_animator.Current?.Name, Is.EqualTo(_off));
        _animator.Set(NameHash.Of("IsOn"), true);
        Assert.That((_animator.Current?.Name, _animator.Entering?.Name), Is.EqualTo((_off, _on)));
        _test.Step();
        Assert.That((_animator.Current?.Name, _animator.Entering), Is.EqualTo((_on, (AnimatorState?)null)));
        // The step that enters a state shows the start of its clip and doesn't advance it.
        Assert.That(Angle, Is.Zero);
        _test.Step(30);
        Assert.That(Angle, Is.EqualTo(30f).Within(0.01f));
        Assert.That(_animator.Current?.NormalizedTime, Is.EqualTo(0.5f).Within(1e-4f));

        // False selects Off and true selects On again, which is still current, so nothing is left
        // to enter.
        _animator.Set(NameHash.Of("IsOn"), false);
        _animator.Set(NameHash.Of("IsOn"), true);
        Assert.That(_animator.Entering, Is.Null, "a change that is taken back restarts nothing");

        _animator.Set(NameHash.Of("IsOn"), false);
        _test.Step();
        Assert.That(Angle, Is.Zero, "a state without a clip is the rest pose");

        _animator.Set(NameHash.Of("DoShow"), true);
        _test.Step();
        // No step waits for a false DoShow, so nothing replaces Show as the last selection, and
        // true selects it anew.
        _animator.Set(NameHash.Of("DoShow"), false);
        _animator.Set(NameHash.Of("DoShow"), true);
        Assert.That(_animator.Entering?.Name, Is.EqualTo(_show), "no other state was selected in between, so this one starts again");
    }

    [TestCase(false, 60f)]
    [TestCase(true, 0f)]
    public void PlaysOnWakeStartsAgainWheneverItIsEnabled(bool playsOnWake, float expectedAngle)
    {
        _animator.PlaysOnWake = playsOnWake;
        // This puts the clip at its end, 60 degrees, so that a restart shows as 0.
        _animator.Play(_on, 1f);
        _animator.Object.Active = false;
        _animator.Object.Active = true;
        Assert.That(Angle, Is.EqualTo(expectedAngle).Within(0.01f));
    }

    [Test]
    public void PlayingIsAtOnceAndATriggerIsFollowedOnce()
    {
        _animator.Play(_on, 1f);
        Assert.That(_animator.Current, Is.EqualTo(new AnimatorState(_on, false, 1f)));
        Assert.That(Angle, Is.EqualTo(60f).Within(0.01f));

        _animator.Trigger(NameHash.Of("DoShow"));
        _test.Step(2);
        Assert.That(_animator.Current?.Name, Is.EqualTo(_show));
        Assert.That(_animator.Current?.Loops, Is.True);
        // An unknown name leaves the current state as it is.
        _animator.Play(NameHash.Of("Nowhere"));
        Assert.That(_animator.Current?.Name, Is.EqualTo(_show));
    }

    [TestCase(false, 0f)]
    [TestCase(true, 30f)]
    public void OnlyUnscaledAnimatorsMoveWhileGameTimeStandsStill(bool unscaled, float expected)
    {
        _animator.Unscaled = unscaled;
        _animator.Play(_on);
        _test.Host.Clock.TimeScale = 0f;
        _test.Step(30);
        Assert.That(Angle, Is.EqualTo(expected).Within(0.01f));
    }

    [TestCase(1f)]
    [TestCase(2f)]
    public void AGraphInGameTimeMovesByItself(float speed)
    {
        // Without states, only the graph can move the object.
        _animator.States = null;
        _animator.Speed = speed;
        var graph = new PlayableGraph(TimeMode.Game);
        graph.AddOutput("Animation", _animator).Source = graph.Add(Clips.Read("""{ "play": [ { "turn": [0, 60], "for": 1, "ease": "straight" } ] }"""));
        _test.Step(30);
        Assert.That(Angle, Is.Zero);
        graph.Play();
        _test.Step(30);
        // Half a second at 60 degrees a second gives 30 degrees, or 60 at double speed: the
        // animator's speed also applies to a graph's clip.
        Assert.That(Angle, Is.EqualTo(speed * 30f).Within(0.01f));
        graph.Stop();
        _test.Step(30);
        // Stopping keeps the last pose and doesn't return to rest.
        Assert.That(Angle, Is.EqualTo(speed * 30f).Within(0.01f));
    }
}
