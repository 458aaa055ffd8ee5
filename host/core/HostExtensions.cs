/*
 * Adds small helpers for host objects, floats and random numbers.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zorlane.Host;

public static class HostExtensions
{
    /// <summary>True if the object is neither null nor destroyed.</summary>
    public static bool IsAlive([NotNullWhen(true)] this HostObject? it) => it is { IsDestroyed: false };

    /// <summary>
    /// The tolerance grows with the larger value: near 1000 it is about 0.001. The tiny floor makes
    /// 0 near 0.
    /// </summary>
    public static bool IsNear(this float a, float b) =>
        MathF.Abs(a - b) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), 8 * float.Epsilon);

    public static float NextSingle(this Random random, float from, float to) => from + (to - from) * random.NextSingle();
}
