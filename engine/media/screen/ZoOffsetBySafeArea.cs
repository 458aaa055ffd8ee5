using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Moves a panel down or up, away from the notch and the rounded corners, once, when it wakes.</summary>
public sealed class ZoOffsetBySafeArea : ZoEngineBehaviour
{
    private const int YMiniPhoneX = 102;
    private const int YMaxiPhoneX = 2304;

    private Rectangle? _rectTransform;

    /// <summary>Whether to use the safe area of one known phone, for trials on any screen.</summary>
    [FromTemplate] private bool _force;

    protected override void DoValidate()
    {
        _rectTransform = Transform as Rectangle;
        ZoAssert.AssertIsNotNull(_rectTransform, "No Rect Trasform found on object with ZoOffsetBySafeArea component.");
    }

    protected override void DoAwake()
    {
        if (_rectTransform is null || FindCamera() is not { } camera)
            return;

        Span<Vector3> corners = stackalloc Vector3[4];
        _rectTransform.GetCorners(corners);
        float bottom = MathF.Round(camera.ToScreen(corners[0]).Y);
        float top = MathF.Round(camera.ToScreen(corners[1]).Y);
        var safeArea = Host.Screen.SafeArea;
        float low = _force ? YMiniPhoneX : MathF.Round(safeArea.Y);
        float high = _force ? YMaxiPhoneX : MathF.Round(safeArea.Y + safeArea.Height);

        if (top > high)
        {
            Move(camera, Host.Screen.Height - high, isUp: false);
            _rectTransform.GetCorners(corners);
            if (MathF.Round(camera.ToScreen(corners[0]).Y) < 0)
                _rectTransform.LowerLeft = _rectTransform.LowerLeft with { Y = 0 };
        }
        else if (bottom < low)
        {
            Move(camera, low, isUp: true);
        }
    }

    /// <summary>The camera that shows the panel. A canvas without a camera covers the main camera's view.</summary>
    private Camera? FindCamera()
    {
        Canvas? root = null;
        for (var above = Transform; above is not null; above = above.Parent)
            root = above.Object.Get<Canvas>() ?? root;
        return root is null || !root.Camera.IsAlive()
            ? Host.Screen.MainCamera
            : Host.Scenes.FindAny<ZoUseCameraForUI>()?.Object.Get<Camera>();
    }

    private void Move(Camera camera, float pixels, bool isUp)
    {
        float pixelsPerUnit = camera.ToScreen(Vector3.UnitY).Y - camera.ToScreen(Vector3.Zero).Y;
        _rectTransform!.Offset += new Vector2(0, (isUp ? pixels : -pixels) / pixelsPerUnit);
    }
}
