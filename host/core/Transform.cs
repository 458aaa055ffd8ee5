using System.Numerics;

namespace Zorlane.Host;

public class Transform : Component
{
    public Transform? Parent { get; } = default!;
    public IReadOnlyList<Transform> Children { get; } = default!;
    public Transform Root { get; } = default!;
    public int Place { get; set; } = default!;
    public void SetParent(Transform? parent, bool keepWorldPlace = true) => throw null!;
    public Vector3 Position { get; set; } = default!;
    public Quaternion Rotation { get; set; } = default!;
    public Vector3 Angles { get; set; } = default!;
    public Vector3 LocalPosition { get; set; } = default!;
    public Quaternion LocalRotation { get; set; } = default!;
    public Vector3 LocalAngles { get; set; } = default!;
    public Vector3 LocalScale { get; set; } = default!;
    public Vector3 Right { get; set; } = default!;
    public Vector3 Up { get; set; } = default!;
    public Vector3 ToWorld(Vector3 localPoint) => throw null!;
    public Vector3 ToLocal(Vector3 worldPoint) => throw null!;
}
