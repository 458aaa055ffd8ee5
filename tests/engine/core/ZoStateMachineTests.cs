using System.Linq;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Zorlane.Engine.Tests;

public class ZoStateMachineTests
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

    /// <summary>Records its hooks. The test chooses the instructions that they return.</summary>
    private sealed class NotingState(SteppedLoops loops, string name) : ZoState
    {
        public override string GetName() => name;

        public Func<ZoYieldInstruction?> OnStart { get; init; } = () => ZoYield.ContinueImmediately;
        public Func<IZoButton, ZoYieldInstruction?> OnClick { get; init; } = _ => ZoYield.ContinueImmediately;

        public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
        {
            loops.Note($"{name}.start({prevStateName},{dataFromPrevState}) ");
            return OnStart();
        }

        public override void DoInitializeUpdateLoop() => loops.Note($"{name}.init ");
        public override void DoPause(string nextStateName) => loops.Note($"{name}.pause({nextStateName}) ");
        public override void DoStop(string nextStateName) => loops.Note($"{name}.stop({nextStateName}) ");

        public override ZoYieldInstruction? DoResume(string prevStateName, object? dataFromPrevState)
        {
            loops.Note($"{name}.resume({prevStateName},{dataFromPrevState}) ");
            return ZoYield.ContinueImmediately;
        }

        public override ZoYieldInstruction? DoProcessButtonClick(IZoButton button)
        {
            loops.Note("click ");
            return OnClick(button);
        }

        /// <summary>Adds a loop that records a word in each frame and then returns the test's instruction.</summary>
        public NotingState With(string word, Func<ZoYieldInstruction?> body)
        {
            StartLoop(
                () =>
                {
                    loops.Note(word + " ");
                    return body();
                },
                word,
                immediateFirstStep: false,
                ZoLoopPhase.Update);
            return this;
        }
    }

    private sealed class FakeButton : IZoButton
    {
        public ZoState? InputManager { get; set; }
        public bool interactable { get; set; }
        public SceneObject Object => null!;
        public void OnPointer(PointerEvent e) { }
    }

    private NotingState State(string name) => new(_loops, name);

    private ZoStateMachine Play(ZoState first) => new("Machine", first, _loops.Runner);

    [Test]
    public void ADialogPausesItsStateAndHandsItsResultBack()
    {
        var dialog = State("Dialog").With("dialog", () => _loops.Clock.Frame == 3 ? ZoStateYield.PopState("yes") : ZoYield.Continue);
        Play(State("Board").With("board", () => _loops.Clock.Frame == 2 ? ZoStateYield.PushState(dialog, 7) : ZoYield.Continue));
        _loops.Step(4);
        Assert.That(_loops.Story.Split('|'), Is.EqualTo(new[]
        {
            "Board.start(null,) Board.init board ",
            "board Board.pause(Dialog) Dialog.start(Board,7) Dialog.init dialog ",
            "dialog Dialog.stop(Board) Board.resume(Dialog,yes) Board.init board ",
            "board ",
            "",
        }));
    }

    [Test]
    public void AClickChangesTheStateBeforeItsLoopsRunAgain()
    {
        var next = State("Next").With("next", () => ZoYield.Continue);
        var state = new NotingState(_loops, "First") { OnClick = _ => ZoStateYield.StartState(next, null) }.With("first", () => ZoYield.Continue);
        var machine = Play(state);
        _loops.Step();
        state.OnButtonClick(new FakeButton());
        _loops.Step();
        Assert.That(_loops.Story, Does.EndWith("|click First.stop(Next) Next.start(First,) Next.init next |"));
        Assert.That((machine.ActiveState, state.Loops.Count), Is.EqualTo(((ZoState)next, 0)));
    }

    private static IEnumerable<TestCaseData> HandlerAnswers()
    {
        yield return new TestCaseData(() => ZoYield.ContinueImmediately, "click click loop |loop |loop |loop |").SetName("{m}: nothing to wait for");
        yield return new TestCaseData(() => (ZoYieldInstruction?)null, "click loop |click loop |loop |loop |").SetName("{m}: no answer");
        yield return new TestCaseData(() => ZoYield.Continue, "click |loop |click |loop |").SetName("{m}: a frame");
        yield return new TestCaseData(() => ZoYield.WaitForSeconds(0.25f), "click |||loop |").SetName("{m}: a while");
    }

    [TestCaseSource(nameof(HandlerAnswers))]
    public void TwoClicksAreHandledInOrder(Func<ZoYieldInstruction?> answer, string story)
    {
        var state = new NotingState(_loops, "State") { OnClick = _ => answer() }.With("loop", () => ZoYield.Continue);
        Play(state);
        _loops.Step();
        int start = _loops.Story.Length;
        state.OnButtonClick(new FakeButton());
        state.OnButtonClick(new FakeButton());
        _loops.Step(4);
        Assert.That(_loops.Story[start..], Is.EqualTo(story));
    }

    [Test]
    public void ClicksFromUnderAnotherStateAreForgotten()
    {
        var dialog = State("Dialog").With("dialog", () => _loops.Clock.Frame == 3 ? ZoStateYield.PopState(null) : ZoYield.Continue);
        var state = new NotingState(_loops, "Board") { OnClick = _ => ZoStateYield.PushState(dialog, null) }.With("board", () => ZoYield.Continue);
        Play(state);
        _loops.Step();
        state.OnButtonClick(new FakeButton());
        state.OnButtonClick(new FakeButton());
        _loops.Step();
        state.OnButtonClick(new FakeButton());
        _loops.Step(3);
        Assert.That(_loops.Story.Split("click").Length - 1, Is.EqualTo(1), _loops.Story);
        Assert.That(_loops.Story, Does.EndWith("board |"));
    }

    [Test]
    public void TheWholeStateWaitsForItsStart()
    {
        Play(new NotingState(_loops, "State") { OnStart = () => ZoYield.WaitForFrames(2) }.With("loop", () => ZoYield.Continue));
        _loops.Step(4);
        Assert.That(_loops.Story, Is.EqualTo("State.start(null,) ||State.init loop |loop |"));
    }

    [Test]
    public void AFailureInAHookOrAWaitLeavesTheMachineRunning()
    {
        var state = new NotingState(_loops, "State")
        {
            OnStart = () => ZoYield.WaitForLoop(new ZoUpdateLoop(() => throw new InvalidOperationException("no transition")), "transition"),
            OnClick = _ => throw new InvalidOperationException("no gem"),
        }.With("loop", () => ZoYield.Continue);
        Play(state);
        _loops.Step(2);
        state.OnButtonClick(new FakeButton());
        _loops.Step(2);
        Assert.That(_loops.Story, Is.EqualTo("State.start(null,) |State.init loop |click loop |loop |"));
        Assert.That(_log.Has("State State failed in frame 3.") && _log.Has("no gem") && _log.Has("no transition"));
    }

    [Test]
    public void AnEmptyMachineWarnsNowAndThen()
    {
        Play(State("Last").With("loop", () => ZoStateYield.PopState(null)));
        _loops.Step(1002);
        Assert.That(_log.Lines.Count(line => line.Text.Contains("State machine is not running any states.", StringComparison.Ordinal)), Is.EqualTo(1));
        Assert.That(_log.Lines.Count(line => line.Text.Contains("Probable infinite loop in state machine.", StringComparison.Ordinal)), Is.EqualTo(2));
    }
}
