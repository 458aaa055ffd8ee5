using System.Diagnostics.CodeAnalysis;

namespace Zorlane.Host;

public static class HostExtensions
{
    /// <summary>Whether the object exists and isn't destroyed.</summary>
    public static bool IsAlive([NotNullWhen(true)] this HostObject? it) => it is { IsDestroyed: false };

    public static bool IsNear(this float a, float b) =>
        MathF.Abs(a - b) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 8 * float.Epsilon);

    /// <summary>Returns a random number between the two.</summary>
    public static float NextSingle(this Random random, float from, float to) => from + (to - from) * random.NextSingle();
}
