namespace Lumbrel.Behaviours;

/// <summary>Two rockets combined clear a row and a column.</summary>
public sealed class LuDamagedBehaviorPlusBurst : RocketBurst
{
    protected override void Launch(Rockets rockets)
    {
        rockets.LaunchAlongColumn();
        rockets.LaunchAlongRow();
    }
}
