/*
 * Stores the behaviours of a piece in a Slots object that several pieces can hold together, and
 * copies it only on a write. Getters read the held object directly, while setters go through
 * OwnSlots, which first replaces a shared object with a private copy. ShareSlots marks the object
 * as shared and hands it out for another piece to hold. LuGemGroup reads the slots to find the
 * piece that reacts, and null there means that the piece leaves the matter to those beneath it.
 */
using Lumbrel.Behaviours;

namespace Lumbrel.Rules;

/// <summary>One slot per question of the rules. Copies of a piece share its slots until one of them gets another behaviour.</summary>
public sealed partial class LuGemPiece
{
    /// <summary>
    /// Write to it only through OwnSlots; a direct write would change the behaviour of other pieces
    /// that hold the same object.
    /// </summary>
    private Slots _slots;

    /// <summary>
    /// A setter makes a shared object private even if the value is the same as before or null.
    /// </summary>
    public ILuSpawnedBehavior? SpawnedBehavior { get => _slots.Spawned; set => OwnSlots().Spawned = value; }
    public ILuMatchSpreadBehavior? MatchSpreadBehavior { get => _slots.MatchSpread; set => OwnSlots().MatchSpread = value; }
    public ILuHitByBurstBehavior? HitByBurstBehavior { get => _slots.HitByBurst; set => OwnSlots().HitByBurst = value; }
    public ILuSuperwildSpreadBehavior? SuperwildSpreadBehavior { get => _slots.SuperwildSpread; set => OwnSlots().SuperwildSpread = value; }
    /// <summary>
    /// LuGemGroup.IsRemovedByOneHit tests the class of this behaviour. A piece with any class that
    /// it doesn't know counts as one that survives a hit.
    /// </summary>
    public ILuDamagedBehavior? DamagedBehavior { get => _slots.Damaged; set => OwnSlots().Damaged = value; }
    public ILuChompedBehavior? ChompedBehavior { get => _slots.Chomped; set => OwnSlots().Chomped = value; }
    public ILuFullyMatchedBehavior? FullyMatchedBehavior { get => _slots.FullyMatched; set => OwnSlots().FullyMatched = value; }
    public ILuSpreadFromMatchBehavior? SpreadFromMatchBehavior { get => _slots.SpreadFromMatch; set => OwnSlots().SpreadFromMatch = value; }
    public ILuRevealedBehavior? RevealedBehavior { get => _slots.Revealed; set => OwnSlots().Revealed = value; }
    /// <summary>
    /// Decides more than the fall: a group in which no piece fills this slot counts as immobile.
    /// </summary>
    public ILuSpaceBelowBehavior? SpaceBelowBehavior { get => _slots.SpaceBelow; set => OwnSlots().SpaceBelow = value; }
    public ILuSpaceBelowBehavior? DiagonalSpaceBelowBehavior { get => _slots.DiagonalSpaceBelow; set => OwnSlots().DiagonalSpaceBelow = value; }
    public ILuAtBottomBehavior? AtBottomBehavior { get => _slots.AtBottom; set => OwnSlots().AtBottom = value; }
    public ILuMatchSizeBehavior? MatchSizeBehavior { get => _slots.MatchSize; set => OwnSlots().MatchSize = value; }
    public ILuMatchSizeBehavior? BurstSizeBehavior { get => _slots.BurstSize; set => OwnSlots().BurstSize = value; }
    public ILuMatchInSquareBehavior? MatchInSquareBehavior { get => _slots.MatchInSquare; set => OwnSlots().MatchInSquare = value; }
    public ILuCanCoverBehavior? CanCoverBehavior { get => _slots.CanCover; set => OwnSlots().CanCover = value; }
    public ILuCoveredBehavior? CoveredBehavior { get => _slots.Covered; set => OwnSlots().Covered = value; }
    /// <summary>
    /// Unlike the other yes-or-no slots, this one leads to a mostly positive default when no piece
    /// of the group fills it; see LuGemGroup.OnCanSpread.
    /// </summary>
    public ILuCanSpreadBehavior? CanSpreadBehavior { get => _slots.CanSpread; set => OwnSlots().CanSpread = value; }
    public ILuCanHammerBehavior? CanHammerBehavior { get => _slots.CanHammer; set => OwnSlots().CanHammer = value; }
    public ILuColoredBehavior? ColoredBehavior { get => _slots.Colored; set => OwnSlots().Colored = value; }
    public ILuCanSpinAwayBehavior? CanSpinAwayBehavior { get => _slots.CanSpinAway; set => OwnSlots().CanSpinAway = value; }
    public ILuCanShootBehavior? CanShootBehavior { get => _slots.CanShoot; set => OwnSlots().CanShoot = value; }
    public ILuFindOpenSquareBehavior? FindOpenSquareBehavior { get => _slots.FindOpenSquare; set => OwnSlots().FindOpenSquare = value; }
    public ILuTurnElapsedBehavior? TurnElapsedBehavior { get => _slots.TurnElapsed; set => OwnSlots().TurnElapsed = value; }
    public ILuLinkedGemDestroyedBehavior? LinkedGemDestroyedBehavior { get => _slots.LinkedGemDestroyed; set => OwnSlots().LinkedGemDestroyed = value; }
    public ILuLevelStartBehavior? LevelStartBehavior { get => _slots.LevelStart; set => OwnSlots().LevelStart = value; }

    /// <summary>
    /// The mark is on the object, not on the piece, so it binds all holders, including the piece
    /// that shared it first.
    /// </summary>
    private Slots ShareSlots()
    {
        // Templates are copied on many threads, so write only when necessary.
        if (!_slots.AreShared)
            _slots.AreShared = true;
        return _slots;
    }

    /// <summary>
    /// Example: A and B hold the same marked object. Setting a slot of B gives B an unmarked copy,
    /// and A still reads the old object. B's next write goes straight to its copy. A's first write
    /// also makes a copy, even though B has left, since the holders aren't counted.
    /// </summary>
    private Slots OwnSlots()
    {
        if (_slots.AreShared)
            _slots = _slots.MakeCopy();
        return _slots;
    }

    /// <summary>
    /// Has to be a class: pieces share it by holding the same reference, whereas a struct would be
    /// copied with each assignment.
    /// </summary>
    private sealed class Slots
    {
        /// <summary>
        /// True once the object has been handed out; from then on its slots must not be changed.
        /// </summary>
        public bool AreShared;
        public ILuSpawnedBehavior? Spawned;
        public ILuMatchSpreadBehavior? MatchSpread;
        public ILuHitByBurstBehavior? HitByBurst;
        public ILuSuperwildSpreadBehavior? SuperwildSpread;
        public ILuDamagedBehavior? Damaged;
        public ILuChompedBehavior? Chomped;
        public ILuFullyMatchedBehavior? FullyMatched;
        public ILuSpreadFromMatchBehavior? SpreadFromMatch;
        public ILuRevealedBehavior? Revealed;
        public ILuSpaceBelowBehavior? SpaceBelow;
        public ILuSpaceBelowBehavior? DiagonalSpaceBelow;
        public ILuAtBottomBehavior? AtBottom;
        public ILuMatchSizeBehavior? MatchSize;
        public ILuMatchSizeBehavior? BurstSize;
        public ILuMatchInSquareBehavior? MatchInSquare;
        public ILuCanCoverBehavior? CanCover;
        public ILuCoveredBehavior? Covered;
        public ILuCanSpreadBehavior? CanSpread;
        public ILuCanHammerBehavior? CanHammer;
        public ILuColoredBehavior? Colored;
        public ILuCanSpinAwayBehavior? CanSpinAway;
        public ILuCanShootBehavior? CanShoot;
        public ILuFindOpenSquareBehavior? FindOpenSquare;
        public ILuTurnElapsedBehavior? TurnElapsed;
        public ILuLinkedGemDestroyedBehavior? LinkedGemDestroyed;
        public ILuLevelStartBehavior? LevelStart;

        public Slots MakeCopy()
        {
            // A shallow copy, which takes in new slot fields without a change here. The behaviour
            // objects themselves remain common to both pieces, so any state kept inside one would
            // be seen by both.
            var copy = (Slots)MemberwiseClone();
            // The clone takes over the mark. If it stayed, every later write would copy the slots
            // again.
            copy.AreShared = false;
            return copy;
        }
    }
}
