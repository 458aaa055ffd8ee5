using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>The background of the puzzle and its camera.</summary>
public sealed class LuBackgroundView : ZoSceneView
{
    /// <summary>Moves the sky in the menu.</summary>
    [FromTemplate] public Director SkyScrollPlayableDirector = null!;

    [FromTemplate] public LuPuzzleCameraAnimator CameraAnimator = null!;

    protected override void DoAwake()
    {
        ZoAssert.AssertIsNotNull(SkyScrollPlayableDirector, context: this);
        ZoAssert.AssertIsNotNull(CameraAnimator, context: this);
    }
}
