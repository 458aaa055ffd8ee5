using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>
/// Moves its object to a position at a given speed and with an ease. The time also advances while it is switched off.
/// </summary>
public class ZoSlider : ZoLoopBehaviour
{
    private const float SlopeWithoutEase = MathF.PI / 4;

    private Vector2 _destination;
    private Vector2 _source;
    private Curve _easeCurve = new();

    /// <summary>Since the start of the slide, or null.</summary>
    private Lap? _lap;

    [FromTemplate] private bool _easeIn = true;
    [FromTemplate] private bool _easeOut = true;
    [FromTemplate] private bool _useCustomEaseCurve;
    [FromTemplate] private bool _useEaseCurvePerAxis;
    [FromTemplate] private Curve _customEaseCurve = CreateStraightLine();
    [FromTemplate] private Curve _xEaseCurve = CreateStraightLine();
    [FromTemplate] private Curve _yEaseCurve = CreateStraightLine();

    /// <summary>In units per second.</summary>
    [FromTemplate] public float SlideSpeed { get; set; } = 1;

    /// <summary>Whether the progress grows with the square of the time. This has no effect on custom curves.</summary>
    [FromTemplate] public bool Quadratic { get; set; }

    public bool EaseIn
    {
        get => _easeIn;
        set
        {
            _easeIn = value;
            BuildEaseCurve();
        }
    }

    public bool EaseOut
    {
        get => _easeOut;
        set
        {
            _easeOut = value;
            BuildEaseCurve();
        }
    }

    protected override bool StartOnAwake => false;

    /// <summary>The position between the anchors in an interface, otherwise the position in the world.</summary>
    private Vector2 Position
    {
        get => Transform is Rectangle rectangle ? rectangle.Offset : new(Transform.Position.X, Transform.Position.Y);
        set
        {
            if (Transform is Rectangle rectangle)
                rectangle.Offset = value;
            else
                Transform.Position = new(value, 0);
        }
    }

    public void SlideTo(float x, float y) => SlideTo(new Vector2(x, y));

    public void SlideTo(Vector2 destination)
    {
        _lap = Lap.Start();
        _destination = destination;
        _source = Position;
        StartUpdateLoop(immediateFirstStep: false);
    }

    public bool IsSliding() => _lap is not null;

    /// <summary>Stops the movement at the current position.</summary>
    public void StopSliding()
    {
        _lap = null;
        StopUpdateLoop();
    }

    /// <summary>Returns the seconds until the slide ends, or 0 if there is none.</summary>
    public float GetRemainingSlideTime()
    {
        if (_lap is not { } lap)
            return 0;
        float distance = Vector2.Distance(_source, _destination);
        return distance < float.Epsilon ? 0 : Math.Max(0, distance / SlideSpeed - lap.Now);
    }

    public void ApplySettings(ZoSliderSettings settings)
    {
        SlideSpeed = settings.SlideSpeed;
        EaseIn = settings.EaseIn;
        EaseOut = settings.EaseOut;
        Quadratic = settings.Quadratic;
        _useCustomEaseCurve = settings.UseCustomEaseCurve;
        _useEaseCurvePerAxis = settings.UseEaseCurvePerAxis;
        _customEaseCurve = settings.CustomEaseCurve;
        _xEaseCurve = settings.XEaseCurve;
        _yEaseCurve = settings.YEaseCurve;
    }

    internal static Curve CreateStraightLine() => new(new CurveKey(0, 0, SlopeOut: 1), new CurveKey(1, 1, SlopeIn: 1));

    protected override void DoAwake()
    {
        base.DoAwake();
        ZoAssert.AssertPositive(SlideSpeed);
        BuildEaseCurve();
    }

    protected override ZoYieldInstruction DoUpdate()
    {
        if (_lap is not { } lap)
            return ZoYield.Stop;

        float slideTime = Vector2.Distance(_source, _destination) / SlideSpeed;
        float elapsedTime = lap.Now;
        if (_source == _destination || slideTime <= 0)
        {
            _lap = null;
            Position = _destination;
            return ZoYield.Continue;
        }

        if (elapsedTime >= slideTime)
        {
            _lap = null;
            elapsedTime = slideTime;
        }
        Position = Interpolate(elapsedTime / slideTime);
        return ZoYield.Continue;
    }

    private Vector2 Interpolate(float progress)
    {
        if (_useCustomEaseCurve && _useEaseCurvePerAxis)
        {
            var share = new Vector2(_xEaseCurve.Evaluate(progress), _yEaseCurve.Evaluate(progress));
            return _source + (_destination - _source) * Vector2.Clamp(share, Vector2.Zero, Vector2.One);
        }

        if (_useCustomEaseCurve)
            _easeCurve = _customEaseCurve; // until an ease is set again
        else if (Quadratic)
            progress *= progress;
        return Vector2.Lerp(_source, _destination, Math.Clamp(_easeCurve.Evaluate(progress), 0, 1));
    }

    // Without an ease the slope is π/4 instead of 1, so the movement isn't quite linear. This makes falling gems look heavier.
    private void BuildEaseCurve() => _easeCurve = new Curve(
        new CurveKey(0, 0, SlopeOut: _easeIn ? 0 : SlopeWithoutEase),
        new CurveKey(1, 1, SlopeIn: _easeOut ? 0 : SlopeWithoutEase));
}
