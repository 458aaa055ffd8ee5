using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Informs the player that this version is too old.</summary>
public sealed class LuForcedUpdateView : ZoSceneView
{
    [FromTemplate] public ZoButton UpdateButton { get; private set; } = null!;

    protected override void DoAwake()
    {
        AssertAreSet(UpdateButton);
        RegisterButton(UpdateButton);
    }
}
