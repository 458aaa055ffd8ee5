/*
 * Checks the countdown of a five-minute puzzle timer: when it runs, what it shows and which
 * warnings, ticks and looks of its plate go with it. Before each test a timer object is read from
 * JSON and reset to its full time; the tests then start, pause or stop it and step the host by
 * whole or half seconds. A frame is exactly a sixteenth of a second, so remaining times can be
 * compared without tolerance. The shown text rounds down: with 298.5 seconds left it reads 4:58.
 */
using System.Linq;
using Lumbrel.Presentation;
using Zorlane.Host;

namespace Lumbrel.Tests.Presentation;

public sealed class TimerTests : ViewTest
{
    /// <summary>
    /// Frames in a second; it has to agree with the length of a frame in the base class.
    /// </summary>
    private const int Second = 16;

    private LuPuzzleTimerView _timer = null!;
    private RichLabel _text = null!;
    private RichLabel _warning = null!;

    /// <summary>
    /// NUnit runs the base class's set-up first, so the host exists here. In the JSON "." stands
    /// for the timer's own object, whose label shows the time, and "./Warning" for its child.
    /// </summary>
    [SetUp]
    public void ReadTimer()
    {
        var timer = Test.Read("""
            {
              "name": "Timer", "RichLabel": {},
              "LuLevelTimerTextChoices": { "_minutesAndSeconds": "{0}:{1:00}", "_minutes": "{0} minutes", "_minutesSingular": "{0} minute" },
              "LuPuzzleTimerView": { "_text": ".", "_warningText": "./Warning", "_warningAnimator": "./Warning", "_textChoices": ".", "_tickSound": "Test/Click.settings", "_doneSound": "Test/Click.settings", "_plate": "." },
              "Animator": { "States": { "class": "StateMachine", "Steps": [ { "Name": "Calm" }, { "Name": "Beats" }, { "Name": "Over" } ] } },
              "children": [ { "name": "Warning", "RichLabel": {}, "LuInOutAnimator": { "Mode": "InReversedForOut", "InAnimation": "Test/Fade.clip" } } ]
            }
            """);
        _timer = timer.Get<LuPuzzleTimerView>()!;
        _text = timer.Get<RichLabel>()!;
        _warning = timer.Transform.Children[0].Object.Get<RichLabel>()!;
        _timer.ResetTimer();
    }

    [Test]
    public void FullTimeWaitsForTheFirstSpin()
    {
        // Leaving before the first spin must not give a bonus for more time than a match has.
        Step(20 * Second);
        _timer.Pause();
        Step(20 * Second);
        Assert.That((_text.Text, _timer.GetRemainingTime(), _timer.IsExpired(), _timer.IsPaused), Is.EqualTo(("5:00", 300f, false, false)));
    }

    [Test]
    public void FullTimeIsShownWholeAtAnyMoment()
    {
        // The odd scale makes the clock advance by 0.023125 seconds a frame, which a float cannot
        // hold exactly. Because the text rounds down, a remainder slightly under 300 would read
        // 4:59.
        Test.Host.Clock.TimeScale = 0.37f;
        for (int step = 0; step < 300; step++)
        {
            Step(1);
            _timer.ResetTimer();
            Assert.That(_text.Text, Is.EqualTo("5:00"), $"step {step}");
        }
    }

    [Test]
    public void PausesCostNothing()
    {
        _timer.StartTimer();
        Step(30 * Second);
        _timer.Pause();
        Step(30 * Second);

        // The level ends while the pause dialog is open.
        _timer.Pause();
        Step(10 * Second);
        Assert.That((_text.Text, _timer.GetRemainingTime(), _timer.IsExpired()), Is.EqualTo(("4:30", 270f, false)));
        _timer.Resume();
        _timer.Resume();
        Step(10 * Second);
        Assert.That((_text.Text, _timer.GetRemainingTime()), Is.EqualTo(("4:20", 260f)));
        Test.Host.Clock.TimeScale = 0f;
        Step(10 * Second);
        Assert.That(_timer.GetRemainingTime(), Is.EqualTo(260f), "behind the panel for those who were away");
        Test.Host.Clock.TimeScale = 1f;
        _timer.Stop();
        Step(10 * Second);
        Assert.That(_timer.GetRemainingTime(), Is.EqualTo(260f));
    }

    [Test]
    public void WarnsEachMinuteAndTicksAtTheEnd()
    {
        var warnings = new List<string>();
        _timer.StartTimer();
        // The half second puts each sample in the middle of a shown second, away from the moment
        // at which the text changes.
        Step(Second / 2);
        for (int second = 0; second < 290; second++)
        {
            if (_warning.Object.Active)
                warnings.Add($"{_text.Text} {_warning.Text}");
            Step(Second);
        }
        Assert.That(warnings, Is.EqualTo(new[] { "4:00 4 minutes", "3:00 3 minutes", "2:00 2 minutes", "1:00 1 minute" }));
        Assert.That(Test.Played, Has.Count.EqualTo(1), "nine seconds and a half are left");

        // 136 frames are 8.5 seconds, which leaves exactly 1. Ticks come when the shown second
        // changes, from 9 down to 0: at 1.0 nine have sounded, at 0.0 all ten.
        Step(17 * Second / 2);
        Assert.That((_text.Text, Test.Played.Count), Is.EqualTo(("0:01", 9)));
        Step(Second);
        Assert.That((_text.Text, Test.Played.Count, _timer.IsExpired()), Is.EqualTo(("0:00", 10, false)));
        // Zero itself does not count as expired; the time must first fall below it, which one more
        // frame does by 0.0625.
        Step();
        Assert.That((_timer.IsExpired(), _timer.GetRemainingTime()), Is.EqualTo((true, -0.0625f)));
    }

    [Test]
    public void ThePlateBeatsInTheLastTenSeconds()
    {
        var looks = new List<string>();
        _timer.StartTimer();
        Step(Second / 2);
        for (int second = 300; second > 0; second--)
        {
            Step(Second);
            string look = FindLook();
            // An entry is added when the look changes, with the text at that moment. At 0.5
            // seconds the text is already 0:00 but the plate still beats; the sample at -0.5 adds
            // "0:00 Over".
            if (looks.Count == 0 || !looks[^1].EndsWith(look, StringComparison.Ordinal))
                looks.Add($"{_text.Text} {look}");
        }
        // No frame is stepped after the reset, so both text and plate must return at once.
        _timer.ResetTimer();
        looks.Add($"{_text.Text} {FindLook()}");
        Assert.That(looks, Is.EqualTo(new[] { "4:58 Calm", "0:10 Beats", "0:00 Over", "5:00 Calm" }));
    }

    /// <summary>
    /// The animator reports its state as a hash, so the known names are hashed and compared. A
    /// state outside these three makes First throw.
    /// </summary>
    private string FindLook()
    {
        int look = _timer.Object.Get<Animator>()!.Current!.Value.Name;
        return new[] { "Calm", "Beats", "Over" }.First(name => NameHash.Of(name) == look);
    }
}
