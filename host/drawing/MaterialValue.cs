using System.Numerics;

namespace Zorlane.Host;

/// <summary>A vector that a shader knows by name.</summary>
public sealed record MaterialValue
{
    [FromTemplate] public string Name { get; set; } = "";

    [FromTemplate] public Vector4 Value { get; set; }
}
