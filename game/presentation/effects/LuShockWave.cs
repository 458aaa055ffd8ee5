using System.Numerics;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// Shows a shock wave when a clip calls <see cref="EmitWave"/>. Lengths are in squares, so the wave looks the same in every
/// window.
/// </summary>
public sealed class LuShockWave : Component
{
    [FromTemplate] private float _height = 0.05f;
    [FromTemplate] private float _length = 3f;

    /// <summary>In squares per second.</summary>
    [FromTemplate] private float _speed = 20f;

    [FromTemplate] private float _reach = 4.5f;
    [FromTemplate] private float _seconds = 0.24f;

    public void EmitWave()
    {
        if (ZoShockWavePostEffect.Instance is not { } effect || Host.Screen.MainCamera is not { } camera)
            return;
        var place = camera.ToViewport(Transform.Position);
        float square = camera.ToViewport(Transform.Position + Vector3.UnitX).X - place.X;
        effect.Enabled = true;
        effect.EmitShockWave(place, new(_height * square, MathF.Tau / (_length * square), _speed * square, _seconds, _reach * square, 0f));
    }
}
