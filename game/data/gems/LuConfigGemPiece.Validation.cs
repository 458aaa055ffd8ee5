/*
 * Validates a piece according to its prototype. CheckKind chooses a range of extra hits or a
 * special check, and CheckVault then adds the rules for vault colours. A check returns null if it
 * finds nothing, so the ?? chains stop at the first message. Makers and spawners also need the
 * level that holds them, because their mix names must be keys of its GemMixTable.
 */
using Lumbrel.Rules;
using Kind = Lumbrel.Data.LuDefinitionTableGems.Prototype;

namespace Lumbrel.Data;

/// <summary>Checks the settings of each kind of piece.</summary>
public sealed partial class LuConfigGemPiece
{
    public override string? DoCustomValidation()
    {
        if (Prototype.IsNullOrUndefined)
            return "Prototype must be defined as not-null.";

        // Without extra hits CheckKind is skipped as a whole, including the maker and spawner
        // checks. CheckVault still runs, which is how a vault without extra hits gets its message.
        return (ExtraHits.IsNullOrUndefined ? null : CheckKind(Prototype)) ?? CheckVault(Prototype) ?? base.DoCustomValidation();
    }

    /// <summary>
    /// The first arm compares enum values, so a kind whose value lies between BarrelBlue and
    /// BarrelYellow gets the barrel limits. A kind without an arm of its own must have 0 extra
    /// hits, so a new piece that takes several hits needs an arm here.
    /// </summary>
    private string? CheckKind(Kind kind) => kind switch
    {
        >= Kind.BarrelBlue and <= Kind.BarrelYellow or Kind.BarrelEmpty or Kind.Boulder => CheckHits("Barrel", 0, 2),
        Kind.CrateTreasure => CheckHits("Crate", 0, 4),
        Kind.CrateEmpty => CheckHits("Crate", 0, 2),
        Kind.MineCart => CheckHits("Mine cart", 3, 7),
        Kind.Chain => CheckHits("Chain", 0, 2),
        Kind.Grass => CheckHits("Grass", 0, 2),
        Kind.Ice or Kind.IceMaker => CheckHits("Ice", 0, 2),
        Kind.Lava or Kind.LavaMaker => CheckHits("Lava", 0, 2),
        Kind.Stone => CheckHits("Stone", 0, 4),
        Kind.Vines or Kind.VineMaker => CheckHits("Vines", 0, 1),
        Kind.FrogMaker or Kind.GoldenFrog => CheckHits("GoldenFrog or frog maker", 0, 1),
        Kind.Debris or Kind.VaultRandom or Kind.VaultSemiRandom or Kind.Lock => null,
        Kind.Maker => CheckMaker(),
        Kind.Spawner => CheckSpawner() ?? CheckSingleHit(),
        Kind.VaultOrdered => CheckOrderedVault(),
        _ => CheckSingleHit(),
    };

    private string? CheckHits(string name, int min, int max) => ExtraHits >= min && ExtraHits <= max
        ? null
        : $"{name} has been set to have {ExtraHits.Value} extra hits. Must be between {min} and {max} inclusive.";

    private string? CheckSingleHit() => ExtraHits == 0
        ? null
        : $"Single-hit mechanic {Prototype.ValueAsString} has been set to use {ExtraHits.Value} extra hits.";

    private string? CheckOrderedVault()
    {
        if (PossibleColors.IsNullOrUndefined)
            return "Ordered vaults must have the same number of hits as possible colors.";
        // The last hit isn't an extra one: three colours need 2 extra hits.
        return PossibleColors.Count == ExtraHits + 1
            ? null
            : "Ordered vaults must have the same number of hits (== extraHits + 1) as possible colors.";
    }

    private string? CheckVault(Kind kind)
    {
        if (kind is not (Kind.VaultOrdered or Kind.VaultRandom or Kind.VaultSemiRandom))
            return null;
        if (PossibleColors.IsNullOrUndefined)
            return "Vaults must have defined possible colors.";

        if (kind != Kind.VaultOrdered)
        {
            // The set counts a repeated colour once, so two entries of the same colour give 1 and
            // fail. Ordered vaults skip this block and may repeat a colour in their sequence.
            var colors = new HashSet<LuGemPiece.Tag>();
            foreach (var color in PossibleColors)
            {
                if (!LuGemPiece.IsColor(color))
                    return "Possible colors includes non-color tag: " + color.ValueAsString;
                colors.Add(color);
            }
            if (colors.Count < 2)
                return "Random vaults must have at least 2 distinct colors.";
        }
        return ExtraHits.IsNullOrUndefined ? "Vaults must have defined extra hits." : null;
    }

    private string? CheckMaker()
    {
        if (LuConfigLevel.FindLevelOf(this) is not { } level)
            return LuConfigLevel.NoLevelMessage;
        if (CheckMixNames("Maker", level) is { } fault)
            return fault;
        // With three mix names, either no delays or exactly three pass.
        return GemMixDelays.Count > 0 && GemMixDelays.Count != MixNames.Count
            ? "Maker Gem mix delays needs to have 0 elements, or the same number of elements as mix names."
            : null;
    }

    private string? CheckSpawner()
    {
        if (LuConfigLevel.FindLevelOf(this) is not { } level)
            return LuConfigLevel.NoLevelMessage;
        // The names must be checked before the recursive check, which skips mixes that it can't
        // find and would not report them.
        if (CheckMixNames("Spawner", level) is { } fault)
            return fault;
        return FailsRecursiveSpawnerCheck(level) ? "Spawner contains an illegal recursive spawner gem mix reference." : null;
    }

    private string? CheckMixNames(string owner, LuConfigLevel level)
    {
        if (MixNames.IsNullOrUndefined)
            return owner + " has null or undefined mix names.";
        if (MixNames.Count == 0)
            return owner + " must have mix names attached.";

        for (int i = 0; i < MixNames.Count; i++)
        {
            if (NameAt(MixNames, i) is not { } name)
                return $"{owner} has null or undefined mix name {i}";
            if (!level.GemMixTable.ContainsKey(name))
                return $"{owner} gem mix {i} refers to non-existent gem mix: {name}";
        }
        return null;
    }
}
