using Lumbrel.Rules;
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Requires pieces of a kind on every free square.</summary>
public sealed class LuConfigEventConditionFillBoardWithGems : LuConfigEventCondition
{
    public readonly LuConfigFilter Filter = new(ZoValidityChecks.Default);

    public override LuEventCondition MakeRuntimeObject() => new LuEventConditionFillBoardWithGems(LuGemFilter.MakeFromConfig(Filter));
}
