namespace Lumbrel.Behaviours;

/// <summary>A dynamite and a vertical rocket clear three columns.</summary>
public sealed class LuDamagedBehaviorWideVerticalBurst : RocketBurst
{
    protected override void Launch(Rockets rockets)
    {
        rockets.LaunchAlongColumn();
        foreach (int column in (ReadOnlySpan<int>)[1, -1])
        {
            rockets.HitOrigin(column, 0);
            rockets.LaunchAlongColumn(column);
        }
    }
}
