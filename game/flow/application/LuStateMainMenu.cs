using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Flow;

public sealed class LuStateMainMenu : ZoState
{
    private LuStartDialogView _mainMenuView = null!;

    public override string GetName() => "Main Menu";

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        _mainMenuView = ZoSceneManager.FindSceneView<LuStartDialogView>();
        _mainMenuView.Activate();
        _mainMenuView.SetController(this);
        _mainMenuView.EnableButtons();
        LuAnalytics.Instance.LogScreenVisited("MainMenu");
        if (dataFromPrevState == LuStateAppMain.AppMainObject)
            ShowFirst();
        _mainMenuView.MenuStartAudioClip.Play();
        return _mainMenuView.TransitionAnimator.StartTransitionIn();
    }

    public override ZoYieldInstruction? DoProcessButtonClick(IZoButton button)
    {
        var player = LuPlayerManager.Data;
        if (button == _mainMenuView.PlayButton)
        {
            player.SetFirstInteraction("play");

            // Another press would open a dialog over the menu that is leaving.
            _mainMenuView.DisableButtons();
            StartLoop(GoToSkillz, "GoToSkillz", immediateFirstStep: false, ZoLoopPhase.Update);
            return ZoYield.Continue;
        }
        if (button == _mainMenuView.TutorialButton)
        {
            player.SetFirstInteraction("tutorial");
            return ZoStateYield.PushState(new LuStateTutorialDialog(LuGameConfig.Dialogs.TutorialReferenceDialog.ValueNotNull, match: null), dataForNextState: null);
        }
        if (button == _mainMenuView.OptionsButton)
        {
            player.SetFirstInteraction("options");
            return ZoStateYield.PushState(new LuStateOptionsDialog(), dataForNextState: null);
        }
        if (button == _mainMenuView.ShareButton)
        {
            player.SetFirstInteraction("share");
            Share();
        }
        return base.DoProcessButtonClick(button);
    }

    private static void Share()
    {
        LuAnalytics.Instance.LogSocialShare("textOnly", "none");
        var config = LuGameConfig.Instance;
        GameHost.Current.Services.Platform.Share("Share with", config.ShareSubject.Value ?? "", config.ShareText.Value + "\n" + config.AppStoreLinkAndroid.Value);
    }

    /// <summary>Replaces the start's picture with the menu and its moving sky.</summary>
    private static void ShowFirst()
    {
        var background = ZoSceneManager.FindSceneView<LuBackgroundView>();
        background.Activate();
        background.SkyScrollPlayableDirector.Play();
        var transition = ZoSceneManager.FindSceneView<LuScreenTransitionView>();
        transition.Activate();
        transition.SetToClosed();
        transition.AnimateOpen().Forget();
        transition.AnimateFromSplash().Forget();
    }

    private IEnumerator<ZoYieldInstruction> GoToSkillz()
    {
        yield return _mainMenuView.TransitionAnimator.StartTransitionOut();
        _mainMenuView.SetVisible(false);
        yield return ZoStateYield.StartState(new LuStateSkillzUI(), dataForNextState: null);
    }
}
