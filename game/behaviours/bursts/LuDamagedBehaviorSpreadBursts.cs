/*
 * Replaces a damaged superwild, and each group that SuperwildColor accepts as a target, with a
 * burst drawn at random from the kinds that the superwild's tags allow. OnDamaged first uses up
 * the superwild and puts its own burst in the square, then finds the targets in layer 0 and
 * converts them one by one. It returns a tree of records: the root holds one creation record per
 * burst, with destroyed pieces and spreading beneath it. The delays of the creation records carry
 * the timing.
 */
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>
/// A superwild combined with other bursts turns every gem of its colour into one of those bursts, in a circle around it. The
/// rules fire them afterwards, at the squares of the creation records.
/// </summary>
public sealed class LuDamagedBehaviorSpreadBursts : ILuDamagedBehavior
{
    private const float DelayOfFirst = 0.1f;
    private const float TimeForAll = 0.3f;
    /// <summary>
    /// Just after the last target, which comes at DelayOfFirst + TimeForAll = 0.4 at the latest.
    /// </summary>
    private const float DelayOfOwn = 0.41f;
    private const float SameAngle = 0.0001f;

    public LuMoveResults? OnDamaged(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        ref ZoRandomGenerator randomSource)
    {
        var color = new SuperwildColor(damagedPiece, board);
        var bursts = CombinedBursts(damagedPiece);
        LuMoveResults root = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.FiringCombinedSuperwild);

        var destroyed = ownerGroup.OnFullyMatched(position, board, ref randomSource);
        var newGroup = new LuGemGroup();
        var ownBurst = MakeRandom(bursts, ref randomSource);
        newGroup.AddPiece(ownBurst);
        board.InsertGemAt(newGroup, position);
        Place(root, DelayOfOwn, position, ownBurst, newGroup).AddIfAny(destroyed);

        var targets = FindTargets(color, board);
        var circle = SortByAngle(targets, position);
        // Four targets give a step of 0.3 / 3 = 0.1 and delays of 0.1, 0.2, 0.3 and 0.4. A single
        // target would divide by zero, and its index 0 makes the step irrelevant.
        float step = targets.Count < 2 ? TimeForAll : TimeForAll / (targets.Count - 1);
        // The loop follows board order and the circle sets only the delays, so another loop order
        // would change which burst each target draws from the same random state.
        foreach (var target in targets)
        {
            var group = board.GetGemAt(target)!;
            int colored = color.FindPiece(group);
            bool isVault = group.GetPieceAt(colored).HasTag(Tag.Vault);
            var burst = MakeRandom(bursts, ref randomSource);
            var created = Place(root, step * circle.IndexOf(target) + DelayOfFirst, target, burst, group);

            // A vault of the colour stays, beneath the new burst.
            DestroyDownTo(isVault ? colored - 1 : colored, group, target, board, created);

            // Pieces under the superwild, such as tiles, spread to the square as if a match had emptied it.
            board.RemoveGemAt(target);
            SpreadTo(target, group, position, board, created);
            board.InsertGemAt(group, target);
            // The burst joins last, so neither the indices in DestroyDownTo nor the spreading
            // include it.
            group.AddPiece(burst);
        }
        return root;
    }

    private static List<Prototype> CombinedBursts(LuGemPiece superwild)
    {
        // One entry for each burst tag, in a fixed order that the random index relies on.
        // MakeRandom needs at least one entry.
        var bursts = new List<Prototype>();
        if (superwild.HasTag(Tag.ABurst))
            bursts.Add(Prototype.ABurst);
        if (superwild.HasTag(Tag.HBurst))
            bursts.Add(Prototype.HBurst);
        if (superwild.HasTag(Tag.VBurst))
            bursts.Add(Prototype.VBurst);
        return bursts;
    }

    private static LuGemPiece MakeRandom(List<Prototype> bursts, ref ZoRandomGenerator randomSource) =>
        LuDefinitionTableGems.Instance.MakeGem(bursts[randomSource.Range(0, bursts.Count)]);

    private static LuMoveResults Place(LuMoveResults root, float delay, ZoPointInt3d square, LuGemPiece burst, LuGemGroup group)
    {
        LuMoveResults created = LuMoveResultsGemPieceCreated.GetFromPool(delay,
            LuMoveResultsGemPieceCreated.Reason.PlacedBySuperwild, square, burst, group, 0, null);
        root.AddResultingAction(created);
        return created;
    }

    private static List<ZoPointInt3d> FindTargets(SuperwildColor color, LuBoard board)
    {
        var targets = new List<ZoPointInt3d>();
        for (int x = 0; x < board.Dimensions.X; x++)
        {
            for (int y = 0; y < board.Dimensions.Y; y++)
            {
                if (color.IsTarget(board.GetGemAt(x, y, 0)))
                    targets.Add(new ZoPointInt3d(x, y, 0));
            }
        }
        return targets;
    }

    /// <summary>From the upper left clockwise to the left; squares in one direction from near to far.</summary>
    private static List<ZoPointInt3d> SortByAngle(List<ZoPointInt3d> squares, ZoPointInt3d center)
    {
        // Sorts a copy, because the caller still loops over the original order.
        var sorted = new List<ZoPointInt3d>(squares);
        sorted.Sort((a, b) =>
        {
            // Atan2 gives -3π/4 for the square one up and one left, which sorts early, and π for
            // the square directly left, which sorts last.
            float angleA = MathF.Atan2(a.Y - center.Y, a.X - center.X);
            float angleB = MathF.Atan2(b.Y - center.Y, b.X - center.X);
            // Angles this close count as one direction: offsets (1, 2) and (2, 4) tie, so squared
            // distance 5 goes before 20.
            return MathF.Abs(angleA - angleB) > SameAngle
                ? angleA.CompareTo(angleB)
                : DistanceSquared(a, center).CompareTo(DistanceSquared(b, center));
        });
        return sorted;
    }

    private static int DistanceSquared(ZoPointInt3d a, ZoPointInt3d b) => (a.X - b.X) * (a.X - b.X) + (a.Y - b.Y) * (a.Y - b.Y);

    /// <summary>
    /// Removes the pieces from index lowest to 0. Counting down keeps the remaining indices valid
    /// after each removal: 2 visits 2, 1, 0, while -1, from a vault at index 0, removes nothing.
    /// </summary>
    private static void DestroyDownTo(int lowest, LuGemGroup group, ZoPointInt3d square, LuBoard board, LuMoveResults created)
    {
        for (int index = lowest; index >= 0; index--)
        {
            var piece = group.GetPieceAt(index);
            LuMoveResults destroyed = LuMoveResultsGemPieceDestroyed.GetFromPool(0f,
                LuMoveResultsGemPieceDestroyed.Reason.FullyMatched, square, piece, group, null);
            created.AddResultingAction(destroyed);
            destroyed.AddIfAny(LinkedGem.NotifyOwner(piece, board));
            group.RemovePiece(piece);
        }
    }

    private static void SpreadTo(ZoPointInt3d target, LuGemGroup group, ZoPointInt3d superwild, LuBoard board, LuMoveResults created)
    {
        // Poses as a match of one square, the target. Each layer in the superwild's square is then
        // asked with its own Z, since the superwild's position names just one layer.
        var area = new List<LuGameLogic.MatchPoint> { new(group, true, new ZoPointInt2d(target.X, target.Y)) };
        foreach ((int z, var layer) in board.GetGemsInSquare(superwild.X, superwild.Y))
            created.AddIfAny(layer.OnSpreadFromMatch(superwild with { Z = z }, board, area));
    }
}
