namespace Lumbrel.Behaviours;

/// <summary>A vertical rocket clears its column.</summary>
public sealed class LuDamagedBehaviorVBurst : RocketBurst
{
    protected override void Launch(Rockets rockets) => rockets.LaunchAlongColumn();
}
