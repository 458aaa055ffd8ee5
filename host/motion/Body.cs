using System.Numerics;

namespace Zorlane.Host;

/// <summary>Moves its object by velocity, forces and gravity. There are no collisions.</summary>
public sealed class Body : Component
{
    private const float Gravity = 9.81f;
    private const float StillSpeed = 0.01f;
    private const float StillDistance = 0.001f;
    private const float SecondsToSleep = 0.25f;

    private Vector2 _velocity;
    private Vector2 _force;
    private float _stillFor;

    /// <summary>The transform's position in world space, so moving a parent moves the body too.</summary>
    public Vector2 Position
    {
        get => new(Transform.Position.X, Transform.Position.Y);
        set
        {
            Transform.Position = new Vector3(value, Transform.Position.Z);
            Wake();
        }
    }

    /// <summary>Squares per second.</summary>
    public Vector2 Velocity
    {
        get => _velocity;
        set
        {
            _velocity = value;
            Wake();
        }
    }

    /// <summary>Degrees per second, counter-clockwise.</summary>
    public float Spin
    {
        get;
        set
        {
            field = value;
            Wake();
        }
    }

    [FromTemplate] public float Mass { get; set; } = 1f;

    /// <summary>Loss of speed per second, as a share of the current speed.</summary>
    [FromTemplate] public float Drag { get; set; }

    [FromTemplate] public float GravityScale { get; set; } = 1f;

    /// <summary>If false, the body stays where it is.</summary>
    [FromTemplate] public bool Simulated { get; set; } = true;

    /// <summary>True once the body has come to rest. An impulse, a force, a new velocity or a new position wakes it.</summary>
    public bool IsAsleep { get; private set; }

    /// <summary>Applies an impulse, which changes the velocity at once.</summary>
    public void Push(Vector2 impulse) => Velocity += impulse / Mass;

    /// <summary>Applies a force during the next fixed step.</summary>
    public void Pull(Vector2 force)
    {
        _force += force;
        Wake();
    }

    internal override void Join() => Host.Bodies.Add(this);

    internal override void Leave() => Host.Bodies.Remove(this);

    internal void Advance()
    {
        if (!Simulated)
            return;
        var spring = Object.Get<Spring>() is { IsSwitchedOn: true, Frequency: > 0f } found ? found : null;
        if (IsAsleep && (spring is null || IsAtRest(spring)))
            return;
        Wake();

        float seconds = Host.Clock.FixedDelta;
        var position = Position;
        var acceleration = new Vector2(0f, -Gravity * GravityScale) + _force / Mass;
        _force = default;
        if (spring is null)
            Swing.Fly(ref position, ref _velocity, acceleration, Drag, seconds);
        else
        {
            float speed = MathF.Tau * spring.Frequency;
            Swing.Spring(ref position, ref _velocity, spring.RestInWorld, acceleration, speed * speed, 2f * spring.Damping * speed + Drag, seconds);
        }
        Transform.Position = new Vector3(position, Transform.Position.Z);
        if (Spin != 0f)
            Transform.LocalAngles += new Vector3(0f, 0f, Spin * seconds);
        RestWhenStill(acceleration, spring, seconds);
    }

    private void RestWhenStill(Vector2 acceleration, Spring? spring, float seconds)
    {
        bool isStill = _velocity.LengthSquared() < StillSpeed * StillSpeed && Spin == 0f && acceleration == default && (spring is null || IsAtRest(spring));
        _stillFor = isStill ? _stillFor + seconds : 0f;
        if (_stillFor < SecondsToSleep)
            return;
        IsAsleep = true;
        _velocity = default;
        if (spring is not null)
            Transform.LocalPosition = new Vector3(0f, 0f, Transform.LocalPosition.Z);
    }

    private bool IsAtRest(Spring spring)
    {
        var place = Transform.LocalPosition;
        return new Vector2(place.X, place.Y).LengthSquared() < StillDistance * StillDistance;
    }

    private void Wake()
    {
        if (!IsAsleep)
            return;
        IsAsleep = false;
        _stillFor = 0f;
    }
}
