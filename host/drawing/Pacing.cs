namespace Zorlane.Host;

/// <summary>
/// How often a frame is shown. <see cref="DisplayFrames"/> 1: 60 times a second, 2: 30, … on any display;
/// 0: by <see cref="TargetRate"/>, −1 of which is as fast as the display.
/// </summary>
public readonly record struct Pacing(int DisplayFrames = 1, int TargetRate = -1, int CaptureRate = 0)
{
    public Pacing() : this(1)
    {
    }

    /// <summary>Frames a second; null: as fast as the display.</summary>
    public double? Rate => CaptureRate > 0 ? CaptureRate : DisplayFrames > 0 ? 60.0 / DisplayFrames : TargetRate > 0 ? TargetRate : null;
}
