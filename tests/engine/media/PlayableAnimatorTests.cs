using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Zorlane.Engine.Tests;

/// <summary>Plays animations one after another. The object's position shows the current animation and its progress.</summary>
public sealed class PlayableAnimatorTests : MediaTest
{
    private TestAnimator _animator = null!;
    private List<string> _told = null!;

    public sealed class TestAnimator : ZoPlayableQueueableAnimator
    {
        public Action<string>? Stopped { get; set; }

        protected override void OnAnimationStopped(ZoPlayableAnimation anim, bool interrupted)
        {
            Stopped?.Invoke(anim.Name);
            base.OnAnimationStopped(anim, interrupted);
        }
    }

    [SetUp]
    public void MakeAnimator()
    {
        _told = [];
        _animator = Test.Host.Scenes.Create("Gem").Add<TestAnimator>();
        foreach (string clip in new[] { "A", "B", "Loop" })
            _animator.AddAnimation(clip, Load<Clip>(clip + ".clip"));
        foreach (string noop in new[] { "Nothing", "Pause" })
            _animator.AddAnimation(noop, new ZoPlayableAnimationData(Load<ZoNoopClip>(noop + ".settings"), null));
        _animator.AnimationEnded += (animation, interrupted) => _told.Add($"{animation.Name} {(interrupted ? "interrupted" : "ended")}");
    }

    private string Place => FormattableString.Invariant($"{_animator.Transform.LocalPosition.X:0.##} {_animator.Transform.LocalPosition.Y:0.##}");

    private void Start(string name, float delay = 0f) => _animator.StartAnimation(name, delay, setFirstFrameImmediately: true).Forget();

    private void Queue(string name) => _animator.QueueAnimation(ZoAnimator.StringToHash(name), null);

    /// <summary>The object's positions after each of the next frames.</summary>
    private string Watch(int frames)
    {
        var places = new List<string>();
        for (int i = 0; i < frames; i++)
        {
            Step();
            places.Add(Place);
        }
        return string.Join(" | ", places);
    }

    [Test]
    public void AnAnimationPlaysToItsEndAndIsTold()
    {
        Start("A");
        Assert.That(Watch(2), Is.EqualTo("1 0 | 2 0"));
        Assert.That((_animator.IsAnimating, _told.Count), Is.EqualTo((true, 0)));
        Assert.That(Watch(2), Is.EqualTo("3 0 | 3 0"));
        Assert.That(_told, Is.EqualTo(new[] { "A ended" }));
        Assert.That(_animator.IsAnimating, Is.False);
    }

    private sealed class PlayingState(ZoPlayableAnimator animator, Action done) : ZoState
    {
        public override string GetName() => "Playing";

        public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
        {
            StartLoop(Play, "Play", immediateFirstStep: true, ZoLoopPhase.Update);
            return ZoYield.ContinueImmediately;
        }

        private IEnumerator<ZoYieldInstruction?> Play()
        {
            yield return animator.StartAnimation("A", 0f, setFirstFrameImmediately: true);
            done();
        }
    }

    [Test]
    public void TheNextAnimationItsSoundAndTheWaitingStateComeInOneFrame()
    {
        var story = new List<string>();
        _animator.Stopped = name => story.Add($"{Test.Host.Clock.Frame} {name} stops");
        _ = new ZoStateMachine("Test", new PlayingState(_animator, () => story.Add($"{Test.Host.Clock.Frame} the state goes on")));
        Step();
        _animator.QueueAnimation(ZoAnimator.StringToHash("B"), Load<ZoAudioClip>("Click.settings"));
        int start = Test.Host.Clock.Frame;
        Step(2);
        Assert.That(Test.Played, Is.Empty);
        Step();
        Assert.That(story, Is.EqualTo(new[] { $"{start + 3} A stops", $"{start + 3} the state goes on" }));
        Assert.That(_animator.GetCurrentAnimationName(), Is.EqualTo("B"));
        Assert.That(Place, Is.EqualTo("0 0"), "its first frame shows at once");
        Assert.That(Test.Played, Has.Count.EqualTo(1));
        Assert.That(Watch(4), Is.EqualTo("0 1 | 0 2 | 0 3 | 0 4"));
    }

    [Test]
    public void AStartInterruptsAndEmptiesTheQueue()
    {
        Start("A");
        Queue("A");
        Step();
        Start("B");
        Assert.That(_told, Is.EqualTo(new[] { "A interrupted" }));
        Assert.That(_animator.HasQueuedAnimation("A"), Is.False);
        Step(5);
        Assert.That(_told, Is.EqualTo(new[] { "A interrupted", "B ended" }));
        Assert.That(_animator.IsAnimating, Is.False);
    }

    [Test]
    public void AListenerThatStartsSomethingKeepsTheAnimatorGoing()
    {
        _animator.AnimationEnded += (animation, _) =>
        {
            if (animation.Name == "A")
                Start("B", delay: 0.125f);
        };
        Start("A");
        Step(3);
        Assert.That(Watch(6), Is.EqualTo("0 1 | 0 2 | 0 3 | 0 4 | 0 4 | 0 4").Or.EqualTo("0 0 | 0 1 | 0 2 | 0 3 | 0 4 | 0 4"));
        Assert.That(_told, Is.EqualTo(new[] { "A ended", "B ended" }));
    }

    [Test]
    public void WhatAListenerStartsDuringAnotherStartMakesWay()
    {
        var late = default(ZoPlayableAnimation);
        _animator.Stopped = name =>
        {
            if (name != "A")
                return;
            Start("B");
            late = _animator.CurrentAnimation;
        };
        Start("A");
        Step();
        Start("Loop");
        Assert.That(late.GetPlayState(), Is.EqualTo(PlayState.Paused));
        Assert.That(_animator.CurrentAnimation.Name, Is.EqualTo("Loop"));
        Assert.That(Watch(2), Is.EqualTo("1 0 | 2 0"));
    }

    [TestCase(true, "3 0")]
    [TestCase(false, "1 0")]
    public void AStopFromOutsideIsOverAtOnce(bool setToEnd, string place)
    {
        Start("A");
        Step();
        Assert.That(_animator.AbortActiveAnimation(setToEnd), Is.True);
        Assert.That((_told.Count, _animator.IsAnimating, Place), Is.EqualTo((0, false, place)));
        Assert.That(_animator.StopActiveAnimation(setToEnd), Is.False);

        // A piece that returns to its pool is switched off in the same frame and starts again later.
        _animator.Object.Active = false;
        Step(3);
        _animator.Object.Active = true;
        Queue("B");
        Assert.That(Watch(2), Is.EqualTo("0 1 | 0 2"));
    }

    [Test]
    public void TheStartDelayHoldsTheSpeed()
    {
        _animator.Speed = 2f;
        Start("A", delay: 0.375f);
        Step(2);
        Assert.That((_animator.Speed, Place), Is.EqualTo((0f, "0 0")));
        Start("A", delay: 0.375f);
        Step(4);
        Assert.That(_animator.Speed, Is.EqualTo(2f));
        Assert.That(Place, Is.EqualTo("2 0"));
    }

    [Test]
    public void AStallAdvancesItByTheLongestStep()
    {
        _animator.LongestStep = (float)Frame;
        Start("A");
        Test.Step(1, 2 * Frame);
        Assert.That(Place, Is.EqualTo("1 0"));
        Assert.That(Watch(2), Is.EqualTo("2 0 | 3 0"));
    }

    [Test]
    public void BackwardsItBeginsAtTheEnd()
    {
        _animator.GetAnimation(ZoAnimator.StringToHash("A")).SetSpeed(-1.0);
        Start("A");
        Assert.That(Place, Is.EqualTo("3 0"));
        Assert.That(Watch(4), Is.EqualTo("2 0 | 1 0 | 0 0 | 0 0"));
        Assert.That(_told, Is.EqualTo(new[] { "A ended" }));
    }

    [Test]
    public void AtAnEndlessSpeedItIsOverInTheNextFrame()
    {
        Start("A");
        _animator.CurrentAnimation.SetSpeed(double.PositiveInfinity);
        _animator.Evaluate(0.0);
        Step();
        Assert.That((Place, _told.Count), Is.EqualTo(("3 0", 1)));
    }

    [Test]
    public void ALoopNeverEndsByItself()
    {
        bool isOver = false;
        _animator.StartLoop(Wait, "Wait", immediateFirstStep: true, ZoLoopPhase.Update);
        Step(20);
        _animator.StopActiveAnimation(setToEnd: false);
        Step(2);
        Assert.That(isOver, Is.False);

        IEnumerator<ZoYieldInstruction?> Wait()
        {
            yield return _animator.StartAnimation("Loop", 0f, setFirstFrameImmediately: true);
            isOver = true;
        }
    }

    [Test]
    public void ShowingAnotherAnimationsPoseStopsTheCurrentOne()
    {
        Start("A");
        Step();
        _animator.SetAnimationToEnd(_animator.GetAnimation(ZoAnimator.StringToHash("B")));
        Assert.That(Place, Is.EqualTo("0 4"));
        Assert.That(_told, Is.EqualTo(new[] { "A interrupted" }));
        Step(3);
        Assert.That(Place, Is.EqualTo("0 4"), "nothing writes on by itself");
    }

    [Test]
    public void APauseCountsAsAnimating()
    {
        Start("Pause", delay: 0.25f);
        Queue("A");
        Step(5);
        Assert.That((_animator.IsAnimating, _animator.GetCurrentAnimationName()), Is.EqualTo((true, "Pause")));
        Step();
        Assert.That(_animator.GetCurrentAnimationName(), Is.EqualTo("A"));

        Start("Pause");
        Queue("B");
        Assert.That(_animator.StopActiveAnimation(setToEnd: false), Is.True);
        Assert.That((_animator.IsAnimating, _animator.HasQueuedAnimation("B")), Is.EqualTo((false, true)), "an ended pause starts nothing");

        Start("Pause");
        Queue("B");
        Start("A");
        Step(2);
        Assert.That(_animator.GetCurrentAnimationName(), Is.EqualTo("A"), "a real start ends the pause for good");
    }

    [Test]
    public void EmptyAnimationsAreSkipped()
    {
        Start("A");
        Queue("Nothing");
        Queue("Nothing");
        Queue("B");
        Step(3);
        Assert.That((_animator.GetCurrentAnimationName(), Place), Is.EqualTo(("B", "0 0")));
        Start("Nothing");
        Assert.That((_animator.GetCurrentAnimationName(), _animator.IsAnimating), Is.EqualTo(("Nothing", false)));
    }

    [Test]
    public void UnknownAndDoubleNamesFail()
    {
        Start("A");
        Queue("B");
        Assert.That(() => Queue("C"), Throws.Exception.With.Message.EqualTo("No animation exists for hash=" + ZoAnimator.StringToHash("C")));
        Assert.That(_animator.HasQueuedAnimation("B"), Is.True);
        Assert.That(() => Start("C"), Throws.Exception);
        Assert.That(_animator.HasQueuedAnimation("B"), Is.False);
        Assert.That(() => _animator.AddAnimation("A", Load<Clip>("B.clip")), Throws.ArgumentException);
    }

    [Test]
    public void PlayingAllocatesNothing()
    {
        Start("Loop");
        Step(5);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Step(50);
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);
    }
}
