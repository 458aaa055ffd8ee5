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

    /// <summary>Points against the direction of flight. Otherwise the template sets the direction.</summary>
    [FromTemplate] private bool _turns;

    /// <summary>Gets the colour of the piece that flies.</summary>
    [FromTemplate] private Picture? _ribbon;

    private Vector3? _start;
    private Vector3 _last;
    private ZoSlider? _slider;

    protected override void OnWake() => _slider = Object.GetAbove<ZoSlider>();

    protected override void OnSwitchedOn()
    {
        // The object gets its position after it was taken from its pool.
        _start = null;
        Transform.LocalScale = Vector3.UnitY;
        if (_ribbon is not null && Object.GetAbove<LuGemPieceView>() is { } piece)
            _ribbon.Color = piece.MaterialColor;
    }

    protected override void OnLateUpdate()
    {
        if (_start is null)
            _start = _last = Transform.Position;
        var way = Transform.Position - _last;
        _last = Transform.Position;
        if (_turns && way != Vector3.Zero)
            Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(way.Y, way.X));
        float flown = Vector3.Distance(_start.Value, Transform.Position);
        float left = _slider is null ? _length : _slider.GetRemainingSlideTime() * _slider.SlideSpeed;
        Transform.LocalScale = new Vector3(MathF.Min(1f, MathF.Min(flown, 2f * left) / _length), 1f, 1f);
    }
}
