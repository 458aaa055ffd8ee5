/*
 * Replaces gems on the board with the bursts of a boost. Each Run method describes its boost to
 * RunBoost: the types to find room for, whether the covered gems go first, and a BoostMaker that
 * makes the pieces once the squares are known. RunBoost draws one placement, changes the board and
 * returns records of what was destroyed and created. Several makers read the board to choose their
 * pieces, so it matters what stands there when they run. The double laser is different: it is a
 * flag and touches no gem here.
 */
using Lumbrel.Data;
using Zorlane.Engine.Core;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;

namespace Lumbrel.Rules;

/// <summary>Bursts that the player's boosts put on the board before the first move.</summary>
public sealed partial class LuGameLogic
{
    private bool _doubleLaser;

    /// <summary>Makes the bursts for the chosen squares, in their order.</summary>
    private delegate LuGemPiece[] BoostMaker(ZoPointInt3d[] squares);

    /// <summary>A rocket and a dynamite.</summary>
    public LuMoveResults RunStartBurst() => RunBoost(
        [Prototype.HBurst, Prototype.ABurst],
        allowSwappableRockets: true,
        removesFirst: true,
        squares => [MakeRocketFor(squares[0]), MakeGem(Prototype.ABurst)]);

    /// <summary>Two rockets, one each way.</summary>
    public LuMoveResults RunStartRockets() => RunBoost(
        [Prototype.HBurst, Prototype.VBurst],
        allowSwappableRockets: false,
        removesFirst: true,
        squares => IsFirstHorizontal(squares[0], squares[1])
            ? [MakeGem(Prototype.HBurst), MakeGem(Prototype.VBurst)]
            : [MakeGem(Prototype.VBurst), MakeGem(Prototype.HBurst)]);

    /// <summary>
    /// The maker looks at neither the squares nor the board, so the covered gem needn't be removed
    /// before it runs.
    /// </summary>
    public LuMoveResults RunStartBomb() => RunBoost(
        [Prototype.ABurst],
        allowSwappableRockets: true,
        removesFirst: false,
        static _ => [MakeGem(Prototype.ABurst)]);

    /// <summary>
    /// BlueSuperwild serves to find a square; the piece itself is made for the most popular color,
    /// which is determined once the covered gem is gone.
    /// </summary>
    public LuMoveResults RunStartSuperwild() => RunBoost(
        [Prototype.BlueSuperwild],
        allowSwappableRockets: false,
        removesFirst: true,
        _ => [Board.MakeSuperwildForMostPopularColor(this, ref RandomState)]);

    /// <summary>
    /// The type is used twice, to find a square and to choose the piece. A rocket may come out in
    /// the other direction than asked for, because MakeRocketFor goes by the chosen square. Types
    /// other than rockets and the superwild give a dynamite.
    /// </summary>
    public LuMoveResults RunEventBoost(Prototype boostType) => RunBoost(
        [boostType],
        allowSwappableRockets: true,
        removesFirst: false,
        squares => boostType switch
        {
            Prototype.HBurst or Prototype.VBurst => [MakeRocketFor(squares[0])],
            Prototype.BlueSuperwild => [Board.MakeSuperwildForMostPopularColor(this, ref RandomState)],
            _ => [MakeGem(Prototype.ABurst)],
        });

    public void SetDoubleLaser() => _doubleLaser = true;

    public bool HasDoubleLaser() => _doubleLaser;

    /// <summary>Replaces gems with bursts. On a board without room for them nothing happens.</summary>
    private LuMoveResults RunBoost(List<Prototype> burstTypes, bool allowSwappableRockets, bool removesFirst, BoostMaker makeBursts)
    {
        var results = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.RunBoost);
        var options = Board.GenerateBurstPlacementOptions(burstTypes, this, allowSwappableRockets);
        if (options.Count == 0)
            return results;

        // One option is a whole set of squares, so squares that were found together are used
        // together. The draw comes after the check for an empty list, which has nothing to index.
        var squares = options[RandomState.Range(0, options.Count)];
        // The new groups exist, still empty, before the old gems go, because each destroyed record
        // names the group that covers the gem.
        var newGems = Array.ConvertAll(squares, static _ => new LuGemGroup());
        for (int i = 0; i < squares.Length; i++)
        {
            var covered = Board.GetGemAt(squares[i])!;
            foreach (var piece in covered.Pieces)
            {
                results.AddResultingAction(LuMoveResultsGemPieceDestroyed.GetFromPool(
                    0f, LuMoveResultsGemPieceDestroyed.Reason.Covered, squares[i], piece, covered, newGems[i]));
            }
        }

        // Removed before the bursts are chosen, so that the replaced gems don't count as targets.
        if (removesFirst)
            Array.ForEach(squares, Board.RemoveGemAt);
        // Burst, square and group belong together by index, so a maker must return at least as
        // many pieces as there are squares.
        var bursts = makeBursts(squares);
        for (int i = 0; i < squares.Length; i++)
        {
            newGems[i].AddPiece(bursts[i]);
            Board.InsertGemAt(newGems[i], squares[i]);
            results.AddResultingAction(LuMoveResultsGemPieceCreated.GetFromPool(
                0f, LuMoveResultsGemPieceCreated.Reason.PlacedByBoost, squares[i], bursts[i], newGems[i], 0, null));
        }
        ShowChangeToEvents(results);
        return results;
    }

    private static LuGemPiece MakeGem(Prototype type) => LuDefinitionTableGems.Instance.MakeGem(type);

    /// <summary>
    /// The direction with the higher count wins, and a tie goes to the vertical one: 3 horizontal
    /// against 2 vertical gives HBurst, 3 against 3 gives VBurst.
    /// </summary>
    private LuGemPiece MakeRocketFor(ZoPointInt3d square)
        => MakeGem(CountViability(square, Prototype.VBurst) < CountViability(square, Prototype.HBurst) ? Prototype.HBurst : Prototype.VBurst);

    /// <summary>
    /// Whether the first of two rockets should be the horizontal one: the more useful arrangement wins, if possible one in which
    /// neither is useless.
    /// </summary>
    private bool IsFirstHorizontal(ZoPointInt3d first, ZoPointInt3d second)
    {
        int firstHorizontal = CountViability(first, Prototype.HBurst);
        int secondHorizontal = CountViability(second, Prototype.HBurst);
        int firstVertical = CountViability(first, Prototype.VBurst);
        int secondVertical = CountViability(second, Prototype.VBurst);
        // An arrangement scores zero when one of its rockets is useless. With firstHorizontal 5,
        // secondVertical 0, secondHorizontal 2 and firstVertical 1, the scores are 0 and 3, so the
        // second arrangement wins although its sum is smaller.
        int firstScore = firstHorizontal > 0 && secondVertical > 0 ? firstHorizontal + secondVertical : 0;
        int secondScore = secondHorizontal > 0 && firstVertical > 0 ? secondHorizontal + firstVertical : 0;
        // If both arrangements contain a useless rocket, the plain sums decide. A tie gives false,
        // which makes the first rocket vertical.
        return firstScore == 0 && secondScore == 0
            ? firstHorizontal + secondVertical > secondHorizontal + firstVertical
            : firstScore > secondScore;
    }

    private int CountViability(ZoPointInt3d square, Prototype type) => Board.CountBurstViability(square, type, this);
}
