using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Sets the scene's ambient light. A colour that was initially white isn't changed.</summary>
public sealed class SetAmbientColor : Component
{
    [FromTemplate] public Color ambientSkyColor = White, ambientEquatorColor = White, ambientGroundColor = White;

    private Color lastSkyColor = White, lastEquatorColor = White, lastGroundColor = White;

    private static Color White => new(1f, 1f, 1f);

    protected override void OnUpdate()
    {
        if (ambientSkyColor != lastSkyColor)
            Host.Screen.AmbientSky = lastSkyColor = ambientSkyColor;
        if (ambientEquatorColor != lastEquatorColor)
            Host.Screen.AmbientEquator = lastEquatorColor = ambientEquatorColor;
        if (ambientGroundColor != lastGroundColor)
            Host.Screen.AmbientGround = lastGroundColor = ambientGroundColor;
    }
}
