using System.Numerics;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// A ribbon behind a sliding object. It grows with the distance flown, up to its own length, and is drawn in when the slide ends.
/// </summary>
public sealed class LuTrail : Component
{
    /// <summary>In squares.</summary>
    [FromTemplate] private float _length = 3f;

    private Vector3? _start;
    private ZoSlider? _slider;

    protected override void OnWake() => _slider = Object.GetAbove<ZoSlider>();

    protected override void OnSwitchedOn()
    {
        // The object gets its position after it was taken from its pool.
        _start = null;
        Transform.LocalScale = Vector3.UnitY;
    }

    protected override void OnLateUpdate()
    {
        _start ??= Transform.Position;
        float flown = Vector3.Distance(_start.Value, Transform.Position);
        float left = _slider is null ? _length : _slider.GetRemainingSlideTime() * _slider.SlideSpeed;
        Transform.LocalScale = new Vector3(MathF.Min(1f, MathF.Min(flown, 2f * left) / _length), 1f, 1f);
    }
}
