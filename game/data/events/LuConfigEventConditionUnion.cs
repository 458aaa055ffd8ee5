using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>One condition of an event: its kind and its record.</summary>
public sealed class LuConfigEventConditionUnion() : ZoUnion<LuConfigEventCondition>(
    [
        typeof(LuConfigEventConditionLevelStart),
        typeof(LuConfigEventConditionGetGem),
        typeof(LuConfigEventConditionFillBoardWithGems),
        typeof(LuConfigEventConditionEmitCount),
        typeof(LuConfigEventConditionPopulation),
        typeof(LuConfigEventConditionDelay),
        typeof(LuConfigEventConditionUIAction),
        typeof(LuConfigEventConditionSpinButtonEnabled),
        typeof(LuConfigEventConditionShifterUsed),
        typeof(LuConfigEventConditionGetVariable),
        typeof(LuConfigEventConditionTrickCount),
    ],
    ["LevelStart", "GetGem", "FillBoard", "EmitCount", "Population", "Delay",
        "UIAction", "SpinButtonEnabled", "ShifterUsed", "GetVariable", "TrickCount"],
    ZoValidityChecks.Default);
