using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Which gems a goal, a pattern or an event means.</summary>
[AutoFoldout]
public sealed class LuConfigFilter(ZoValidityChecks checks) : ZoDictionary(checks)
{
    /// <summary>Stands for the filter where a goal is shown.</summary>
    public readonly LuConfigGemGroup OptionalGoalDisplayGem = new(ZoValidityChecks.Optional);

    public readonly LuConfigFilterNode RootNode = new();

    /// <summary>Means only big objects of this size, unless it is 0.</summary>
    public readonly LuConfigPointInt2d Size = new(ZoValidityChecks.Optional);
}
