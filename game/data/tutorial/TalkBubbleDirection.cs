namespace Lumbrel.Data;

/// <summary>The way in which a talk bubble comes or goes.</summary>
public enum TalkBubbleDirection { Top, Bottom, Left, Right, Replace }
