namespace Lumbrel.Behaviours;

/// <summary>A dynamite and a horizontal rocket clear three rows.</summary>
public sealed class LuDamagedBehaviorWideHorizontalBurst : RocketBurst
{
    protected override void Launch(Rockets rockets)
    {
        rockets.LaunchAlongRow();
        foreach (int row in (ReadOnlySpan<int>)[1, -1])
        {
            rockets.HitOrigin(0, row);
            rockets.LaunchAlongRow(row);
        }
    }
}
