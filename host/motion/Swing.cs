using System.Numerics;

namespace Zorlane.Host;

/// <summary>
/// The movement of a body over a time with constant forces, solved exactly instead of in small steps, so that throws follow
/// their parabola and even the stiffest spring is stable.
/// </summary>
internal static class Swing
{
    /// <summary>Movement without a spring: constant acceleration against the drag.</summary>
    public static void Fly(ref Vector2 position, ref Vector2 velocity, Vector2 acceleration, float drag, float seconds)
    {
        if (drag * seconds < 1e-4f)
        {
            position += velocity * seconds + acceleration * (0.5f * seconds * seconds);
            velocity += acceleration * seconds;
            return;
        }
        var final = acceleration / drag;
        float left = MathF.Exp(-drag * seconds);
        position += final * seconds + (velocity - final) * ((1f - left) / drag);
        velocity = final + (velocity - final) * left;
    }

    /// <summary>Movement on a spring: x″ = −stiffness · (x − rest) − damping · x′ + acceleration.</summary>
    public static void Spring(ref Vector2 position, ref Vector2 velocity, Vector2 rest, Vector2 acceleration, float stiffness, float damping, float seconds)
    {
        // A constant force only moves the centre of the oscillation.
        var centre = rest + acceleration / stiffness;
        var x = position - centre;
        float half = 0.5f * damping;
        float left = MathF.Exp(-half * seconds);
        float rate = stiffness - half * half;

        // The cosine of the oscillation, and its sine divided by its speed. Both have a limit at critical damping.
        float speed = MathF.Sqrt(MathF.Abs(rate));
        float angle = speed * seconds;
        float cos = rate > 0f ? MathF.Cos(angle) : MathF.Cosh(angle);
        float sin = angle < 1e-3f ? seconds : (rate > 0f ? MathF.Sin(angle) : MathF.Sinh(angle)) / speed;

        position = centre + left * (x * cos + (velocity + half * x) * sin);
        velocity = left * (velocity * cos - (half * velocity + stiffness * x) * sin);
    }
}
