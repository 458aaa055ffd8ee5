using System.Numerics;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// Steers a rocket to its destination on a wandering way: random turns fade out during the flight, the edges of an area turn it
/// back, and close to the end it heads straight for it. It flies where its own up is.
/// </summary>
public sealed class LuSwirlyRocketWireframe : Component
{
    /// <summary>Squares a second.</summary>
    [FromTemplate] public float Velocity;

    [FromTemplate] public Transform Destination = null!;
    [FromTemplate] public Transform Source = null!;
    [FromTemplate] public Rectangle ScreenBounceRect = null!;

    /// <summary>Degrees a second.</summary>
    [FromTemplate] public float MaxTurnRate;

    /// <summary>Seconds from one decision about its way to the next.</summary>
    [FromTemplate] public float DecisionPeriod;

    /// <summary>The weight of chance at the start, and how much of it is lost in a second.</summary>
    [FromTemplate] public float InitialRandomness, RandomnessDecay;

    private bool _flying;
    private float _startTime;
    private float _nextDecisionTime;

    /// <summary>Until then the last turn holds.</summary>
    private float _endDetermisticTime;

    private float _randomTurnRate;
    private float _currentTurnStep;
    private float _tightestTurningRadius;
    private float _stepDistance = 1f;
    private float _bottom, _top, _left, _right;

    /// <summary>Starts from the source, heading for the destination.</summary>
    public void Fire()
    {
        Transform.Position = Source.Position;
        Transform.Up = Destination.Position - Source.Position;
        _flying = true;
        _startTime = _nextDecisionTime = Host.Clock.Now;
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

    /// <summary>Degrees counter-clockwise from the heading to a point of its own frame, turned the shorter way on the left and the right.</summary>
    private static float GetAngle(Vector3 target)
    {
        float angle = MathF.Atan2(target.Y, target.X) * (180f / MathF.PI) + 270f;
        if (angle >= 360f)
            angle -= 360f;
        return target.X > 0f && angle > 0f ? angle - 360f : angle;
    }

    /// <summary>The turn towards a point, at most so far. What lies straight ahead or behind is met by a full turn to the left.</summary>
    private static float Steer(Vector3 target, float most) => target.X == 0f ? most : Math.Clamp(GetAngle(target), -most, most);

    private Vector3 ToOwnFrame(Vector3 direction) => Vector3.Transform(direction, Quaternion.Inverse(Transform.Rotation));

    private void Wander()
    {
        float now = Host.Clock.FixedNow;
        float chance = Math.Clamp(InitialRandomness - (now - _startTime) * RandomnessDecay, 0f, 1f);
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

    /// <param name="share">How much of the greatest turn it is.</param>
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
