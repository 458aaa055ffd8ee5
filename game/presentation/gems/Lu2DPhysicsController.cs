using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Throws its body through the air for some time.</summary>
public sealed class Lu2DPhysicsController : ZoLoopBehaviour
{
    [FromTemplate] public float XVelocityMin, XVelocityMax;
    [FromTemplate] public float YVelocity;
    [FromTemplate] public float AngularVelocityMin, AngularVelocityMax;
    [FromTemplate] public float GravityMultiplier;
    [FromTemplate] public float LinearDrag;
    [FromTemplate] public float Duration;
    [FromTemplate] private Body _physicsBody = null!;

    /// <summary>Since the start of the last throw.</summary>
    private Lap _lap;

    protected override bool StartOnAwake => false;

    public void ApplySettings(Lu2DPhysicsSettings settings)
    {
        (XVelocityMin, XVelocityMax, YVelocity) = (settings.XVelocityMin, settings.XVelocityMax, settings.YVelocity);
        (AngularVelocityMin, AngularVelocityMax) = (settings.AngularVelocityMin, settings.AngularVelocityMax);
        (GravityMultiplier, LinearDrag, Duration) = (settings.GravityMultiplier, settings.LinearDrag, settings.Duration);
    }

    /// <summary>Throws the body from its current position, slightly differently each time.</summary>
    public void RunPhysics()
    {
        if (Duration <= 0f)
            return;
        _lap = Lap.Start();
        _physicsBody.Position = new Vector2(Transform.Position.X, Transform.Position.Y);
        _physicsBody.Velocity = new Vector2(Host.Random.NextSingle(XVelocityMin, XVelocityMax), YVelocity);
        _physicsBody.Spin = Host.Random.NextSingle(AngularVelocityMin, AngularVelocityMax);
        _physicsBody.Drag = LinearDrag;
        _physicsBody.GravityScale = GravityMultiplier;
        _physicsBody.Simulated = true;
        StartUpdateLoop(immediateFirstStep: false);
    }

    /// <summary>Stops the throw at the current position.</summary>
    public void StopPhysics()
    {
        if (_physicsBody.IsAlive())
            _physicsBody.Simulated = false;
        StopUpdateLoop();
    }

    public bool IsRunning() => _physicsBody.Simulated;

    public float GetRemainingRunTime() => IsRunning() ? MathF.Max(0f, Duration - _lap.Now) : 0f;

    protected override void DoAwake()
    {
        base.DoAwake();
        _physicsBody.Simulated = false;
    }

    protected override ZoYieldInstruction DoUpdate()
    {
        if (GetRemainingRunTime() > 0f)
            return ZoYield.Continue;
        _physicsBody.Simulated = false;
        return ZoYield.Stop;
    }
}
