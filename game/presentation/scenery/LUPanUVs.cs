using System.Numerics;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Moves a texture upwards.</summary>
public sealed class LUPanUVs : Component
{
    /// <summary>Ten times the number of heights per second.</summary>
    [FromTemplate] public float panSpeed = 0.5f;

    private Drawable? renderThis;

    protected override void OnStart() => renderThis = Object.Get<Drawable>();

    protected override void OnUpdate()
    {
        if (renderThis is { Materials: [{ } material, ..] })
            material.TextureOffset = new Vector2(0f, (float)(Host.Clock.Now * panSpeed / 10f % 1.0));
    }
}
