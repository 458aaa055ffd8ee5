namespace Lumbrel.Data;

/// <summary>The items that a player can own and use up.</summary>
public enum ConsumableType { Gold, Hammer, Shifter, StartBurst, StartSuperwild, StartRockets, StartBomb, DoubleLaser, ContinueToken }
