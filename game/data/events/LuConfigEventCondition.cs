using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>A condition as a level file writes it. Only the kinds derived from it mean something.</summary>
[AutoFoldout]
public class LuConfigEventCondition() : ZoDictionary(ZoValidityChecks.Optional)
{
    protected static ZoValidator NotNegative { get; } = new(0d, double.MaxValue);

    public virtual LuEventCondition? MakeRuntimeObject() => null;
}
