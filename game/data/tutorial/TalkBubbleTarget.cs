namespace Lumbrel.Data;

/// <summary>The target beside which a talk bubble is shown.</summary>
public enum TalkBubbleTarget { Center, BoardSquare, ReelSquare, GoalPanel, SpinButton, HammerTrick, ShifterTrick }
