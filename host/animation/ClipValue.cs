using System.Numerics;

namespace Zorlane.Host;

/// <summary>A value in a clip: up to four numbers, or an object such as a sprite.</summary>
internal readonly record struct ClipValue(Vector4 Numbers, object? Thing = null)
{
    public static implicit operator ClipValue(float number) => new(new Vector4(number, 0f, 0f, 0f));

    public static implicit operator ClipValue(Vector3 point) => new(new Vector4(point, 0f));
}
