namespace Lumbrel.Data;

/// <summary>What a talk bubble stands beside.</summary>
public enum TalkBubbleTarget { Center, BoardSquare, ReelSquare, GoalPanel, SpinButton, HammerTrick, ShifterTrick }
