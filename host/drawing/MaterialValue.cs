using System.Numerics;

namespace Zorlane.Host;

/// <summary>A named parameter of a shader.</summary>
public sealed record MaterialValue
{
    [FromTemplate] public string Name { get; set; } = "";

    [FromTemplate] public Vector4 Value { get; set; }
}
