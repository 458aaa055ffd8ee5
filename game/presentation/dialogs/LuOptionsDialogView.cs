using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Switches for music, sound and vibration.</summary>
public sealed class LuOptionsDialogView : LuTwoButtonDialogView
{
    [FromTemplate] public ZoButton DebugOptionsButton { get; private set; } = null!;
    [FromTemplate] public ZoToggle ToggleMusicButton { get; private set; } = null!;
    [FromTemplate] public ZoToggle ToggleSoundButton { get; private set; } = null!;
    [FromTemplate] public ZoToggle ToggleVibrationButton { get; private set; } = null!;
    [FromTemplate] public RichLabel VersionText { get; private set; } = null!;

    protected override void DoAwake()
    {
        AssertAreSet(DebugOptionsButton, ToggleMusicButton, ToggleSoundButton, ToggleVibrationButton, VersionText);
        DebugOptionsButton.Object.Active = false;
        RegisterButtons(ToggleMusicButton, ToggleSoundButton, ToggleVibrationButton);
        ToggleMusicButton.SetIsOn(!ZoSoundManager.Instance.IsMusicMuted());
        ToggleSoundButton.SetIsOn(!ZoSoundManager.Instance.IsSfxMuted());
        ToggleVibrationButton.SetIsOn(!ZoSoundManager.Instance.IsVibrationDisabled());
        base.DoAwake();
    }
}
