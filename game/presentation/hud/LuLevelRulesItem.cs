using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>A row of the level rules: a picture, a sentence and a number.</summary>
public sealed class LuLevelRulesItem : ZoEngineBehaviour
{
    /// <summary>The parent of the picture.</summary>
    [FromTemplate] public Transform MechanicViewRoot = null!;

    [FromTemplate] public RichLabel MatchRules = null!;
    [FromTemplate] public RichLabel BonusRules = null!;
    [FromTemplate] public RichLabel QuantityNeeded = null!;
    [FromTemplate] public RichLabel ObstacleValue = null!;
    [FromTemplate] public RichLabel ContainerValue = null!;
    [FromTemplate] public RichLabel GoalBonusValue = null!;

    /// <summary>The card for a goal of several tasks, which replaces the sentence. Other rows have none.</summary>
    [FromTemplate] public SceneObject? TaskCard;

    [FromTemplate] public LuGoalList? Tasks;

    protected override void DoValidate()
    {
        ZoAssert.AssertIsNotNull(MechanicViewRoot, "Empty 'MechanicViewRoot' field in inspector");
        ZoAssert.AssertIsNotNull(MatchRules, "Empty 'MatchRules' field in inspector");
        ZoAssert.AssertIsNotNull(BonusRules, "Empty 'BonusRules' field in inspector");
        ZoAssert.AssertIsNotNull(QuantityNeeded, "Empty 'QuantityNeeded' field in inspector");
        ZoAssert.AssertIsNotNull(ObstacleValue, "Empty 'ObstacleValue' field in inspector");
        ZoAssert.AssertIsNotNull(ContainerValue, "Empty 'ContainerValue' field in inspector");
        ZoAssert.AssertIsNotNull(GoalBonusValue, "Empty 'GoalBonusValue' field in inspector");
    }
}
