/*
 * Refuses a spread source tagged Lava or LavaMaker and allows others, whatever else the group
 * holds.
 */
using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Keeps lava out.</summary>
public sealed class LuCanSpreadBehaviorNoLava : ILuCanSpreadBehavior
{
    public bool OnCanSpread(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuGemPiece spreadSource) =>
        !spreadSource.HasTag(Tag.Lava) && !spreadSource.HasTag(Tag.LavaMaker);
}
