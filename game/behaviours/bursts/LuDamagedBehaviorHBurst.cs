namespace Lumbrel.Behaviours;

/// <summary>A horizontal rocket clears its row.</summary>
public sealed class LuDamagedBehaviorHBurst : RocketBurst
{
    protected override void Launch(Rockets rockets) => rockets.LaunchAlongRow();
}
