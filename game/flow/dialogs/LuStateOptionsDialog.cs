using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;

namespace Lumbrel.Flow;

/// <summary>Switches music, sound and vibration on or off.</summary>
public sealed class LuStateOptionsDialog() : LuTwoButtonDialogState<LuOptionsDialogView>(LuGameConfig.Dialogs.OptionsDialog.ValueNotNull)
{
    public override string GetName() => "Options Dialog";

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        LuAnalytics.Instance.LogScreenVisited("Options");
        return base.DoStart(prevStateName, dataFromPrevState);
    }

    public override ZoYieldInstruction? DoProcessButtonClick(IZoButton button)
    {
        if (button == DialogView.ToggleMusicButton)
            ZoSoundManager.Instance.MuteMusic(!button.GetIsOn());
        else if (button == DialogView.ToggleSoundButton)
            ZoSoundManager.Instance.MuteSfx(!button.GetIsOn());
        else if (button == DialogView.ToggleVibrationButton)
            ZoSoundManager.Instance.DisableVibration(!button.GetIsOn());
        else
            return base.DoProcessButtonClick(button);
        return ZoYield.ContinueImmediately;
    }

    protected override void ActivateDialogView(LuOptionsDialogView dialogView)
    {
        dialogView.Activate(null);
        dialogView.VersionText.Text = "Version " + ZoAppConfig.Instance.GetLongBundleVersion();
    }
}
