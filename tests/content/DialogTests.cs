using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>Tests the common behaviour of all dialogs, and the dialogs that nothing opens yet.</summary>
public sealed class DialogTests : ShippedGameTest
{
    [Test]
    public void ADialogReportsItsStepsInOrder()
    {
        var below = new Below();
        _game.Go(below);
        var confirm = new Confirm();
        Push(confirm);
        _game.Step(2);
        _game.Click(confirm.DialogView.ActionButton!);
        Assert.That(confirm.Steps, Does.Not.Contain("out"), "clicks are ignored while the dialog appears");
        _game.Wait(1f);
        Assert.That(confirm.DialogView.ActionButton!.interactable, Is.True);

        // A dialog that is covered by another one can't be clicked.
        Push(new LuStateErrorDialog("Oh", "Something is missing."));
        _game.RunUntil("Error Dialog");
        Assert.That(confirm.DialogView.ActionButton!.interactable, Is.False);
        var error = ShippedGame.View<LuErrorDialogView>();
        Assert.That((error.DialogTitle.Text, error.DialogBody.Text), Is.EqualTo(("Oh", "Something is missing.")));
        _game.Test.Tap(Key.Escape);
        _game.Wait(1f);
        Assert.That(_game.State, Is.EqualTo("Error Dialog"), "only dialogs with two buttons know Escape");
        _game.Click(error.CloseButton, next: "Confirm");

        _game.Click(confirm.DialogView.ActionButton!, next: "Below");
        Assert.That(confirm.Steps, Is.EqualTo("show before in after out gone "));
        Assert.That((below.Result, below.WasUnloaded), Is.EqualTo((LuTwoButtonDialogState<LuTwoButtonDialogView>.ActionButtonPressed, true)));
        Assert.That(LuTwoButtonDialogState<LuTwoButtonDialogView>.ActionButtonPressed, Is.Not.SameAs(LuStatePauseDialog.ActionButtonPressed));
    }

    [Test]
    public void AWaitEndsWithItsCondition()
    {
        var below = new Below();
        _game.Go(below);
        bool isDone = false;
        Push(new LuStateWaitDialog(() => isDone));
        _game.Wait(2f);
        Assert.That(_game.State, Is.EqualTo("LuStateWaitDialog"));
        isDone = true;
        _game.RunUntil("Below");

        var task = new LuBgTaskGeneric(new LuBackgroundTaskResult());
        Push(new LuStateWaitDialog(task));
        _game.Step();
        _game.RunUntil("Below");
        Assert.That(below.Result, Is.SameAs(task));
    }

    [Test]
    public void ThePauseStaysDarkWhileDialogsChange()
    {
        _game.BeginLevel("S02");
        var besideOptions = ShippedGame.View<LuPuzzleHudView>().PauseButton;
        _game.Click(besideOptions, next: "Pause Dialog");
        var pause = ShippedGame.View<LuPauseDialogView>();
        Change(pause.OptionsButton, "Options Dialog");
        Change(besideOptions, "Pause Dialog");
        Change(pause.TutorialButton, LuStateTutorialDialog.Name);
        Change(ShippedGame.View<LuTutorialDialogView>().CancelButton!, "Pause Dialog");
        Change(pause.LevelRulesButton, LuStateShowingLevelRules.Name);
        Change(ShippedGame.View<LuPuzzleRulesDialog>().PlayButton, "Pause Dialog");
        _game.Click(pause.ActionButton!, next: LuStateWaitingForAction.Name);
        Assert.That(CountShades(), Is.Zero);

        void Change(IZoButton button, string next)
        {
            _game.Test.Tap(button.Object);
            for (int frame = 0; frame < 60; frame++)
            {
                _game.Test.Step();
                Assert.That(CountShades(), Is.EqualTo(1), $"shades in frame {frame} of the way to {next}");
            }
            Assert.That(_game.State, Is.EqualTo(next));
        }
    }

    private int CountShades()
    {
        int count = 0;
        foreach (var item in _game.Test.Drawn.Items)
        {
            if (item.Source.Object.Path.EndsWith("Shade/Dark", StringComparison.Ordinal))
                count++;
        }
        return count;
    }

    private static void Push(ZoState dialog) => ZoApplication.Instance.StateMachine.ProcessYieldInstruction(ZoStateYield.PushState(dialog, dataForNextState: null));

    private sealed class Below : ZoState
    {
        public object? Result { get; private set; }
        public bool WasUnloaded { get; private set; }

        public override string GetName() => "Below";

        public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState) => ZoYield.ContinueImmediately;

        public override ZoYieldInstruction? DoResume(string prevStateName, object? dataFromPrevState)
        {
            (Result, WasUnloaded) = (dataFromPrevState, LuGameConfig.Dialogs.ConfirmDialog.ValueNotNull.State == ZoSceneState.Unloaded);
            return base.DoResume(prevStateName, dataFromPrevState);
        }
    }

    private sealed class Confirm() : LuTwoButtonDialogState<LuTwoButtonDialogView>(LuGameConfig.Dialogs.ConfirmDialog.ValueNotNull)
    {
        public string Steps { get; private set; } = "";

        public override string GetName() => "Confirm";

        protected override void ActivateDialogView(LuTwoButtonDialogView dialogView)
        {
            dialogView.Activate(null);
            Steps += "show ";
        }

        protected override ZoYieldInstruction PreTransitionIn() => Tell("before");

        protected override ZoYieldInstruction StartCustomInTransitions() => Tell("in");

        protected override ZoYieldInstruction PostTransitionIn() => Tell("after");

        protected override ZoYieldInstruction PreTransitionOut() => Tell("out");

        protected override ZoYieldInstruction PostTransitionOut() => Tell("gone");

        private ZoYieldInstruction Tell(string step)
        {
            Steps += step + " ";
            return ZoYield.ContinueImmediately;
        }
    }
}
