using System.Numerics;

namespace Zorlane.Host;

/// <summary>
/// An area in the world that reacts to the pointer, like a square of the board. The <see cref="IPointerTarget"/> on its object
/// receives the events.
/// </summary>
public sealed class PickArea : Component
{
    [FromTemplate] public Vector2 Size { get; set; }

    /// <summary>Its centre, relative to the object.</summary>
    [FromTemplate] public Vector2 Offset { get; set; }

    /// <summary>The kind of area, for searches that are limited to one kind.</summary>
    [FromTemplate] public string Layer { get; set; } = "";

    /// <summary>Returns the first area of a layer that a ray hits, or null. Areas are flat and perpendicular to the z axis.</summary>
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

    /// <summary>Whether a point of the world is on the area.</summary>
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
