namespace Lumbrel.Behaviours;

/// <summary>Three or more bursts combined clear three rows and three columns.</summary>
public sealed class LuDamagedBehaviorWidePlusBurst : RocketBurst
{
    protected override void Launch(Rockets rockets)
    {
        // The rows' rockets take the squares beside the burst, so the outer columns begin one square further out.
        rockets.LaunchAlongColumn();
        rockets.LaunchAlongColumn(1, firstDistance: 2);
        rockets.LaunchAlongColumn(-1, firstDistance: 2);
        rockets.LaunchAlongRow();
        rockets.LaunchAlongRow(1);
        rockets.LaunchAlongRow(-1);
    }
}
