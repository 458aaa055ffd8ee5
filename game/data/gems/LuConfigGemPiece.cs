using Lumbrel.Rules;
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>A piece as described in a level: a prototype and the piece's own settings.</summary>
[AutoFoldout]
public sealed partial class LuConfigGemPiece(ZoValidityChecks validationMode) : ZoDictionary(validationMode)
{
    public readonly ZoStringBackedEnum<LuDefinitionTableGems.Prototype> Prototype =
        new(LuDefinitionTableGems.Prototype.Wild, ZoEnumType.Sequential);

    /// <summary>The number of hits before the one that uses the piece up.</summary>
    public readonly ZoReadonlyInt ExtraHits = new(0);

    /// <summary>The number of new squares per turn for ice, lava and vines.</summary>
    public readonly ZoReadOnlyFloat SpreadSpeed = new(1f, ZoValidityChecks.Positive);

    /// <summary>The number of hits per turn that ice, lava and vines add to their neighbours.</summary>
    public readonly ZoReadOnlyFloat IntensificationSpeed = new(1f, ZoValidityChecks.Positive);

    /// <summary>A vault's colours, in order.</summary>
    public readonly ZoList<ZoStringBackedEnum<LuGemPiece.Tag>> PossibleColors = new(ZoValidityChecks.Optional);

    /// <summary>The number of turns before the first action of a chomper, frog maker or gem maker.</summary>
    public readonly ZoReadonlyInt TimeUntilAction = new(0);

    /// <summary>The number of turns between the later actions.</summary>
    public readonly ZoReadonlyInt ResetTime = new(0);

    /// <summary>The mixes from which a maker or spawner creates gems.</summary>
    public readonly ZoList<LuPieceMixName> MixNames = new(ZoValidityChecks.Optional);

    /// <summary>The number of turns for which a maker uses each mix. Negative numbers mean a single gem.</summary>
    public readonly ZoList<ZoReadonlyInt> GemMixDelays = new(ZoValidityChecks.Optional);
}
