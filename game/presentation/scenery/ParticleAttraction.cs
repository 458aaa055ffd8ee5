using System.Numerics;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Turns the particles beside it towards a target. They keep their speed, and turn faster as they age.</summary>
public sealed class ParticleAttraction : Component
{
    private const float ShortestAcceleration = 1f / 60f;

    [FromTemplate] public float attractionForce;

    /// <summary>The seconds that a particle lives before it is drawn with full force.</summary>
    [FromTemplate] public float accelerationTime;

    /// <summary>The seconds that a particle flies freely.</summary>
    [FromTemplate] public float attractionDelay;

    [FromTemplate] public Transform? attractionTarget;

    /// <summary>Finds a target in another scene.</summary>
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

    /// <summary>Turns evenly from one vector to the other; the length changes evenly, too.</summary>
    private static Vector3 Slerp(Vector3 from, Vector3 to, float share)
    {
        float fromLength = from.Length(), toLength = to.Length();
        if (fromLength == 0f || toLength == 0f)
            return from;
        Vector3 start = from / fromLength, end = to / toLength;
        float angle = MathF.Acos(Math.Clamp(Vector3.Dot(start, end), -1f, 1f));
        var across = end - start * Vector3.Dot(start, end);

        // Exactly back: any way round will do.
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
