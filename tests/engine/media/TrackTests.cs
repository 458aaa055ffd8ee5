using System.Globalization;
using System.Numerics;
using Zorlane.Engine.Media;
using Zorlane.Host;
using Zorlane.Host.Tests;

namespace Zorlane.Engine.Tests;

/// <summary>Plays timelines as written by authors, with a director.</summary>
public sealed class TrackTests : MediaTest
{
    private const string Line = "[[0, 0, 1, 1], [1, 1, 1, 1]]";

    private Director _director = null!;
    private SceneObject _gem = null!;

    private sealed class Listener : Component
    {
        public List<string> Heard { get; } = [];

        private void HasPlayedOneShotAnimationState(string state) => Heard.Add(state);
    }

    private protected override void Prepare(PackageFolder package) => package
        .Add("Assets/Spin.settings", """{ "class": "StateMachine", "Steps": [ { "Name": "Rest" }, { "Name": "Spin", "Clip": "Loop.clip" } ] }""");

    /// <summary>Plays a track with one or more clips that is bound to a gem.</summary>
    private void Play(string track, string clips, string wrap = "Hold", string fields = "")
    {
        var stage = Test.Read($$"""
            { "Director": { "Wrap": "{{wrap}}", "Bound": [ "./Gem" ], "Timeline": { "class": "Timeline", "Tracks": [ { "class": "{{track}}", {{fields}} "Clips": [ {{clips}} ] } ] } },
              "children": [ { "name": "Gem", "at": [1, 1], "Voice": {}, "ParticleSystem": { "Seconds": 1 }, "Animator": { "States": "Spin.settings" } } ] }
            """);
        _director = stage.Get<Director>()!;
        _gem = stage.Transform.Children[0].Object;
        _director.Play();
    }

    private static string At(double start, double duration, string asset) => string.Create(
        CultureInfo.InvariantCulture, $$"""{ "Start": {{start}}, "Duration": {{duration}}, "Asset": { {{asset}} } }""");

    [TestCase("Hold", 4f, TestName = "A tween at the end of its timeline keeps its end values")]
    [TestCase("None", 4f, TestName = "Also when the timeline rewinds")]
    public void TweenToTheEnd(string wrap, float end)
    {
        Play("ZoTweenTrack", At(0.25, 0.5, $$""" "class": "ZoTweenClip", "Start": [0, 0, 0], "End": [4, 4, 0], "Y": false, "Curve": {{Line}} """), wrap);
        Step();
        Assert.That(_gem.Transform.Position, Is.EqualTo(new Vector3(1f, 1f, 0f)));
        Step(3);
        Assert.That(_gem.Transform.Position, Is.EqualTo(new Vector3(2f, 1f, 0f)));
        Step(4);
        Assert.That(_gem.Transform.Position, Is.EqualTo(new Vector3(end, 1f, 0f)));
    }

    [Test]
    public void ATweenThatIsLeftSnapsToTheSideWhereItWasLeft()
    {
        Play("ZoTweenTrack", At(0.25, 0.5, $$""" "class": "ZoTweenClip", "Type": "Scale", "Start": [1, 1, 1], "End": [2, 2, 1], "Curve": {{Line}} """) + ", " + At(5, 1, """ "class": "ZoNoopClip" """));
        Step(4);
        Assert.That(_gem.Transform.LocalScale.X, Is.EqualTo(1.5f));
        _director.Time = 3.0;
        _director.Evaluate();
        Assert.That(_gem.Transform.LocalScale.X, Is.EqualTo(2f));
        _director.Time = 0.5;
        _director.Evaluate();
        _director.Time = 0.0;
        _director.Evaluate();
        Assert.That(_gem.Transform.LocalScale.X, Is.EqualTo(1f));
    }

    [TestCase("Active", true)]
    [TestCase("Inactive", false)]
    [TestCase("Revert", true)]
    [TestCase("LeaveAsIs", true)]
    public void ActivationHoldsAnObjectOnForItsClip(string after, bool expected)
    {
        Play("ZoActivationTrack", At(0.25, 0.25, """ "class": "ZoActivationTrackClip" """) + ", " + At(9, 0, """ "class": "ZoNoopClip" """), fields: $""" "PostPlaybackState": "{after}", """);
        Step();
        Assert.That(_gem.Active, Is.False);
        Step();
        Assert.That(_gem.Active, Is.True);
        Step(2);
        Assert.That(_gem.Active, Is.EqualTo(expected));
    }

    [Test]
    public void OneShotsComeOnceForEachEntry()
    {
        Play("ZoOneShotAudioTrack", At(0.25, 0.5, """ "class": "ZoOneShotAudioClip", "template": { "AudioClip": "Two.sound" } """) + ", " + At(2, 1, """ "class": "ZoNoopClip" """));
        Step();
        Assert.That(Test.Played, Is.Empty);
        Step(3);
        Assert.That(Test.Played, Has.Count.EqualTo(1));
        _director.Time = 0.0;
        Step(3);
        Assert.That(Test.Played, Has.Count.EqualTo(2));
        Assert.That(_gem.Get<Voice>()!.IsPlaying, Is.True);
    }

    [Test]
    public void OneShotsWaitForTheirBinding()
    {
        Play("ZoOneShotZoAudioTrack", At(0, 5, """ "class": "ZoOneShotZoAudioClip", "template": { "ZoAudioClip": "Click.settings" } """));
        _director.Bound = [null];
        Step(2);
        Assert.That(Test.Played, Is.Empty);
        _director.Bound = [_gem];
        Step(2);
        Assert.That(Test.Played, Has.Count.EqualTo(1));
    }

    [Test]
    public void OneShotsStartEffectsAndStates()
    {
        Play("ZoOneShotParticleSystemTrack", At(0, 1, """ "class": "ZoOneShotParticleSystemClip" """));
        Step();
        Assert.That(_gem.Get<ParticleSystem>()!.IsPlaying, Is.True);

        Play("ZoOneShotAnimationStateTrack", At(0, 1, """ "class": "ZoOneShotAnimationStateClip", "template": { "StateName": "Spin" } """));
        var listener = _gem.Add<Listener>();
        Step(2);
        Assert.That(_gem.Get<Animator>()!.Current?.Name, Is.EqualTo(ZoAnimator.StringToHash("Spin")));
        Assert.That(listener.Heard, Is.EqualTo(new[] { "Spin" }));
    }

    [Test]
    public void JitterWandersAndComesBack()
    {
        Play("ZoJitterTrack", At(0, 0.5, """ "class": "ZoJitterClip", "Template": { "JitterScale": 0, "JitterX": 0.5, "JitterY": 0, "RevertWhenFinished": true } """) + ", " + At(2, 1, """ "class": "ZoNoopClip" """));
        // The object that owns the timeline is restored.
        _director.Bound = [_director.Object];
        Step(2);
        var moved = _director.Transform.Position;
        Assert.That((moved.X != 0f, moved.Y), Is.EqualTo((true, 0f)));
        Step(4);
        Assert.That(_director.Transform.Position, Is.EqualTo(Vector3.Zero));
    }

    [Test]
    public void JitterPlaysAloneOnTheObjectThatContentNames()
    {
        var shaker = Test.Read("""
            { "ZoRandomJitterAnimator": { "_jitterMe": { "Animation": { "class": "ZoJitterClip", "_defaultDuration": 1 }, "_genericBindings": [ "./Gem" ] } },
              "children": [ { "name": "Gem" } ] }
            """);
        shaker.Get<ZoRandomJitterAnimator>()!.StartShaking();
        Step(2);
        Assert.That((shaker.Transform.Position == Vector3.Zero, shaker.Transform.Children[0].Position == Vector3.Zero), Is.EqualTo((true, false)));
    }

    [Test]
    public void ATimelinePlaysUnderAnAnimator()
    {
        Play("ZoTweenTrack", At(0, 0.5, $$""" "class": "ZoTweenClip", "Start": [0, 0, 0], "End": [4, 0, 0], "Curve": {{Line}} """));
        _director.Pause();
        var animator = _director.Object.Add<ZoPlayableAnimator>();
        var animation = animator.AddAnimation("Slide", new ZoPlayableAnimationData(_director.Timeline, null));
        Assert.That(animation.BaseDuration, Is.EqualTo(0.5));
        animator.StartAnimation("Slide", 0f, setFirstFrameImmediately: true).Forget();
        Step(2);
        Assert.That(_gem.Transform.Position.X, Is.EqualTo(2f));
        Step(3);
        Assert.That((_gem.Transform.Position.X, animator.IsAnimating), Is.EqualTo((4f, false)));
    }

    [Test]
    public void AClipAssetPlaysAloneUnderAnAnimator()
    {
        var holder = Test.Read("""{ "Voice": {} }""");
        var animator = holder.Add<ZoPlayableAnimator>();
        var clip = new ZoOneShotZoAudioClip();
        var noted = new Noted();
        animator.AddAnimation("Noted", noted, []);
        animator.StartAnimation("Noted", 0f, setFirstFrameImmediately: true).Forget();
        Step(10);
        Assert.That(noted.Behaviour.Shots, Is.EqualTo(1), "also its end isn't another entry");
        Assert.That(clip.CreateStandaloneBehaviour(holder).GenericBinding, Is.SameAs(holder));
    }

    private sealed class Noted : ZoPlayableAsset
    {
        public readonly Shot Behaviour = new();

        public override Type? GenericBindingType => null;
        public override GenericBindingMode BindingMode => GenericBindingMode.BindInCode;
        public override double Duration => 0.5;
        public override Playable CreatePlayable(PlayableGraph graph, SceneObject owner) => throw new NotSupportedException();
        protected override ZoPlayableBehaviour CreateStandaloneBehaviourInternal(HostObject? owner) => Behaviour;
    }

    private sealed class Shot : ZoOneShotBehaviour
    {
        public int Shots { get; private set; }

        protected override void PlayOneShot()
        {
            base.PlayOneShot();
            Shots++;
        }
    }
}
