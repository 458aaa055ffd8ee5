using System.Numerics;

namespace Zorlane.Host;

/// <summary>
/// Calculates the movement of a body with constant forces. The result is exact instead of approximated in small steps, so throws
/// follow their parabola and no spring is too stiff.
/// </summary>
internal static class Swing
{
    /// <summary>Moves a body without a spring: a constant acceleration with drag.</summary>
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

    /// <summary>Moves a body on a spring: x″ = −stiffness · (x − rest) − damping · x′ + acceleration.</summary>
    public static void Spring(ref Vector2 position, ref Vector2 velocity, Vector2 rest, Vector2 acceleration, float stiffness, float damping, float seconds)
    {
        // A constant force only moves the centre of the oscillation.
        var centre = rest + acceleration / stiffness;
        var x = position - centre;
        float half = 0.5f * damping;
        float left = MathF.Exp(-half * seconds);
        float rate = stiffness - half * half;

        // The oscillation's cosine, and its sine divided by its speed. Both have a limit where there is no oscillation.
        float speed = MathF.Sqrt(MathF.Abs(rate));
        float angle = speed * seconds;
        float cos = rate > 0f ? MathF.Cos(angle) : MathF.Cosh(angle);
        float sin = angle < 1e-3f ? seconds : (rate > 0f ? MathF.Sin(angle) : MathF.Sinh(angle)) / speed;

        position = centre + left * (x * cos + (velocity + half * x) * sin);
        velocity = left * (velocity * cos - (half * velocity + stiffness * x) * sin);
    }
}
