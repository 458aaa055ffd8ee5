/*
 * Tune sets the coefficients with which Push filters stereo samples in order; before Tune, both
 * outputs stay zero.
 */
using System.Numerics;

namespace Lumbrel.Content.Sounds;

/// <summary>A state-variable filter: low and band pass in one, stable while its frequency moves.</summary>
public struct Filter
{
    private float _g, _k, _a;
    private Vector2 _first, _second;

    public Vector2 Low { get; private set; }
    public Vector2 Band { get; private set; }

    public void Tune(double hz, double q)
    {
        // Clamped because the tangent has its pole at half the sample rate.
        _g = (float)Math.Tan(Math.PI * Math.Clamp(hz, 10, 0.45 * Wave.Rate) / Wave.Rate);
        _k = (float)(1 / q);
        _a = 1 / (1 + _g * (_g + _k));
    }

    public void Push(Vector2 sample)
    {
        var band = _a * (_first + _g * (sample - _second));
        Low = _second + _g * band;
        // Scaling by _k gives a peak gain of 1 for any q, and makes sample - Low - Band the high
        // pass.
        Band = _k * band;
        _first = 2 * band - _first;
        _second = 2 * Low - _second;
    }
}
