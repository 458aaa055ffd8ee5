using System.Numerics;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>A ribbon behind a flying object. It grows with the distance flown, up to its own length.</summary>
public sealed class LuTrail : Component
{
    /// <summary>In squares.</summary>
    [FromTemplate] private float _length = 3f;

    private Vector3? _start;

    protected override void OnSwitchedOn()
    {
        // The object gets its position after it was taken from its pool.
        _start = null;
        Transform.LocalScale = Vector3.UnitY;
    }

    protected override void OnLateUpdate()
    {
        _start ??= Transform.Position;
        Transform.LocalScale = new Vector3(MathF.Min(1f, Vector3.Distance(_start.Value, Transform.Position) / _length), 1f, 1f);
    }
}
