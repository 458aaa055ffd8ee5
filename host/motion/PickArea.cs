using System.Numerics;

namespace Zorlane.Host;

/// <summary>A place in the world that can be pointed at, like a square of the board. Its object's <see cref="IPointerTarget"/> hears of it.</summary>
public sealed class PickArea : Component
{
    [FromTemplate] public Vector2 Size { get; set; }

    /// <summary>Its centre, seen from the object.</summary>
    [FromTemplate] public Vector2 Offset { get; set; }

    /// <summary>What kind of place it is, for those who look for one kind only.</summary>
    [FromTemplate] public string Layer { get; set; } = "";

    /// <summary>The first area of a layer that a ray hits, or null. Areas are flat: they lie across the z axis.</summary>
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

    /// <summary>Whether a point of the world lies on the area.</summary>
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
