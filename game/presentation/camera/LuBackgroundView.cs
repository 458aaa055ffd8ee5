using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>What lies behind the puzzle, and the camera that looks at it.</summary>
public sealed class LuBackgroundView : ZoSceneView
{
    /// <summary>Lets the sky pass by in the menu.</summary>
    [FromTemplate] public Director SkyScrollPlayableDirector = null!;

    [FromTemplate] public LuPuzzleCameraAnimator CameraAnimator = null!;

    protected override void DoAwake()
    {
        ZoAssert.AssertIsNotNull(SkyScrollPlayableDirector, context: this);
        ZoAssert.AssertIsNotNull(CameraAnimator, context: this);
    }
}
