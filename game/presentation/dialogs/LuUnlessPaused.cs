using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// Hides the shade of a dialog that was opened from the pause dialog, because the pause dialog leaves its own one. A hidden shade
/// still blocks presses.
/// </summary>
public sealed class LuUnlessPaused : Component
{
    [FromTemplate] private Group _shade = null!;

    protected override void OnSwitchedOn() => _shade.Alpha = ZoSceneManager.HasSceneView<LuPauseDialogView>() ? 0f : 1f;
}
