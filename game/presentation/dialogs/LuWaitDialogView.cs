using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Shows a rotating sign until the player can continue.</summary>
public sealed class LuWaitDialogView : ZoSceneView
{
    [FromTemplate] public SceneObject Spinner { get; private set; } = null!;

    protected override void DoAwake() => AssertAreSet(Spinner);
}
