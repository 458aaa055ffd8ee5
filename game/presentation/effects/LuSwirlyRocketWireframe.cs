using System.Numerics;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// Steers a rocket to its destination on a winding path. Random turns decrease during the flight, the edges of an area turn it
/// back, and close to the end it flies straight to its destination. It flies in the direction of its own y axis.
/// </summary>
public sealed class LuSwirlyRocketWireframe : Component
{
    /// <summary>In squares per second.</summary>
    [FromTemplate] public float Velocity;

    [FromTemplate] public Transform Destination = null!;
    [FromTemplate] public Transform Source = null!;
    [FromTemplate] public Rectangle ScreenBounceRect = null!;

    /// <summary>In degrees per second.</summary>
    [FromTemplate] public float MaxTurnRate;

    /// <summary>The time between two changes of direction in seconds.</summary>
    [FromTemplate] public float DecisionPeriod;

    /// <summary>The influence of random turns at the start, and its decrease per second.</summary>
    [FromTemplate] public float InitialRandomness, RandomnessDecay;

    private bool _flying;
    private double _launch;

    // These times are counted from the launch.
    private float _nextDecisionTime;

    /// <summary>The time until which the last turn continues.</summary>
    private float _endDetermisticTime;

    private float _randomTurnRate;
    private float _currentTurnStep;
    private float _tightestTurningRadius;
    private float _stepDistance = 1f;
    private float _bottom, _top, _left, _right;

    /// <summary>Starts at the source in the direction of the destination.</summary>
    public void Fire()
    {
        Transform.Position = Source.Position;
        Transform.Up = Destination.Position - Source.Position;
        _flying = true;
        _launch = Host.Clock.FixedNow;
        _nextDecisionTime = 0f;
        _tightestTurningRadius = Velocity * (360f / MaxTurnRate) / MathF.Tau;
        _stepDistance = Host.Clock.FixedDelta * Velocity;

        Span<Vector3> corners = stackalloc Vector3[4];
        ScreenBounceRect.GetCorners(corners);
        (_left, _bottom) = (corners[0].X, corners[0].Y);
        (_right, _top) = (corners[2].X, corners[2].Y);
    }

    protected override void OnFixedStep()
    {
        if (!_flying)
            return;
        float distance = Vector3.Distance(Transform.Position, Destination.Position);
        if (distance <= _stepDistance)
        {
            _flying = false;
            return;
        }

        var place = Transform.Position;
        float mostTurn = MaxTurnRate * Host.Clock.FixedDelta;
        if (distance <= 2f * _tightestTurningRadius)
            _currentTurnStep = Steer(Transform.ToLocal(Destination.Position), mostTurn);
        else if (place.X < _left)
            _currentTurnStep = Steer(ToOwnFrame(Vector3.UnitX), mostTurn);
        else if (place.X > _right)
            _currentTurnStep = Steer(ToOwnFrame(-Vector3.UnitX), mostTurn);
        else if (place.Y > _top)
            _currentTurnStep = Steer(ToOwnFrame(-Vector3.UnitY), mostTurn);
        else if (place.Y < _bottom)
            _currentTurnStep = Steer(ToOwnFrame(Vector3.UnitY), mostTurn);
        else
            Wander();

        Transform.LocalAngles += new Vector3(0f, 0f, _currentTurnStep);
        Transform.Position += Transform.Up * _stepDistance;
    }

    /// <summary>
    /// Returns the angle from the heading to a point in its own space, in degrees counter-clockwise, on the shorter side.
    /// </summary>
    private static float GetAngle(Vector3 target)
    {
        float angle = MathF.Atan2(target.Y, target.X) * (180f / MathF.PI) + 270f;
        if (angle >= 360f)
            angle -= 360f;
        return target.X > 0f && angle > 0f ? angle - 360f : angle;
    }

    /// <summary>
    /// Returns the turn towards a point, up to a maximum. For a point straight ahead or behind it is a full turn to the left.
    /// </summary>
    private static float Steer(Vector3 target, float most) => target.X == 0f ? most : Math.Clamp(GetAngle(target), -most, most);

    private Vector3 ToOwnFrame(Vector3 direction) => Vector3.Transform(direction, Quaternion.Inverse(Transform.Rotation));

    private void Wander()
    {
        float now = (float)(Host.Clock.FixedNow - _launch);
        float chance = Math.Clamp(InitialRandomness - now * RandomnessDecay, 0f, 1f);
        if (_nextDecisionTime - now <= 0f)
        {
            float turn = TurnToDestination(MaxTurnRate * DecisionPeriod, out float share);
            _randomTurnRate = Host.Random.NextSingle(-MaxTurnRate, MaxTurnRate);
            SetTurnRate(turn, chance);
            _endDetermisticTime = _nextDecisionTime + share * DecisionPeriod;
            _nextDecisionTime += DecisionPeriod;
        }
        else if (_endDetermisticTime - now <= 0f)
        {
            SetTurnRate(TurnToDestination((_nextDecisionTime - now) * MaxTurnRate, out _), chance);
        }
    }

    private void SetTurnRate(float turn, float chance) => _currentTurnStep = float.Lerp(turn, _randomTurnRate, chance) * Host.Clock.FixedDelta;

    /// <param name="share">The result as a fraction of the maximum turn.</param>
    private float TurnToDestination(float most, out float share)
    {
        var target = Transform.ToLocal(Destination.Position);
        if (target.X == 0f)
        {
            share = 1f;
            return 0f;
        }
        float turn = Math.Clamp(GetAngle(target), -most, most);
        share = MathF.Abs(turn) / most;
        return turn;
    }
}
