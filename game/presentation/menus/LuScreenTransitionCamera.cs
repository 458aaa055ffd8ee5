using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Draws the picture that covers the window while one screen replaces another.</summary>
public sealed class LuScreenTransitionCamera : Component
{
    private static Camera? _singletonCamera;
    private static SceneObject? _singletonBackground;

    [FromTemplate] private Camera camera = null!;

    /// <summary>The background of the cover, which is hidden together with it.</summary>
    [FromTemplate] private SceneObject? background;

    /// <summary>Switching the last camera off also hides its background for good.</summary>
    public static void SetCameraEnabled(bool enabled)
    {
        if (!_singletonCamera.IsAlive())
            return;
        _singletonCamera.Enabled = enabled;
        if (!enabled && _singletonBackground.IsAlive())
            _singletonBackground.Active = false;
    }

    protected override void OnWake()
    {
        ZoAssert.AssertIsNotNull(camera);
        _singletonCamera = camera;
        SetCameraEnabled(true);
        _singletonBackground = background;
    }
}
