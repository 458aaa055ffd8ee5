using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>The texts for the remaining time.</summary>
public sealed class LuLevelTimerTextChoices : ZoTextChoices
{
    private const int SecondsPerMinute = 60;

    [FromTemplate] private ZoDisplayText _minutesAndSeconds = null!;
    [FromTemplate] private ZoDisplayText _minutes = null!;
    [FromTemplate] private ZoDisplayText _minutesSingular = null!;

    public string? MinutesAndSeconds => _minutesAndSeconds.LocalizedText;
    public string? Minutes => _minutes.LocalizedText;
    public string? MinutesSingular => _minutesSingular.LocalizedText;

    public string GetTimeRemainingDisplay(double endTimeSeconds)
    {
        float remaining = GetRemaining(endTimeSeconds);
        int minutes = (int)(remaining / SecondsPerMinute);
        return MinutesAndSeconds.FormatSafe(minutes, (int)(remaining - minutes * SecondsPerMinute));
    }

    public string GetMinutesRemainingDisplay(double endTimeSeconds)
    {
        int minutes = (int)(GetRemaining(endTimeSeconds) / SecondsPerMinute);
        return (minutes == 1 ? MinutesSingular : Minutes).FormatSafe(minutes);
    }

    public override List<IZoDisplayTextInfo?> GetDisplayTextInfo() =>
    [
        CreateDisplayTextInfo(_minutesAndSeconds, nameof(MinutesAndSeconds)),
        CreateDisplayTextInfo(_minutes, nameof(Minutes)),
        CreateDisplayTextInfo(_minutesSingular, nameof(MinutesSingular)),
    ];

    private float GetRemaining(double endTimeSeconds) => MathF.Max((float)(endTimeSeconds - Host.Clock.Now), 0f);
}
