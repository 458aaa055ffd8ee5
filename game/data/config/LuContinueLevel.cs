/*
 * Describes one step of paying to go on after a loss, with validation that limits the bursts it
 * may add.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>An offer to continue a lost level: its price and the bursts that come with it.</summary>
public sealed class LuContinueLevel : ZoDictionary
{
    private const int MostBursts = 2;

    public readonly ZoReadonlyInt Cost = new(900, ZoValidityChecks.Positive);
    public readonly ZoList<ZoStringBackedEnum<LuDefinitionTableGems.Prototype>> AddedBursts = new(ZoValidityChecks.Optional);

    public override string? DoCustomValidation()
    {
        // The message spells out the number, so it must change along with MostBursts.
        if (AddedBursts.Count > MostBursts)
            return "Cannot add more than two bursts with a continue token.";
        for (int i = 0; i < AddedBursts.Count; i++)
        {
            // Checked before the value is read below.
            if (AddedBursts[i].IsNullOrUndefined)
                return $"Burst {i} must be defined.";
            // Accepts the prototypes from ABurst to ColorlessSuperwild, both included. This relies
            // on their order in the enum, so a prototype inserted between them is accepted too.
            if (AddedBursts[i].Value is < LuDefinitionTableGems.Prototype.ABurst or > LuDefinitionTableGems.Prototype.ColorlessSuperwild)
                return $"Burst {i} must be a burst, is {AddedBursts[i].ValueAsString} instead.";
        }
        return base.DoCustomValidation();
    }
}
