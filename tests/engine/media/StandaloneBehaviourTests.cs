using System.Globalization;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Zorlane.Engine.Tests;

/// <summary>Checks the calls that a behaviour receives without a timeline.</summary>
public sealed class StandaloneBehaviourTests : MediaTest
{
    private sealed class Noting : ZoPlayableBehaviour
    {
        public string Told { get; private set; } = "";

        public string Take()
        {
            string told = Told.Trim();
            Told = "";
            return told;
        }

        public override void OnEnter(IZoPlayable playable, ZoFrameData info) => Told += "enter ";
        public override void OnExit(IZoPlayable playable, ZoFrameData info, bool exitedForward) => Told += exitedForward ? "exit> " : "<exit ";
        public override void DoBehaviourPlay(IZoPlayable playable, ZoFrameData info) => Told += "play ";
        public override void DoBehaviourPause(IZoPlayable playable, ZoFrameData info) => Told += "pause ";
        public override void DoProcessFrame(IZoPlayable playable, ZoFrameData info, object? playerData, float deltaTime, float weight) =>
            Told += deltaTime.ToString("0.##", CultureInfo.InvariantCulture) + " ";
    }

    private static ZoTimelineReplacement Make(double duration, out Noting behaviour)
    {
        behaviour = new Noting { StandaloneClipData = new ZoTimelineClipData(0.0, duration) };
        return new ZoTimelineReplacement([behaviour], duration);
    }

    [TestCase(1.0, 1.0, "enter 0.4 | 0.4 | exit> 0.4 | 0.4")]
    [TestCase(1.0, 2.0, "enter 0.8 | exit> 0.8 | 0.8 | 0.8")]
    [TestCase(1.0, -1.0, "-0.4 | -0.4 | -0.4 | -0.4")]
    [TestCase(0.0, 1.0, "0.4 | 0.4 | 0.4 | 0.4", TestName = "An empty span is never entered")]
    public void TheHeadEntersAndLeaves(double duration, double speed, string expected)
    {
        var replacement = Make(duration, out var behaviour);
        replacement.SetSpeed(speed);
        var told = new List<string>();
        for (int i = 0; i < 4; i++)
        {
            replacement.Evaluate(0.4);
            told.Add(behaviour.Take());
        }
        Assert.That(string.Join(" | ", told), Is.EqualTo(expected));
    }

    [Test]
    public void PlayAndPauseAreToldOnce()
    {
        var replacement = Make(1.0, out var behaviour);
        replacement.SetPlayState(PlayState.Playing);
        replacement.SetPlayState(PlayState.Playing);
        Assert.That(behaviour.Take(), Is.EqualTo("enter play"));
        behaviour.Play(replacement, default);
        Assert.That(behaviour.Take(), Is.EqualTo("play"));
        replacement.SetPlayState(PlayState.Paused);
        Assert.That(behaviour.Take(), Is.EqualTo("exit> pause"));
        behaviour.Pause(replacement, default);
        Assert.That(behaviour.Take(), Is.EqualTo("pause"));
        Assert.That(() => replacement.GetPlayable(), Throws.Exception.With.Message.EqualTo("Not valid when !IsHostPlayable"));
    }

    [Test]
    public void FrameRecordsOfOneFrameShareAnId()
    {
        ulong first = new ZoFrameData(isTemporary: true).frameId;
        Assert.That(new ZoFrameData(isTemporary: true).frameId, Is.EqualTo(first));
        Step();
        Assert.That(new ZoFrameData(isTemporary: true).frameId, Is.EqualTo(first + 1));
    }

    [Test]
    public void AHandleIsItsName()
    {
        var replacement = Make(2.0, out _);
        var animation = new ZoPlayableAnimation("Idle", replacement, 2.0, Load<ZoNoopClip>("Pause.settings"));
        var other = new ZoPlayableAnimation("Idle", Make(1.0, out _), double.PositiveInfinity, Load<ZoNoopClip>("Pause.settings"));
        Assert.That(animation == other && animation.Equals((object)other), Is.True);
        Assert.That((other.Duration(), other.IsAtEnd()), Is.EqualTo((double.PositiveInfinity, false)));

        var copy = animation;
        copy.SetTime(1.5);
        replacement.SetTime(0.5);
        Assert.That((copy.GetTime(), animation.GetTime()), Is.EqualTo((1.5, 0.5)), "a time that was set belongs to its copy until that is evaluated");
        copy.Evaluate(0.0);
        Assert.That(animation.GetTime(), Is.EqualTo(1.5));

        animation.SetSpeed(-1.0);
        animation.SetToBeginning();
        Assert.That((animation.GetTime(), animation.IsAtEnd(), animation.Duration()), Is.EqualTo((2.0, false, 2.0)));
        Assert.That(animation.ToString(), Is.EqualTo("Name: Idle; BaseDuration: 2; Speed: -1; Duration: 2; Time=2"));
        Assert.That(default(ZoPlayableAnimation).ToString(), Is.EqualTo("ZoPlayableAnimation (Invalid)"));
    }
}
