using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>The start and end of a behaviour on its timeline, in seconds.</summary>
public readonly struct ZoTimelineClipData
{
    public readonly double Start;
    public readonly double End;
    public readonly double Duration;

    public ZoTimelineClipData(double start, double end)
    {
        Start = start;
        End = end;
        Duration = end - start;
    }

    public ZoTimelineClipData(TimelineClip clip)
    {
        Start = clip.Start;
        End = clip.End;
        Duration = clip.Duration;
    }

    public bool IsEmptyClip => Duration <= 0.0;
}
