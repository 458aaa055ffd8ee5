using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>A condition as a level file writes it.</summary>
public abstract class LuConfigEventCondition() : ZoDictionary(ZoValidityChecks.Optional)
{
    protected static ZoValidator NotNegative { get; } = new(0d, double.MaxValue);

    public abstract LuEventCondition MakeRuntimeObject();
}
