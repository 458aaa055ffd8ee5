using System.Numerics;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Turns the particles of the same object towards a target. They keep their speed and turn faster as they get older.</summary>
public sealed class ParticleAttraction : Component
{
    private const float ShortestAcceleration = 1f / 60f;

    [FromTemplate] public float attractionForce;

    /// <summary>The age in seconds at which a particle is attracted with full force.</summary>
    [FromTemplate] public float accelerationTime;

    /// <summary>The time in seconds for which a particle flies freely.</summary>
    [FromTemplate] public float attractionDelay;

    [FromTemplate] public Transform? attractionTarget;

    /// <summary>The name of a target in another scene.</summary>
    [FromTemplate] public string attractionTargetName = "";

    [FromTemplate] public bool executeInEditMode;

    private ParticleSystem? _particles;

    public void FindAttrationPoint()
    {
        if (attractionTargetName != "")
            attractionTarget = Host.Scenes.FindObject(attractionTargetName)?.Transform;
    }

    protected override void OnWake() => FindWhatIsMissing();

    protected override void OnUpdate()
    {
        FindWhatIsMissing();
        if (!attractionTarget.IsAlive() || _particles is not { IsPlaying: true })
            return;
        foreach (ref var particle in _particles.Particles)
        {
            float age = particle.StartLife - particle.LifeLeft;
            if (age < attractionDelay)
                continue;
            float force = attractionForce * Math.Min(1f, age / Math.Max(ShortestAcceleration, accelerationTime));
            float speed = particle.Velocity.Length();
            if (speed > 0f)
                particle.Velocity = speed * Vector3.Normalize(Slerp(particle.Velocity / speed, attractionTarget.Position - particle.Position, Math.Clamp(force, 0f, 1f)));
        }
    }

    /// <summary>Interpolates evenly between the directions and lengths of two vectors.</summary>
    private static Vector3 Slerp(Vector3 from, Vector3 to, float share)
    {
        float fromLength = from.Length(), toLength = to.Length();
        if (fromLength == 0f || toLength == 0f)
            return from;
        Vector3 start = from / fromLength, end = to / toLength;
        float angle = MathF.Acos(Math.Clamp(Vector3.Dot(start, end), -1f, 1f));
        var across = end - start * Vector3.Dot(start, end);

        // For exactly opposite directions any axis is suitable.
        if (across.Length() < 1e-5f)
            across = angle < 1f ? Vector3.Zero : new Vector3(-start.Y, start.X, 0f);
        if (across != Vector3.Zero)
            across = Vector3.Normalize(across);
        var direction = start * MathF.Cos(angle * share) + across * MathF.Sin(angle * share);
        return direction * (fromLength + (toLength - fromLength) * share);
    }

    private void FindWhatIsMissing()
    {
        _particles ??= Object.Get<ParticleSystem>();
        if (!attractionTarget.IsAlive())
            FindAttrationPoint();
    }
}
