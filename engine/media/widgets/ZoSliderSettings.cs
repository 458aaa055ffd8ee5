/*
 * Holds speed, ease and curves as an asset. ZoSlider.ApplySettings copies the properties, so a new
 * speed set here reaches a slider only when the settings are applied again.
 */
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Shared settings of several sliders.</summary>
public sealed class ZoSliderSettings : Asset
{
    /// <summary>In units per second.</summary>
    [FromTemplate] public float SlideSpeed { get; set; } = 1;

    [FromTemplate] public bool EaseIn { get; set; } = true;
    [FromTemplate] public bool EaseOut { get; set; } = true;
    [FromTemplate] public bool Quadratic { get; set; }
    [FromTemplate] public bool UseCustomEaseCurve { get; set; }
    /// <summary>
    /// Has an effect only together with UseCustomEaseCurve.
    /// </summary>
    [FromTemplate] public bool UseEaseCurvePerAxis { get; set; }
    [FromTemplate] public Curve CustomEaseCurve { get; set; } = ZoSlider.CreateStraightLine();
    [FromTemplate] public Curve XEaseCurve { get; set; } = ZoSlider.CreateStraightLine();
    [FromTemplate] public Curve YEaseCurve { get; set; } = ZoSlider.CreateStraightLine();
}
