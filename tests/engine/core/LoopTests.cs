using System.Linq;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Tests;

public class LoopTests
{
    private SteppedLoops _loops = null!;
    private RecordedLog _log = null!;

    [SetUp]
    public void SetUp() => (_loops, _log) = (new(), new());

    [TearDown]
    public void TearDown()
    {
        _loops.Dispose();
        _log.Dispose();
    }

    [Test]
    public void LoopsRunInTheirOrderOnceAStep()
    {
        _loops.Start("a", () => ZoYield.Continue);
        _loops.Start("b", () => ZoYield.Stop);
        _loops.Start("c", () => null);
        _loops.Start("d", () => ZoYield.WaitForFrames(2));
        _loops.Step(4);
        Assert.That(_loops.Story, Is.EqualTo("abcd|a|ad|a|"));
        Assert.That(_loops.Runner.Count, Is.EqualTo(2));
    }

    [Test]
    public void ALoopStartedMeanwhileRunsInTheSameStepAndOnlyOnce([Values] bool immediately)
    {
        _loops.Start("a", () =>
        {
            _loops.Start(() => { _loops.Note("b"); return ZoYield.Continue; }, immediately);
            return ZoYield.Stop;
        });
        _loops.Start("c", () => ZoYield.Continue);
        _loops.Step(2);
        Assert.That(_loops.Story, Is.EqualTo(immediately ? "abc|cb|" : "acb|cb|"));
    }

    [Test]
    public void ASwitchLoopIsCalledWithItsLastCase()
    {
        _loops.Start(state =>
        {
            _loops.Note(state.ToString());
            return state < 2 ? ZoYield.SwitchCase(state + 1) : ZoYield.Continue;
        });
        _loops.Step(2);
        Assert.That(_loops.Story, Is.EqualTo("012|2|"));
    }

    [Test]
    public void RestartAndReplacePlayABodyFromItsBeginning()
    {
        int rounds = 0;
        _loops.Start(Count);
        _loops.Step(3);
        Assert.That(_loops.Story, Is.EqualTo("01|01|r|"));

        IEnumerator<ZoYieldInstruction> Count()
        {
            _loops.Note("0");
            yield return ZoYield.ContinueImmediately;
            _loops.Note("1");
            yield return ZoYield.Continue;
            yield return ++rounds < 2
                ? ZoYield.Restart
                : ZoYield.StopAndReplace(() => { _loops.Note("r"); return ZoYield.Continue; });
        }
    }

    [Test]
    public void AnOvershootIsTakenOffTheNextWait()
    {
        _loops.Start("a", () => ZoYield.WaitForSeconds(0.5f));
        _loops.Step(6, seconds: 0.2f);
        Assert.That(_loops.Story, Is.EqualTo("a|||a||a|")); // at 0.6 and 1.0
    }

    [Test]
    public void NoTimeToWaitGoesOnAtOnce()
    {
        _loops.Start("a", () => ZoYield.WaitForSeconds(0) + ZoYield.WaitForFrames(-1) + ZoYield.Continue);
        _loops.Step(2);
        Assert.That(_loops.Story, Is.EqualTo("a|a|"));
    }

    [TestCase(true, "a|||a|", false)]
    [TestCase(false, "a||a||", true)]
    public void AChainOnTheRightNeedsThen(bool isWithThen, string expected, bool isReported)
    {
        var reports = new List<string>();
        ZoAssert.FailureHeard = reports.Add;
        _loops.Start("a", () => isWithThen ? Tenth().Then(Tenth() + Tenth()) : Tenth() + (Tenth() + Tenth()));
        _loops.Step(4);
        ZoAssert.FailureHeard = null;
        Assert.That((_loops.Story, reports.Count > 0), Is.EqualTo((expected, isReported)), string.Join('\n', reports));

        static ZoYieldInstruction Tenth() => ZoYield.WaitForSeconds(0.1f);
    }

    [Test]
    public void ShortWaitsCatchUpWithASlowFrameAndGoOn()
    {
        _loops.Start("a", () => ZoYield.WaitForSecondsUnscaled(0.1f));
        _loops.Step();
        _loops.Step(seconds: 1);
        _loops.Step(4, seconds: 0.05f);
        Assert.That(_loops.Story, Is.EqualTo("a|" + new string('a', 19) + "|a||a||"));
    }

    [Test]
    public void TheFixedPhaseCountsItsOwnTime()
    {
        _loops.Clock.FixedDelta = 0.5f;
        _loops.Clock.Phase = ZoLoopPhase.FixedUpdate;
        _loops.Start("a", () => ZoYield.WaitForSeconds(1));
        _loops.Step(3);
        Assert.That(_loops.Story, Is.EqualTo("a||a|"));
    }

    // Frames are counted from the creation of an instruction, which is the first frame for all of them here.
    [Test]
    public void ChainsWaitOneAfterTheOther()
    {
        _loops.Start(Routine);
        _loops.Step(4);
        Assert.That(_loops.Story, Is.EqualTo("ab|c|end||"));

        IEnumerator<ZoYieldInstruction> Routine()
        {
            yield return Child("a", ZoYield.Stop) + Child("b", ZoYield.Continue + ZoYield.Stop) + Child("c", ZoYield.WaitForFrames(2) + ZoYield.Stop);
            _loops.Note("end");
        }

        ZoYieldInstruction Child(string letter, ZoYieldInstruction wait) =>
            ZoYield.WaitForLoop(() => { _loops.Note(letter); return wait; }, letter);
    }

    [Test]
    public void AHandleKeepsAnEndedLoopAndCanPlayItAgain()
    {
        var handle = _loops.Start("a", () => ZoYield.Stop).CreateHandle();
        var loop = handle.Loop!;
        _loops.Step();
        Assert.That((handle.Playing, handle.Stopped, loop.GetStatusString()), Is.EqualTo((false, true, "(limbo)")));
        handle.Start();
        _loops.Step();
        handle.Dispose();
        _loops.Step();
        Assert.That((_loops.Story, _loops.Runner.Count, loop.Id), Is.EqualTo(("a|a||", 0, ZoLoopHandle.UnassignedId)));
    }

    [Test]
    public void AReleasedHandleEndsItsLoopAndNoOther()
    {
        var handle = _loops.Start("a", () => ZoYield.Continue).CreateHandle();
        _loops.Step();
        handle.Dispose();
        _loops.Step();
        _loops.Start("b", () => ZoYield.Continue); // in the same node
        handle.Stop();
        _loops.Step(2);
        Assert.That(_loops.Story, Is.EqualTo("a||b|b|"));
    }

    [Test]
    public void AWaitForAPausedLoopEndsAtOnce()
    {
        var waited = _loops.Start("a", () => ZoYield.Continue);
        _loops.Start(Routine);
        _loops.Step(2);
        waited.Loop.Paused = true;
        _loops.Step(2);
        Assert.That((_loops.Story, _loops.Runner.Count), Is.EqualTo(("a|a|end||", 0)));

        IEnumerator<ZoYieldInstruction> Routine()
        {
            yield return ZoYield.WaitForLoop(waited);
            _loops.Note("end");
        }
    }

    [Test]
    public void PausingTheControllerEndsTheWalk()
    {
        _loops.Start("a", () =>
        {
            _loops.Runner.Paused = true;
            return ZoYield.Continue;
        });
        _loops.Start("b", () => ZoYield.Continue);
        _loops.Step(2);
        _loops.Runner.Paused = false;
        _loops.Start("c", () => ZoYield.Continue);
        _loops.Step();
        Assert.That(_loops.Story, Is.EqualTo("a||a|"));
    }

    [Test]
    public void AFailureIsLoggedAndEverythingElseGoesOn()
    {
        _loops.Start("a", () => _loops.Clock.Frame == 1 ? throw new InvalidOperationException("no gem") : ZoYield.Continue);
        _loops.Start(Routine);
        _loops.Start("c", () => ZoYield.Continue);
        _loops.Step(2);
        Assert.That(_loops.Story, Is.EqualTo("abc|ac|"));
        Assert.That(_loops.Runner.Count, Is.EqualTo(2));
        Assert.That(_log.Has("Loop Test->update failed in frame 1."));
        Assert.That(_log.Has("Loop Test->routine failed in frame 1."));

        IEnumerator<ZoYieldInstruction> Routine()
        {
            _loops.Note("b");
            yield return ZoYield.ContinueImmediately;
            throw new InvalidOperationException("no board");
        }
    }

    [Test]
    public void AFailedChildFailsWhoeverWaitsForIt()
    {
        _loops.Start(Routine);
        _loops.Start("c", () => ZoYield.Continue);
        _loops.Step(3);
        Assert.That((_loops.Story, _loops.Runner.Count), Is.EqualTo(("c|c|c|", 1)));
        Assert.That(_log.Lines.Count(line => line.Text == "no gem"), Is.EqualTo(1));

        IEnumerator<ZoYieldInstruction> Routine()
        {
            yield return ZoYield.WaitForLoop(Child, "child");
            _loops.Note("went on");
        }

        IEnumerator<ZoYieldInstruction> Child()
        {
            yield return ZoYield.Continue;
            throw new InvalidOperationException("no gem");
        }
    }

    [TestCase(9_999, false)]
    [TestCase(10_000, true)]
    public void ABodyThatNeverWaitsIsReported(int calls, bool reported)
    {
        int count = 0;
        _loops.Start(() => ++count < calls ? ZoYield.ContinueImmediately : ZoYield.Continue);
        _loops.Step();
        Assert.That(count, Is.EqualTo(calls));
        Assert.That(_log.Has("Infinite Loop Detected in Loop update; YieldInstruction=ContinueImmediately"), Is.EqualTo(reported));
    }

    [Test]
    public void ABodyMayDisposeItsOwnController()
    {
        _loops.Start(Routine);
        _loops.Start("b", () => ZoYield.Continue);
        _loops.Step(2);
        Assert.That((_loops.Story, _loops.Runner.Count, _log.Lines.Count), Is.EqualTo(("a||", 0, 0)));

        IEnumerator<ZoYieldInstruction> Routine()
        {
            _loops.Note("a");
            _loops.Runner.Dispose();
            yield return ZoYield.Continue;
        }
    }

    [Test]
    public void DumpsAndCountsShowWhoWaits()
    {
        _loops.Start("", () => ZoYield.Continue);
        _loops.Start("", () => ZoYield.Stop).CreateHandle();
        _loops.Start(() => ZoYield.WaitForLoop(() => ZoYield.Continue, "child"));
        _loops.Step(2);
        var all = ZoLoopStats.StatsFilter.Playing | ZoLoopStats.StatsFilter.Waiting | ZoLoopStats.StatsFilter.Limbo | ZoLoopStats.StatsFilter.Controllers;
        Assert.That(_loops.Runner.ToLogString("", all, nameFilter: null), Is.EqualTo("""
            [Test] (playing)
               update (playing)
               update (limbo)
                  [WaitForLoop] (playing)
                     child (playing)
               update (playing) (waiting)
            """));
        Assert.That(
            _loops.Runner.GetLoopStats(new()).ToString(all | ZoLoopStats.StatsFilter.Alive),
            Is.EqualTo("Playing: 4;  Waiting: 1;  Limbo: 1;  Controllers: 2;  Alive: 8"));
    }

    [Test]
    public void SteppingAllocatesNothing()
    {
        for (int i = 0; i < 100; i++)
        {
            _loops.Start(() => ZoYield.Continue);
            _loops.Start(() => ZoYield.WaitForSeconds(0.25f));
            _loops.Start(() => ZoYield.WaitForFrames(3) + ZoYield.Continue);
        }
        Step(50);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Step(50);
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);

        void Step(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                _loops.Clock.Frame++;
                _loops.Clock.Delta = 0.1f;
                _loops.Runner.StepLoops(ZoLoopPhase.Update);
            }
        }
    }
}
