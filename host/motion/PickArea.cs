using System.Numerics;

namespace Zorlane.Host;

/// <summary>
/// A rectangle in the world that receives pointer events, like a square of the board, and passes them to the
/// <see cref="IPointerTarget"/> on its object.
/// </summary>
public sealed class PickArea : Component
{
    [FromTemplate] public Vector2 Size { get; set; }

    /// <summary>The centre in the object's local space.</summary>
    [FromTemplate] public Vector2 Offset { get; set; }

    /// <summary>The kind of area, for <see cref="CastRay"/>.</summary>
    [FromTemplate] public string Layer { get; set; } = "";

    /// <summary>Returns the first area of a layer that the ray hits, or null. Areas are flat and lie across the z axis.</summary>
    public static PickArea? CastRay(Vector3 from, Vector3 direction, float length, string layer)
    {
        var scenes = GameHost.Current.Scenes;
        direction = Vector3.Normalize(direction);
        (PickArea? Area, float Distance) nearest = (null, length);
        Search(scenes.Own);
        foreach (var scene in scenes.Loaded)
            Search(scene);
        return nearest.Area;

        void Search(Scene scene)
        {
            foreach (var root in scene.Roots)
            {
                foreach (var area in root.GetAll<PickArea>(below: true))
                {
                    if (area.Layer == layer && area.EnabledInTree && area.Hit(from, direction) is { } distance && distance <= nearest.Distance)
                        nearest = (area, distance);
                }
            }
        }
    }

    /// <summary>True if the area contains a point in world space.</summary>
    internal bool Holds(Vector3 world)
    {
        var point = Transform.ToLocal(world);
        return MathF.Abs(point.X - Offset.X) <= 0.5f * Size.X && MathF.Abs(point.Y - Offset.Y) <= 0.5f * Size.Y;
    }

    private float? Hit(Vector3 from, Vector3 direction)
    {
        float depth = Transform.Position.Z - from.Z;
        if (direction.Z == 0f || depth / direction.Z < 0f)
            return null;
        float distance = depth / direction.Z;
        return Holds(from + direction * distance) ? distance : null;
    }
}
