/*
 * Gives the levels from FirstLevel to LastLevel a correction between -10 and 10;
 * LuLevelAdjustmentTable picks the range for a level.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>A small correction for a range of levels, including the first and the last.</summary>
public sealed class LuLevelAdjustmentRange : ZoDictionary
{
    public readonly ZoReadonlyInt FirstLevel = new(1, ZoValidityChecks.Positive);
    public readonly ZoReadonlyInt LastLevel = new(1, ZoValidityChecks.Positive);
    public readonly ZoReadonlyInt Adjustment = new(0, new ZoValidator(-10, 10));

    /// <summary>
    /// Both ends count, so a range from 5 to 5 covers exactly level 5.
    /// </summary>
    public bool IsLevelInRange(int level) => FirstLevel <= level && level <= LastLevel;

    /// <summary>
    /// The ends are compared only if both exist.
    /// </summary>
    public override string? DoCustomValidation()
        => FirstLevel.DoesExist && LastLevel.DoesExist && LastLevel.Value < FirstLevel.Value
            ? "Starting Level must be less than or equal to Ending Level."
            : base.DoCustomValidation();
}
