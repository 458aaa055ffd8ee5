namespace Zorlane.Host.Tests;

/// <summary>Tests the calls that clips and tracks receive from a timeline as its playback position moves.</summary>
public sealed class DirectorTests : HostTest
{
    private static readonly List<string> _calls = [];

    private Director _director = null!;

    private sealed class NotingBehaviour : PlayableBehaviour
    {
        public string Name { get; init; } = "";

        protected internal override void OnClipPlays(Playable playable, FrameInfo info) => _calls.Add($"{Name}+");
        protected internal override void OnClipPauses(Playable playable, FrameInfo info) => _calls.Add($"{Name}-");
        protected internal override void OnPrepareFrame(Playable playable, FrameInfo info) => _calls.Add(FormattableString.Invariant($"{Name}@{playable.Time:0.##}"));
    }

    private sealed class NotingAsset : PlayableAsset
    {
        public override Playable CreatePlayable(PlayableGraph graph, SceneObject owner) => graph.Add(new NotingBehaviour { Name = Name });
    }

    private sealed class NotingMixer : PlayableBehaviour
    {
        protected internal override void OnProcessFrame(Playable playable, FrameInfo info, HostObject? bound)
        {
            var weights = new List<string>();
            for (int i = 0; i < playable.InputCount; i++)
                weights.Add(FormattableString.Invariant($"{playable.GetWeight(i):0.#}"));
            _calls.Add($"[{string.Join(' ', weights)}]{bound?.Name}");
        }
    }

    private sealed class NotingTrack : Track
    {
        protected internal override Type? BoundType => typeof(Body);
        public override Playable CreateMixer(PlayableGraph graph, SceneObject owner, int inputs) => graph.Add(new NotingMixer(), inputs);
    }

    [SetUp]
    public void MakeTimeline()
    {
        _calls.Clear();
        var target = _test.Host.Scenes.Create("Gem");
        target.Add<Body>();
        _director = _test.Host.Scenes.Create("Stage").Add<Director>();
        // A from 0 to 1, B from 1 to 1.25, and C from 1.5 to 2 with half its weight at the beginning.
        _director.Timeline = new Timeline { Tracks = [new NotingTrack { Clips = [Clip("A", 0, 1), Clip("B", 1, 0.25), Clip("C", 1.5, 0.5, easeIn: 0.5)] }] };
        _director.Bound.Add(target);
    }

    private static TimelineClip Clip(string name, double start, double duration, double easeIn = 0) =>
        new() { Start = start, Duration = duration, EaseIn = easeIn, Asset = new NotingAsset { Name = name } };

    private string TakeCalls(double? seconds = null)
    {
        _calls.Clear();
        if (seconds is { } step)
            _test.Step(1, step);
        else
            _director.Evaluate();
        return string.Join(' ', _calls);
    }

    [Test]
    public void TheHeadEntersLeavesAndJumps()
    {
        _director.Play();
        Assert.That(TakeCalls(0.25), Is.EqualTo("A+ A@0.25 [1 0 0]Gem"));
        Assert.That(TakeCalls(0.25), Is.EqualTo("A@0.5 [1 0 0]Gem"));
        _director.Time = 1.25;
        Assert.That(TakeCalls(), Is.EqualTo("A- B+ B- [0 0 0]Gem"), "the play head jumped over B");
        _director.Time = 1.5;
        Assert.That(TakeCalls(0.25), Is.EqualTo("C+ C@0.25 [0 0 0.5]Gem"));
        _director.Pause();
        Assert.That(_calls[^1], Is.EqualTo("C-"));
        _director.Pause();
        Assert.That(_calls, Has.Count.EqualTo(4), "the end of a clip is reported only once");
        Assert.That(TakeCalls(0.25), Is.Empty);
    }

    [TestCase(WrapMode.Hold, "C@0.5 [0 0 1]Gem", 2.0, PlayState.Playing)]
    [TestCase(WrapMode.None, "C- [0 0 0]Gem", 0.0, PlayState.Paused)]
    [TestCase(WrapMode.Loop, "C- A+ A@0.13 [1 0 0]Gem", 0.125, PlayState.Playing)]
    public void TheWrapModeDecidesWhatHappensAtTheEnd(WrapMode wrap, string expected, double time, PlayState state)
    {
        _director.Wrap = wrap;
        _director.Time = 1.875;
        _director.Evaluate();
        _director.Play();
        Assert.That(TakeCalls(0.25), Is.EqualTo(expected));
        Assert.That((_director.Time, _director.State), Is.EqualTo((time, state)));
    }

    [Test]
    public void AGraphMovesADirector()
    {
        var graph = new PlayableGraph();
        var playable = graph.Add(_director);
        graph.AddOutput("Animation", _test.Host.Scenes.Create("Animator").Add<Animator>()).Source = playable;
        _calls.Clear();
        graph.Evaluate(0.5f);
        playable.State = PlayState.Paused;
        Assert.That(string.Join(' ', _calls), Is.EqualTo("A+ A@0.5 [1 0 0]Gem A-"));
    }
}
