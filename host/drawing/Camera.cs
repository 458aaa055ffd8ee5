using System.Numerics;

namespace Zorlane.Host;

/// <summary>Shows the world, looking straight along z.</summary>
public sealed class Camera : Component
{
    internal const float UsualSize = 6.8f;

    /// <summary>Half the height of the view, in units of the world.</summary>
    [FromTemplate] public float Size { get; set; } = UsualSize;

    /// <summary>The minimum width of the view. In a narrower window the view becomes higher.</summary>
    [FromTemplate] public float LeastWidth { get; set; }

    /// <summary>
    /// An area, relative to the camera, that must stay visible when the camera zooms in. It does so wherever that makes
    /// everything larger, as in a wide window, and the area is then centred in the window. Without a size the camera never zooms
    /// in.
    /// </summary>
    [FromTemplate] public Rect Near { get; set; }

    [FromTemplate] public bool IsMain { get; set; }

    [FromTemplate] public Color Background { get; set; } = new(0, 0, 0);

    /// <summary>The current view.</summary>
    internal View View
    {
        get
        {
            var world = Transform.World;
            return ViewFrom(new Vector2(world.M41, world.M42), MathF.Atan2(world.M12, world.M11), comesNear: true);
        }
    }

    private Vector2 Rest { get; set; }

    /// <summary>The position in pixels from the window's lower left corner.</summary>
    public Vector2 ToScreen(Vector3 world) => Vector2.Transform(new Vector2(world.X, world.Y), View.ToPixels);

    /// <summary>The position as a fraction of the window: 0, 0 is the lower left corner, 1, 1 the upper right one.</summary>
    public Vector2 ToViewport(Vector3 world) => ToScreen(world) / new Vector2(Math.Max(Host.Screen.Width, 1), Math.Max(Host.Screen.Height, 1));

    public Vector3 ToWorld(Vector2 pixels, float z = 0) => new(View.ToWorld(pixels), z);

    /// <summary>
    /// The view from the camera's position when it was switched on, so that an interface doesn't shake with its camera.
    /// </summary>
    internal View ViewAtRest(bool comesNear) => ViewFrom(Rest, 0, comesNear);

    internal override void Join()
    {
        var place = Transform.Position;
        Rest = new Vector2(place.X, place.Y);
        Host.Screen.Add(this);
    }

    internal override void Leave() => Host.Screen.Remove(this);

    private View ViewFrom(Vector2 centre, float angle, bool comesNear)
    {
        int width = Math.Max(Host.Screen.Width, 1), height = Math.Max(Host.Screen.Height, 1);
        float half = MathF.Max(MathF.Max(Size, LeastWidth / 2 * height / width), 1e-3f);
        float near = MathF.Max(Near.Height, Near.Width * height / width) / 2;
        if (!comesNear || near <= 0 || near >= half)
            return new View(centre, angle, half, width, height);
        var middle = new Vector2(Near.X + Near.Width / 2, Near.Y + Near.Height / 2);
        return new View(centre + Vector2.Transform(middle, Matrix3x2.CreateRotation(angle)), angle, near, width, height);
    }
}
