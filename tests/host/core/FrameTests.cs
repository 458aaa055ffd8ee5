/*
 * Drives a host by hand, one step at a time, and checks which hooks run, in what order and at what
 * clock time. Components write short words into a shared static list; a test steps the host, then
 * takes the list as one comma-separated text, which also empties it for the next check. The first
 * step is frame 1, and the clock stands at 0 before it. A step without a given length lasts 1/60
 * s, which holds two fixed steps of 1/120 s, and the expected frame numbers rest on that.
 */
namespace Zorlane.Host.Tests;

public sealed class FrameTests : HostTest
{
    /// <summary>
    /// Static, so that the nested components can write to it without a reference to the test. It
    /// therefore outlasts a test and has to be emptied before the next one.
    /// </summary>
    private static readonly List<string> _calls = [];

    [SetUp]
    public void ClearCalls() => _calls.Clear();

    private sealed class Listener : Component
    {
        public Action? Updating { get; set; }

        /// <summary>
        /// The routine runs up to its first wait right here. The call is due 0.05 s later, which is
        /// 3 frames of 1/60 s, hence "call 3" in the tests.
        /// </summary>
        protected internal override void OnWake()
        {
            Run(Routine());
            CallLater(0.05f, () => _calls.Add($"call {Host.Clock.Frame}"));
        }

        protected internal override void OnStart() => _calls.Add("start");
        protected internal override void OnFixedStep() => _calls.Add("fixed");

        /// <summary>
        /// The word is written before the test's action runs, so it is there even when the action
        /// throws.
        /// </summary>
        protected internal override void OnUpdate()
        {
            _calls.Add("update");
            Updating?.Invoke();
        }

        protected internal override void OnLateUpdate() => _calls.Add("late");
        protected internal override void OnOverlay() => _calls.Add("overlay");
        protected internal override void OnFocus(bool gained) => _calls.Add($"focus {gained}");
        protected internal override void OnPause(bool paused) => _calls.Add($"pause {paused}");
        protected internal override void OnQuit() => _calls.Add("quit");

        /// <summary>
        /// Goes through three kinds of wait in turn. The finally block also runs when the routine
        /// is dropped at a wait, so "ended" marks both ways out.
        /// </summary>
        private IEnumerator<Wait> Routine()
        {
            try
            {
                _calls.Add("routine");
                yield return Wait.Frame;
                _calls.Add("next frame");
                yield return Wait.EndOfFrame;
                _calls.Add("end of frame");
                yield return Wait.Seconds(0.5f);
                _calls.Add($"seconds {Host.Clock.Frame}");
            }
            finally
            {
                _calls.Add("ended");
            }
        }
    }

    /// <summary>
    /// Counts hooks instead of naming them: a frame adds 2 plus its number of fixed steps. It
    /// builds no strings, so the memory test can use it too.
    /// </summary>
    private sealed class Idler : Component
    {
        public int Updates { get; private set; }
        protected internal override void OnFixedStep() => Updates++;
        protected internal override void OnUpdate() => Updates++;
        protected internal override void OnLateUpdate() => Updates++;
    }

    [Test]
    public void EachFrameHasTheSameOrder()
    {
        var listener = _test.Host.Scenes.Create("it").Add<Listener>();
        // OnWake has run by the time Add returns, so the routine's first word is there before any
        // step.
        Assert.That(_calls.TakeAll(), Is.EqualTo("routine"));
        _test.Step();
        Assert.That(_calls.TakeAll(), Is.EqualTo("focus True, start, update, next frame, late, overlay, end of frame"));
        _test.Step();
        Assert.That(_calls.TakeAll(), Is.EqualTo("fixed, fixed, update, late, overlay"));
        _test.Step();
        Assert.That(_calls.TakeAll(), Is.EqualTo("fixed, fixed, update, call 3, late, overlay"));

        // Half a second, starting with frame 1.
        _test.StepUntil(() => _calls.Contains("ended"), 1);
        Assert.That(_calls, Has.Member("seconds 31"));
        Assert.That(listener.Object.ActiveInTree);
    }

    /// <summary>
    /// Disabling the component drops the routine at its first wait, hence "ended" without "next
    /// frame". The delayed call survives that and is the only word of four steps, since a disabled
    /// component gets neither start nor update.
    /// </summary>
    [Test]
    public void ARoutineEndsWithItsComponentADelayedCallOnlyWithItsLife()
    {
        var listener = _test.Host.Scenes.Create("it").Add<Listener>();
        listener.Enabled = false;
        Assert.That(_calls.TakeAll(), Is.EqualTo("routine, ended"));
        _test.Step(4);
        Assert.That(_calls.TakeAll(), Is.EqualTo("call 3"));
    }

    [Test]
    public void TimeIsClampedAndScaled()
    {
        var clock = _test.Host.Clock;
        var idler = _test.Host.Scenes.Create("it").Add<Idler>();
        _test.Step();
        int before = idler.Updates;
        _test.Step(seconds: 100);
        // The 100 s are cut to 1/3 s, which is 40 fixed steps; OnUpdate and OnLateUpdate make it
        // 42.
        Assert.That((clock.Frame, clock.Delta, clock.UnscaledDelta, idler.Updates - before), Is.EqualTo((2, 1 / 3f, 1 / 3f, 42)));

        clock.TimeScale = 0;
        double now = clock.Now;
        _test.Step(seconds: 0.1);
        // While time stands still a frame has no fixed step but keeps its two other hooks: 42 + 2
        // = 44.
        Assert.That((clock.Now, clock.Delta, clock.UnscaledDelta, idler.Updates - before), Is.EqualTo((now, 0f, 0.1f, 44)));
        clock.TimeScale = 0.5f;
        _test.Step(seconds: 0.1);
        // At half speed 0.1 s gives 0.05 s of game time, so 6 fixed steps and 2 other hooks: 44 +
        // 8 = 52. A fixed step remains 1/120 s of game time, but now spans 1/60 s of real time.
        Assert.That((clock.Delta, clock.FixedDelta, clock.UnscaledFixedDelta, idler.Updates - before), Is.EqualTo((0.05f, 1 / 120f, 1 / 60f, 52)));
    }

    [Test]
    public void WhileMinimisedNoTimePasses()
    {
        _test.Host.Scenes.Create("it").Add<Listener>();
        _test.Step(2);
        _calls.TakeAll();
        _test.Send(new(WindowEventKind.FocusLost));
        _test.Send(new(WindowEventKind.Minimised));
        _test.Step(10);
        // Two frames came before, and the ten steps add just one. It reports both events but runs
        // no update.
        Assert.That((_calls.TakeAll(), _test.Host.Clock.Frame), Is.EqualTo(("focus False, pause True", 3)));
        _test.Send(new(WindowEventKind.Restored));
        _test.Step();
        // The step that reports the return has no update yet; the one after it does.
        Assert.That(_calls.TakeAll(), Is.EqualTo("pause False"));
        _test.Step();
        Assert.That(_calls.TakeAll(), Does.Contain("update"));
    }

    /// <summary>
    /// A throwing hook costs the component that one call. Its own OnLateUpdate still follows, as
    /// does the other object's, which makes two "late".
    /// </summary>
    [Test]
    public void AnExceptionIsLoggedAndEverythingElseGoesOn()
    {
        var bad = _test.Host.Scenes.Create("bad").Add<Listener>();
        bad.Updating = () => throw new InvalidOperationException("no");
        _test.Host.Scenes.Create("good").Add<Listener>();
        _test.Step();
        Assert.That(_test.Errors, Is.EqualTo(new[] { "bad Listener OnUpdate, frame 1: InvalidOperationException: no" }));
        Assert.That(_calls.FindAll(line => line == "late"), Has.Count.EqualTo(2));
    }

    /// <summary>
    /// A kind of null means that the game itself calls Quit with the exit code; closing the window
    /// gives 0.
    /// </summary>
    [TestCase(WindowEventKind.CloseAsked, 0)]
    [TestCase(null, 3)]
    public void EveryWayOutCallsOnQuitAndSaves(WindowEventKind? kind, int exitCode)
    {
        var host = _test.Host;
        host.Scenes.Create("it").Add<Listener>().Updating = () => host.Preferences.Set("played", 1);
        // One frame must run first, because the preference that is looked for in the file is set
        // during OnUpdate.
        _test.Step();
        _calls.TakeAll();
        if (kind is { } way)
            _test.Send(new(way));
        else
            host.Quit(exitCode);
        // Tuples are evaluated from left to right, so Step has run before the exit code and the
        // words are read.
        Assert.That((host.Step(0.01), host.ExitCode, _calls.TakeAll()), Is.EqualTo((false, exitCode, "quit")));
        Assert.That(File.ReadAllText(Path.Combine(host.Files.Persistent, "preferences.json")), Does.Contain("played"));
        Assert.That(host.Step(0.01), Is.False);
    }

    [Test]
    public void AStartThatFailsEndsTheGame()
    {
        _test.Host.Start(() => throw new InvalidOperationException("no level"), "Assets/Scenes/None.host");
        Assert.That((_test.Host.Step(0.01), _test.Host.ExitCode, _test.Errors[0]), Is.EqualTo((false, 1, "the game's start, frame 0: InvalidOperationException: no level")));
    }

    [Test]
    public void IdleFramesAllocateNothing()
    {
        for (int i = 0; i < 50; i++)
            _test.Host.Scenes.Create("it").Add<Idler>();
        // These frames are a warm-up: what they allocate isn't counted.
        _test.Step(10);
        long before = GC.GetAllocatedBytesForCurrentThread();
        _test.Step(100);
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);
    }
}
