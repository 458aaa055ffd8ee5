/*
 * Builds the one piece that stands for several power-ups set off together, and picks its effect
 * from their tags. MakeCombinedGem gives a new piece a fixed set of behaviours and tags, then
 * passes it to Combine, which counts the superwild and burst tags of the components and replaces
 * the damage behaviour to suit the mix. ColorOf supplies the color tag when superwilds decide the
 * effect. The changes go to the new piece, while the components are just queried for tags.
 */
using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Data;

/// <summary>Combines power-ups that are fired together into one piece with an effect of its own.</summary>
public sealed partial class LuDefinitionTableGems
{
    /// <summary>A piece can have several of these tags. The last one counts.</summary>
    private static readonly Tag[] _superwildColors =
    [
        Tag.SuperwildBlue, Tag.SuperwildGreen, Tag.SuperwildPurple, Tag.SuperwildRed, Tag.SuperwildYellow, Tag.SuperwildOrange,
    ];

    public LuGemPiece MakeCombinedGem(List<LuGemPiece> componentPieces)
    {
        // This doesn't start from a base piece, so a behaviour left out of the initializer stays
        // at the default of LuGemPiece.
        var piece = new LuGemPiece
        {
            DamagedBehavior = _fullyMatch,
            FullyMatchedBehavior = _destroyAndSquare,
            SpaceBelowBehavior = _spaceBelowDrop,
            DiagonalSpaceBelowBehavior = _spaceBelowDrop,
            MatchSizeBehavior = _countSize,
            CanCoverBehavior = _canCover,
            CanHammerBehavior = _cantHammer,
            RevealedBehavior = _revealedDoNothing,
            HitByBurstBehavior = _burstDamagePass,
            CanSpinAwayBehavior = _spinAwayBehaviorCan,
            CanShootBehavior = _shootBehaviorCan,
            ColoredBehavior = _nonColoredGem,
            SuperwildSpreadBehavior = _superwildSpreadObstacle,
            CoveredBehavior = _defaultCovered,
            DebugIdentifier = "MixedBurst",
        };
        AddTags(piece, Tag.Colorless, Tag.Tappable, Tag.CombinedBurst, Tag.Opaque);
        Combine(piece, componentPieces);
        return piece;
    }

    private void Combine(LuGemPiece piece, List<LuGemPiece> components)
    {
        // These count tags, not pieces: a component with both HBurst and VBurst adds two to
        // bursts.
        int superwilds = Count(Tag.Superwild);
        int areas = Count(Tag.ABurst);
        int horizontals = Count(Tag.HBurst);
        int verticals = Count(Tag.VBurst);
        int bursts = areas + horizontals + verticals;

        // The order of the branches matters. Two superwilds win over any bursts, and once three or
        // more bursts are ruled out, the later tests see two at most. A single burst, or a
        // superwild without bursts, fits no branch and keeps _fullyMatch.
        if (superwilds >= 2)
        {
            AddTags(piece, Tag.Superwild, ColorOf(components));
            piece.DamagedBehavior = _wholeBoardBurst;
        }
        else if (superwilds == 1 && bursts >= 1)
        {
            AddTags(piece, Tag.Superwild, ColorOf(components));
            if (horizontals > 0)
                piece.AddTag(Tag.HBurst);
            if (areas > 0)
                piece.AddTag(Tag.ABurst);
            if (verticals > 0)
                piece.AddTag(Tag.VBurst);
            piece.DamagedBehavior = _spreadBursts;
            piece.FullyMatchedBehavior = _destroySelf;
        }
        else if (bursts >= 3)
        {
            // Any three bursts get all three tags, even three areas.
            AddTags(piece, Tag.HBurst, Tag.ABurst, Tag.VBurst);
            piece.DamagedBehavior = _widePlusBurst;
        }
        else if (horizontals + verticals == 2)
        {
            // Two horizontals or two verticals also make a plus.
            AddTags(piece, Tag.HBurst, Tag.VBurst);
            piece.DamagedBehavior = _plusBurst;
        }
        else if (areas == 1 && horizontals == 1)
        {
            AddTags(piece, Tag.HBurst, Tag.ABurst);
            piece.DamagedBehavior = _wideHBurst;
        }
        else if (areas == 1 && verticals == 1)
        {
            AddTags(piece, Tag.VBurst, Tag.ABurst);
            piece.DamagedBehavior = _wideVBurst;
        }
        else if (areas == 2)
        {
            piece.AddTag(Tag.ABurst);
            piece.DamagedBehavior = _wideABurst;
        }

        int Count(Tag tag)
        {
            int count = 0;
            foreach (var component in components)
            {
                if (component.HasTag(tag))
                    count++;
            }
            return count;
        }
    }

    /// <summary>
    /// Later components override earlier ones: a SuperwildRed followed by a SuperwildBlue gives
    /// SuperwildBlue. Without a color tag on any component, the result is Colorless.
    /// </summary>
    private static Tag ColorOf(List<LuGemPiece> components)
    {
        var color = Tag.Colorless;
        foreach (var component in components)
        {
            foreach (var tag in _superwildColors)
                color = component.HasTag(tag) ? tag : color;
        }
        return color;
    }
}
