using Lumbrel.Data;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Flow;

/// <summary>Shown if this version can no longer be played. The player can only download a newer one.</summary>
public sealed class LuStateForcedUpdate : ZoState
{
    private LuForcedUpdateView _forcedUpdateView = null!;

    public override string GetName() => "Forced Update";

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        _forcedUpdateView = LuGameConfig.Screens.ForcedUpdate.FindSceneViewInScreen<LuForcedUpdateView>();
        _forcedUpdateView.SetController(this);
        _forcedUpdateView.Activate();
        return ZoYield.ContinueImmediately;
    }

    public override ZoYieldInstruction? DoProcessButtonClick(IZoButton button)
    {
        if (button != _forcedUpdateView.UpdateButton)
            return base.DoProcessButtonClick(button);
        GameHost.Current.Services.Platform.OpenAddress(LuGameConfig.Instance.AppStoreLinkAndroid.ValueNotNull);
        return ZoYield.Continue;
    }
}
