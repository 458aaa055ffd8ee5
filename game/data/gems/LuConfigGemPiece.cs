using Lumbrel.Rules;
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>A piece as a level describes it: a prototype and what is special about this one.</summary>
[AutoFoldout]
public sealed partial class LuConfigGemPiece(ZoValidityChecks validationMode) : ZoDictionary(validationMode)
{
    public readonly ZoStringBackedEnum<LuDefinitionTableGems.Prototype> Prototype =
        new(LuDefinitionTableGems.Prototype.Wild, ZoEnumType.Sequential);

    /// <summary>Hits that it takes before the one that uses it up.</summary>
    public readonly ZoReadonlyInt ExtraHits = new(0);

    /// <summary>New squares a turn that ice, lava and vines grow by.</summary>
    public readonly ZoReadOnlyFloat SpreadSpeed = new(1f, ZoValidityChecks.Positive);

    /// <summary>Hits a turn that they add to their neighbours.</summary>
    public readonly ZoReadOnlyFloat IntensificationSpeed = new(1f, ZoValidityChecks.Positive);

    /// <summary>A vault's colours, in order.</summary>
    public readonly ZoList<ZoStringBackedEnum<LuGemPiece.Tag>> PossibleColors = new(ZoValidityChecks.Optional);

    /// <summary>Turns until a chomper, frog maker or gem maker acts first.</summary>
    public readonly ZoReadonlyInt TimeUntilAction = new(0);

    /// <summary>Turns between its later actions.</summary>
    public readonly ZoReadonlyInt ResetTime = new(0);

    /// <summary>Mixes from which a maker or spawner makes gems.</summary>
    public readonly ZoList<LuPieceMixName> MixNames = new(ZoValidityChecks.Optional);

    /// <summary>How many turns a maker stays with each mix; negative for a single gem.</summary>
    public readonly ZoList<ZoReadonlyInt> GemMixDelays = new(ZoValidityChecks.Optional);
}
