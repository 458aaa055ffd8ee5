namespace Zorlane.Host;

public readonly record struct Pacing(int DisplayFrames = 1, int TargetRate = -1, int CaptureRate = 0);
