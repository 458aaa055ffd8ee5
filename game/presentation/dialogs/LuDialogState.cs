using Lumbrel.Backend;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Engine.Storage;

namespace Lumbrel.Presentation;

/// <summary>
/// A dialog above the state that opens it. It loads its scene, shows its view, and closes with a result for the state below. The
/// player's profile is saved when it opens and when it closes.
/// </summary>
public abstract class LuDialogState<T> : ZoState where T : ZoSceneView
{
    private T? _dialogView;
    private bool _hasOpened;

    protected LuDialogState(ZoScene dialogScene)
    {
        ZoAssert.AssertIsNotNull(dialogScene);
        DialogScene = dialogScene;
    }

    public ZoScene DialogScene { get; }

    /// <summary>Available as soon as the dialog starts to appear.</summary>
    public T DialogView
    {
        get
        {
            ZoAssert.AssertIsNotNull(_dialogView);
            return _dialogView!;
        }
    }

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        SavePlayer();
        return ZoYield.WaitForLoop(LoadDialogScene, "Load Dialog Scene") + ZoYield.WaitForLoop(TransitionIn, "Transition In");
    }

    /// <summary>Ends the game if an exception has kept the dialog from opening: without its buttons the player would wait for ever.</summary>
    public override void DoInitializeUpdateLoop()
    {
        base.DoInitializeUpdateLoop();
        if (!_hasOpened)
            ZoPackageDamage.Report(GetName());
    }

    public override void DoPause(string nextStateName)
    {
        base.DoPause(nextStateName);
        DialogView.DisableButtons();
    }

    public override ZoYieldInstruction? DoResume(string prevStateName, object? dataFromPrevState)
    {
        DialogView.EnableButtons();
        return base.DoResume(prevStateName, dataFromPrevState);
    }

    public override void DoStop(string nextStateName)
    {
        SavePlayer();
        base.DoStop(nextStateName);
    }

    /// <summary>Shows the view and fills it.</summary>
    protected abstract void ActivateDialogView(T dialogView);

    protected virtual ZoYieldInstruction PreTransitionIn() => ZoYield.ContinueImmediately;

    protected virtual ZoYieldInstruction PostTransitionIn() => ZoYield.ContinueImmediately;

    protected virtual ZoYieldInstruction PreTransitionOut() => ZoYield.ContinueImmediately;

    protected virtual ZoYieldInstruction PostTransitionOut() => ZoYield.ContinueImmediately;

    /// <summary>Additional animations when the dialog appears, together with the view's own transitions.</summary>
    protected virtual ZoYieldInstruction StartCustomInTransitions() => ZoYield.ContinueImmediately;

    /// <summary>Additional animations when the dialog disappears, together with the view's own transitions.</summary>
    protected virtual ZoYieldInstruction StartCustomOutTransitions() => ZoYield.ContinueImmediately;

    protected virtual bool DoDialogTransitionIn() => true;

    protected virtual IEnumerator<ZoYieldInstruction> TransitionIn()
    {
        _dialogView = DialogScene.FindSceneView<T>();
        ActivateDialogView(_dialogView);
        _dialogView.SetController(this);
        _dialogView.DisableButtons();
        yield return PreTransitionIn();

        var coming = DoDialogTransitionIn() ? _dialogView.StartInTransition() : ZoYield.ContinueImmediately;
        var custom = StartCustomInTransitions();
        yield return coming;
        yield return custom;
        yield return PostTransitionIn();
        _dialogView.EnableButtons();
        _hasOpened = true;
    }

    /// <summary>Closes the dialog. The state below receives the result when the dialog is completely gone.</summary>
    protected ZoYieldInstruction CloseDialog(object? dataForNextState) =>
        ZoYield.WaitForLoop(TransitionOut, "Transition Out") + ZoStateYield.PopState(dataForNextState);

    private static void SavePlayer()
    {
        LuPlayerManager.SaveCurrentPlayer();
        LuPlayerManager.TrySchedulePlayerDataSync(dirtyDataOnly: true, ignoreThrottle: false, suppressSend: false);
    }

    private IEnumerator<ZoYieldInstruction> LoadDialogScene()
    {
        yield return DialogScene.LoadAssetBundlesSync();
        yield return DialogScene.LoadSceneAndActivateInOneFrame(setAsActiveScene: false);
    }

    private IEnumerator<ZoYieldInstruction> TransitionOut()
    {
        DialogView.DisableButtons();
        yield return PreTransitionOut();
        var going = DialogView.StartOutTransition();
        var custom = StartCustomOutTransitions();
        yield return going;
        yield return custom;
        yield return PostTransitionOut();
        yield return DialogScene.UnloadAsync(unloadUnusedResources: true);
    }
}
