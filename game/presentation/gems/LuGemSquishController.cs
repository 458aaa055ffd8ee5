using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Stretches a falling gem and makes it wobble when it lands.</summary>
public sealed class LuGemSquishController : ZoLoopBehaviour
{
    private const float NotFalling = -1f;
    private const float LeastAmplitude = 0.002f;

    private LuGemSquishSettings _settings = null!;

    /// <summary>The amplitude of the wobble as a fraction of the normal size.</summary>
    private float _maxAmplitude;

    private bool _gettingTaller;

    /// <summary>Since the start of the fall.</summary>
    private Lap _lap;

    /// <summary>In seconds since the start of the fall.</summary>
    private float _landingTime = NotFalling;

    private float _distanceFactor = 1f;

    protected override bool StartOnAwake => false;

    /// <summary>Starts the animation of a fall.</summary>
    /// <param name="dropTime">The seconds until the landing.</param>
    /// <param name="distanceFactor">The larger the factor, the less the gem stretches.</param>
    public void Animate(float dropTime, LuGemSquishSettings settings, float distanceFactor)
    {
        _settings = settings;
        _distanceFactor = distanceFactor;
        Transform.LocalScale = Vector3.One;
        _lap = Lap.Start();
        _landingTime = dropTime;
        _gettingTaller = true;
        _maxAmplitude = settings.FallingStretchRate * dropTime / distanceFactor;
        StartUpdateLoop(immediateFirstStep: false);
    }

    protected override ZoYieldInstruction DoUpdate()
    {
        float now = _lap.Now;
        if (now < _landingTime)
        {
            Stretch(now * _settings.FallingStretchRate / _distanceFactor);
            return ZoYield.Continue;
        }
        if (_landingTime >= 0f)
        {
            Stretch(_maxAmplitude);
            _gettingTaller = false;
            _landingTime = NotFalling;
        }
        return Wobble();
    }

    /// <summary>The next user of the pooled gem must find it in its normal shape.</summary>
    protected override void OnSwitchedOff()
    {
        StopUpdateLoop();
        Transform.LocalScale = Vector3.One;
    }

    private ZoYieldInstruction Wobble()
    {
        if (_maxAmplitude < LeastAmplitude)
        {
            Transform.LocalScale = Vector3.One;
            return ZoYield.Stop;
        }
        float seconds = Host.Clock.Delta;
        _maxAmplitude = MathF.Max(0f, _maxAmplitude - seconds * _settings.Damping);
        var scale = Transform.LocalScale;
        if (_maxAmplitude < (_gettingTaller ? scale.Y : scale.X) - 1f)
            _gettingTaller = !_gettingTaller;
        float step = seconds * _settings.LandedStretchRate;
        if (!_gettingTaller)
            step = -step;
        Transform.LocalScale = new Vector3(scale.X - step, scale.Y + step, 1f);
        return ZoYield.Continue;
    }

    /// <param name="share">The fraction of its size by which the gem becomes taller and thinner.</param>
    private void Stretch(float share) => Transform.LocalScale = new Vector3(1f - share, 1f + share, 1f);
}
