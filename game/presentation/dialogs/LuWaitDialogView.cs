using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Turns something until what the player waits for is done.</summary>
public sealed class LuWaitDialogView : ZoSceneView
{
    [FromTemplate] public SceneObject Spinner { get; private set; } = null!;

    protected override void DoAwake() => AssertAreSet(Spinner);
}
