using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>A condition as written in a level file. Only the derived classes have an effect.</summary>
[AutoFoldout]
public class LuConfigEventCondition() : ZoDictionary(ZoValidityChecks.Optional)
{
    protected static ZoValidator NotNegative { get; } = new(0d, double.MaxValue);

    public virtual LuEventCondition? MakeRuntimeObject() => null;
}
