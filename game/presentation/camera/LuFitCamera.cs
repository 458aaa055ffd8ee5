using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Sets the size of a camera's view for the screen's proportions, once, when the scene opens.</summary>
public sealed class LuFitCamera : Component
{
    /// <summary>If empty, the camera on the same object is used.</summary>
    [FromTemplate] private Camera? camera;

    [FromTemplate] private float defaultOrthographicSize;

    /// <summary>From the narrowest to the widest proportions. The first entry that is as wide as the screen is used.</summary>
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

    /// <summary>The size of the view for screens up to certain proportions. Only the ratio of width and height matters.</summary>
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
