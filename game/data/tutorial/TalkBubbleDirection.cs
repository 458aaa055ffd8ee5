namespace Lumbrel.Data;

/// <summary>The direction in which a talk bubble appears or disappears.</summary>
public enum TalkBubbleDirection { Top, Bottom, Left, Right, Replace }
