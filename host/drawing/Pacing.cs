namespace Zorlane.Host;

/// <summary>
/// The frame rate. <see cref="DisplayFrames"/> 1 means 60 frames per second, 2 means 30 and so on, on any display. With 0,
/// <see cref="TargetRate"/> applies, where −1 means the display's own rate.
/// </summary>
public readonly record struct Pacing(int DisplayFrames = 1, int TargetRate = -1, int CaptureRate = 0)
{
    public Pacing() : this(1)
    {
    }

    /// <summary>Frames per second. Null means the display's own rate.</summary>
    public double? Rate => CaptureRate > 0 ? CaptureRate : DisplayFrames > 0 ? 60.0 / DisplayFrames : TargetRate > 0 ? TargetRate : null;
}
