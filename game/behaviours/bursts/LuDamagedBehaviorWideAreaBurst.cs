namespace Lumbrel.Behaviours;

/// <summary>Two dynamites combined reach two squares far.</summary>
public sealed class LuDamagedBehaviorWideAreaBurst() : AreaBurst(reach: 2);
