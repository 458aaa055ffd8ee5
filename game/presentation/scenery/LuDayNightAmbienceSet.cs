using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Marks ambient sounds as those of the day or of the night.</summary>
public sealed class LuDayNightAmbienceSet : Component
{
    [FromTemplate] public bool isDayAmbience;
}
