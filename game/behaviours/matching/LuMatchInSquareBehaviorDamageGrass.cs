/*
 * Tests the trigger's tags, passes an accepted match on to the group's damage handling and wraps
 * the outcome in a consequences entry.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Grass is cut when a gem or a power-up above it is destroyed, or when a burst passes over it.</summary>
public sealed class LuMatchInSquareBehaviorDamageGrass : ILuMatchInSquareBehavior
{
    private static readonly LuTagSet _cutting = LuTagSet.Of(Tag.BasicGem, Tag.Wild, Tag.Tappable);

    public LuMoveResults? OnMatchInSquare(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        LuGemPiece? triggeringPiece, ref ZoRandomGenerator randomSource)
    {
        // One of the three tags is enough. A call without a trigger skips the test and goes
        // straight on to the damage.
        if (triggeringPiece is not null && triggeringPiece.GetAllTags().Intersect(_cutting).Count == 0)
            return null;

        var damage = ownerGroup.OnDamaged(position, board, ref randomSource);
        // A hit without results returns null, so no empty consequences entry is reported.
        if (damage is null)
            return null;

        LuMoveResults consequences = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.BasicGemMatchConsequences);
        consequences.AddResultingAction(damage);
        return consequences;
    }
}
