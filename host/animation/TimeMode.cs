namespace Zorlane.Host;

public enum TimeMode { AudioClock, Game, Unscaled, Manual }
