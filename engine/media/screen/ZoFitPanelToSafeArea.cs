/*
 * Expresses the safe area as fractions of the screen and stores them as the low and high anchors
 * of the panel. DoValidate has to find the Rectangle before DoAwake can use it, and
 * phoneToSimulate decides whether the area comes from the host or from a fixed table.
 */
using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Fits a panel to the part of the screen that no notch or rounded corner hides, once, when it wakes.</summary>
public sealed class ZoFitPanelToSafeArea : ZoEngineBehaviour
{
    private static readonly Rect _iPhoneXSafeArea = new(0, 102, 1125, 2202);
    private static readonly Rect _iPhoneXSSafeArea = new(0, 102, 1125, 2202);
    private static readonly Rect _iPhoneXRSafeArea = new(0, 68, 828, 1636);
    private static readonly Rect _iPhoneXSMaxSafeArea = new(0, 102, 1242, 2454);

    private Rectangle? _rectTransform;

    [FromTemplate] private SimulatedPhoneType phoneToSimulate;

    public enum SimulatedPhoneType { None, iPhoneX, iPhoneXR, iPhoneXS, iPhoneXSMax }

    protected override void DoValidate()
    {
        _rectTransform = Transform as Rectangle;
        ZoAssert.AssertIsNotNull(_rectTransform, "No Rect Transform found on object with ZoFitCanvasToSafeArea component.");
    }

    protected override void DoAwake()
    {
        // On an object without a Rectangle the anchors stay untouched.
        if (_rectTransform is null)
            return;
        var area = phoneToSimulate switch
        {
            SimulatedPhoneType.None => Host.Screen.SafeArea,
            SimulatedPhoneType.iPhoneX => _iPhoneXSafeArea,
            SimulatedPhoneType.iPhoneXR => _iPhoneXRSafeArea,
            SimulatedPhoneType.iPhoneXS => _iPhoneXSSafeArea,
            SimulatedPhoneType.iPhoneXSMax => _iPhoneXSMaxSafeArea,
        };
        // Dividing by the screen size gives the fractions: on 1125 by 2436 pixels, the area (0,
        // 102, 1125, 2202) gives anchors of about (0, 0.042) and (1, 0.946).
        var screen = new Vector2(Host.Screen.Width, Host.Screen.Height);
        _rectTransform.AnchorLow = new Vector2(area.X, area.Y) / screen;
        _rectTransform.AnchorHigh = new Vector2(area.X + area.Width, area.Y + area.Height) / screen;
    }
}
