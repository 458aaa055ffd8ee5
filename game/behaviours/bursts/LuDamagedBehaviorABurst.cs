namespace Lumbrel.Behaviours;

/// <summary>A dynamite hits the eight squares around it.</summary>
public sealed class LuDamagedBehaviorABurst() : AreaBurst(reach: 1);
