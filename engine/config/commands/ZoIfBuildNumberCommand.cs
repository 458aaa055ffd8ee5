/*
 * Holds a build number, an operator and two optional command sets. IsTrueFor only evaluates the
 * comparison; its caller has to pick and apply the matching block.
 */
namespace Zorlane.Engine.Config;

/// <summary>Applies one of two command sets, depending on the application's build number.</summary>
public sealed class ZoIfBuildNumberCommand : ZoCommand
{
    public readonly ZoReadonlyInt BuildNumber = new();
    public readonly ZoStringBackedEnum<ZoCommandOperators> Operator = new(ZoEnumType.Sequential);
    public readonly ZoCommandSet IfBlock = new(ZoValidityChecks.Optional);
    public readonly ZoCommandSet ElseBlock = new(ZoValidityChecks.Optional);

    public ZoIfBuildNumberCommand()
    {
    }

    public ZoIfBuildNumberCommand(int buildNumber, ZoCommandOperators comparison, ZoCommandSet? ifBlock, ZoCommandSet? elseBlock)
    {
        BuildNumber.SetDefault(buildNumber, applyNow: true);
        Operator.SetDefault(comparison, applyNow: true);
        // The blocks are readonly members that exist already, so the given commands are added to
        // them instead of replacing the sets.
        CopyCommands(ifBlock, IfBlock);
        CopyCommands(elseBlock, ElseBlock);
    }

    /// <summary>
    /// With LessThan and a BuildNumber of 120, build 119 gives true and 120 gives false. An
    /// operator outside the enum throws instead of choosing a block.
    /// </summary>
    public bool IsTrueFor(int applicationBuildNumber) => Operator.Value switch
    {
        ZoCommandOperators.Equals => applicationBuildNumber == BuildNumber.Value,
        ZoCommandOperators.NotEquals => applicationBuildNumber != BuildNumber.Value,
        ZoCommandOperators.GreaterThan => applicationBuildNumber > BuildNumber.Value,
        ZoCommandOperators.GreaterThanEquals => applicationBuildNumber >= BuildNumber.Value,
        ZoCommandOperators.LessThan => applicationBuildNumber < BuildNumber.Value,
        ZoCommandOperators.LessThanEquals => applicationBuildNumber <= BuildNumber.Value,
        _ => throw new ArgumentOutOfRangeException(nameof(Operator), Operator.Value, null),
    };

    private static void CopyCommands(ZoCommandSet? from, ZoCommandSet to)
    {
        // A null set adds nothing and leaves the block empty. AddCommand wraps each command in a
        // new union.
        foreach (var union in from?.Commands ?? [])
            to.AddCommand(union.ValueNotNull, ZoValueSource.CodeDefault);
    }
}
