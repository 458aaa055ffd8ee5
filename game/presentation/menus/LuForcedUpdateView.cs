using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Tells the player that this version is too old to be played.</summary>
public sealed class LuForcedUpdateView : ZoSceneView
{
    [FromTemplate] public ZoButton UpdateButton { get; private set; } = null!;

    protected override void DoAwake()
    {
        AssertAreSet(UpdateButton);
        RegisterButton(UpdateButton);
    }
}
