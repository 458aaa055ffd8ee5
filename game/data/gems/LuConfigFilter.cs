using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Selects the gems for a goal, a pattern or an event.</summary>
[AutoFoldout]
public sealed class LuConfigFilter(ZoValidityChecks checks) : ZoDictionary(checks)
{
    /// <summary>The gem shown for the filter in a goal.</summary>
    public readonly LuConfigGemGroup OptionalGoalDisplayGem = new(ZoValidityChecks.Optional);

    public readonly LuConfigFilterNode RootNode = new();

    /// <summary>Selects only big objects of this size, unless it is 0.</summary>
    public readonly LuConfigPointInt2d Size = new(ZoValidityChecks.Optional);
}
