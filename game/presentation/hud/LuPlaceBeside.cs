using System.Numerics;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// Gives its object a second position for wide windows, in which the board fills the height and the interface is beside it. The
/// object is moved by the difference, so that animations and sliders aren't affected.
/// </summary>
public sealed class LuPlaceBeside : Component
{
    // The zoomed view is at least 16 squares wide, and the normal one is narrower wherever the camera zooms in.
    private const float LeastWidth = 15.9f;

    /// <summary>The second position, written as "at".</summary>
    [FromTemplate] private Vector2? _at;

    [FromTemplate] private float _scale = 1f;

    /// <summary>The second size of a rectangle.</summary>
    [FromTemplate] private Vector2? _size;

    private Rectangle? _canvas;
    private Vector2 _way;
    private Vector2 _growth;
    private bool _isBeside;

    protected override void OnWake()
    {
        var rectangle = Transform as Rectangle;
        var at = rectangle?.Offset ?? new Vector2(Transform.LocalPosition.X, Transform.LocalPosition.Y);
        _way = (_at ?? at) - at;
        _growth = rectangle is null || _size is null ? Vector2.Zero : _size.Value - rectangle.Size;
    }

    // The window may have changed while the object was switched off.
    protected override void OnSwitchedOn()
    {
        _canvas = Transform.Root as Rectangle;
        Choose();
    }

    protected override void OnUpdate() => Choose();

    private void Choose()
    {
        bool isBeside = _canvas is { Size.X: >= LeastWidth };
        if (isBeside == _isBeside)
            return;
        _isBeside = isBeside;
        float sign = isBeside ? 1f : -1f;
        Transform.LocalPosition += new Vector3(_way * sign, 0f);
        Transform.LocalScale *= isBeside ? _scale : 1f / _scale;
        if (Transform is Rectangle rectangle)
            rectangle.Size += _growth * sign;
    }
}
