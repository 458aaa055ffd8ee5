using System.Numerics;

namespace Zorlane.Host;

/// <summary>A camera that looks at the world straight along z, without perspective.</summary>
public sealed class Camera : Component
{
    /// <summary>The default <see cref="Size"/>.</summary>
    public const float UsualSize = 6.8f;

    /// <summary>Half the height of the view, in world units.</summary>
    [FromTemplate] public float Size { get; set; } = UsualSize;

    /// <summary>The least width of the view, in world units. In a narrow window the view grows in height to keep it.</summary>
    [FromTemplate] public float LeastWidth { get; set; }

    /// <summary>
    /// An area, relative to the camera, that must stay visible when the camera moves nearer. The camera does so wherever that
    /// makes everything larger, as in a wide window, and then centres this area. Without an extent the camera never moves nearer.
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

    /// <summary>Converts a world position to pixels from the window's lower left corner.</summary>
    public Vector2 ToScreen(Vector3 world) => Vector2.Transform(new Vector2(world.X, world.Y), View.ToPixels);

    /// <summary>Converts a world position to a share of the window: 0, 0 is the lower left corner, 1, 1 the upper right one.</summary>
    public Vector2 ToViewport(Vector3 world) => ToScreen(world) / new Vector2(Math.Max(Host.Screen.Width, 1), Math.Max(Host.Screen.Height, 1));

    public Vector3 ToWorld(Vector2 pixels, float z = 0) => new(View.ToWorld(pixels), z);

    /// <summary>The view from where the camera was when it was enabled: an interface doesn't shake with its camera.</summary>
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
