using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Chooses how much a camera sees by the screen's shape, once, when the scene opens.</summary>
public sealed class LuFitCamera : Component
{
    /// <summary>The camera of its own object, if none is given.</summary>
    [FromTemplate] private Camera? camera;

    [FromTemplate] private float defaultOrthographicSize;

    /// <summary>From the narrowest shape to the widest; the first that is as wide as the screen counts.</summary>
    [FromTemplate] private FitCameraSizes[] screenSettings = [];

    protected override void OnWake()
    {
        camera ??= Object.Get<Camera>();
        ZoAssert.AssertIsNotNull(camera, "Fit Camera requires a camera.  Check the inspector settings.", context: this);
        if (camera is null)
            return;
        foreach (var shape in screenSettings)
        {
            if (!shape.ShouldAdjustCameraSize())
                continue;
            camera.Size = shape.OrthographicSize;
            return;
        }
        camera.Size = defaultOrthographicSize;
    }

    /// <summary>What to see on screens up to a shape. Only the relation of width and height counts.</summary>
    public readonly struct FitCameraSizes(float screenWidth, float screenHeight, float orthographicSize)
    {
        public readonly float ScreenWidth = screenWidth;
        public readonly float ScreenHeight = screenHeight;
        public readonly float OrthographicSize = orthographicSize;

        public bool ShouldAdjustCameraSize()
        {
            if (OrthographicSize <= 0f || ScreenWidth <= 0f || ScreenHeight <= 0f)
            {
                ZoDebug.WarnProd("Invalid Fit Camera size data");
                return false;
            }
            var screen = GameHost.Current.Screen;
            return (float)screen.Width / screen.Height <= ScreenWidth / ScreenHeight;
        }
    }
}
