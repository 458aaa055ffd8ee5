namespace Zorlane.Host;

public sealed class TimelineClip
{
    [FromTemplate] public double Start { get; set; } = default!;
    [FromTemplate] public double Duration { get; set; } = default!;
    public double End { get; } = default!;
    [FromTemplate] public double EaseIn { get; set; } = default!;
    [FromTemplate] public double EaseOut { get; set; } = default!;
    [FromTemplate] public double Speed { get; set; } = default!;
    [FromTemplate] public PlayableAsset Asset { get; set; } = default!;
}
