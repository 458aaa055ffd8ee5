/*
 * Turns the hits and bursts of a playback into camera shakes and forces on the views of nearby
 * pieces. RunBurstPhysics does this when a burst fires: the tags of the burst choose the shake and
 * the area push, then each projectile pushes the neighbours of its launch square.
 * RunRocketImpactPhysics and RunLaserImpactPhysics push around a single hit square. All three go
 * through PushAfter, which runs the push at once or after a wait. Squares for which FindView
 * returns null get no force.
 */
using System.Numerics;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using CameraState = Lumbrel.Presentation.LuPuzzleCameraAnimator.AnimationState;
using ForceCategory = Lumbrel.Presentation.LuGemGroupView.ForceCategory;
using ProjectileType = Lumbrel.Rules.LuBoard.BurstDirection.ProjectileType;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Presentation;

/// <summary>Lets bursts shake the camera and push the pieces around them.</summary>
public sealed partial class LuMatchController
{
    /// <summary>
    /// Must be applied once to each force: Push does it for single squares, and the area loop does
    /// it itself because it calls ApplyForce directly.
    /// </summary>
    public const float PhysicsPowerScale = 16f;
    public const float PhysicsMaxGemOffset = 0.25f;
    public const float PhysicsCollisionDamping = 0.75f;
    public const float PhysicsRocketDirectScale = 1f;
    public const float PhysicsRocketIndirectScale = 1f;
    public const float PhysicsAreaScale = 1f;
    public const float PhysicsHammerScale = 2f;
    public const float PhysicsLaserScale = 0.5f;

    private const int AreaRadius = 3;
    /// <summary>
    /// Raises the area force from 16 to 16 * 1.5 = 24. The reach stays at AreaRadius.
    /// </summary>
    private const float WideAreaFactor = 1.5f;

    /// <summary>A new burst pushes its neighbours only slightly.</summary>
    private const float BirthFactor = 0.3f;

    private static readonly ZoPointInt3d[] _sides = [ZoPointInt3d.Down, ZoPointInt3d.Left, ZoPointInt3d.Right, ZoPointInt3d.Up];

    private static readonly ZoPointInt3d[] _diagonals =
    [
        ZoPointInt3d.Down + ZoPointInt3d.Left, ZoPointInt3d.Down + ZoPointInt3d.Right,
        ZoPointInt3d.Up + ZoPointInt3d.Left, ZoPointInt3d.Up + ZoPointInt3d.Right,
    ];

    /// <summary>Pushes a hit piece in the direction of a rocket and its neighbours to the sides, after a delay.</summary>
    public void RunRocketImpactPhysics(ProjectileType direction, ZoPointInt3d position, float delay, bool skipDirectForce) =>
        PushAfter(delay, "Run Rocket Impact Physics", () => PushAside(direction, position, skipDirectForce));

    /// <summary>Pushes everything around a square away from it, after a delay.</summary>
    public void RunLaserImpactPhysics(ZoPointInt3d position, float delay) => PushAfter(delay, "Run Laser Impact Physics", () =>
    {
        // Y is negated because rows are counted downwards on the board, while a positive Y of a
        // force points up, as for RocketUp in PushAside.
        foreach (var side in _sides)
            Push(position + side, new Vector2(side.X, -side.Y) * PhysicsLaserScale, ForceCategory.Indirect);
        // Both components are set here, so each becomes 0.5 * 0.5 * 16 = 4, a length of about 5.7,
        // against 8 for the squares at the sides.
        foreach (var side in _diagonals)
            Push(position + side, new Vector2(side.X, -side.Y) * PhysicsLaserScale * 0.5f, ForceCategory.Indirect);
    });

    /// <summary>Shakes the camera and pushes the surroundings of a burst when it fires.</summary>
    private void RunBurstPhysics(LuMoveResultsGemPieceDestroyed burst, float delay)
    {
        // The record may have returned to its pool after the delay.
        var (piece, center) = (burst.DestroyedGemPiece, burst.FinalPosition);
        var (directions, offsets) = (burst.BurstDirections, burst.BurstOriginOffsets);
        PushAfter(delay, "Run Burst Physics", () =>
        {
            PushArea(piece, center);
            // With a null list the comparison is false and nothing runs. Otherwise the offsets
            // need an entry for each direction. The delay is 0 because the wait is already over.
            for (int i = 0; i < directions?.Count; i++)
                RunRocketImpactPhysics(directions[i], center + offsets![i], 0f, skipDirectForce: true);
        });
    }

    private void PushAfter(float delay, string name, Action push)
    {
        // Without a delay the push has happened by the time this returns.
        if (delay <= 0f)
            push();
        else
            StartLoop(Wait, name);

        IEnumerator<ZoYieldInstruction?> Wait()
        {
            yield return ZoYield.WaitForSeconds(delay);
            // Checked only after the wait, because the answer can change while the push is
            // pending.
            if (!IsOutdated)
                push();
        }
    }

    private void PushArea(LuGemPiece burst, ZoPointInt3d center)
    {
        // Without ABurst there is only a shake, and none at all if both direction tags are missing
        // too. A combined ABurst with a direction, such as HBurst, gets the wide shake but no area
        // push; its pieces are pushed by the projectiles in RunBurstPhysics.
        bool isHorizontal = burst.HasTag(Tag.HBurst), isVertical = burst.HasTag(Tag.VBurst);
        if (!burst.HasTag(Tag.ABurst))
        {
            if (isHorizontal || isVertical)
                Shake(isHorizontal && isVertical ? CameraState.PlusLaunch : isHorizontal ? CameraState.HorizontalRocketLaunch : CameraState.VerticalRocketLaunch, 0f);
        }
        else if (!burst.HasTag(Tag.CombinedBurst))
        {
            Shake(CameraState.DynamiteLaunch, 0f);
            PushArea(center, 1f);
        }
        else if (isHorizontal || isVertical)
        {
            Shake(isHorizontal && isVertical ? CameraState.WidePlusLaunch : isHorizontal ? CameraState.WideHorizontalLaunch : CameraState.WideVerticalLaunch, 0f);
        }
        else
        {
            Shake(CameraState.WideDynamiteLaunch, 0f);
            PushArea(center, WideAreaFactor);
        }
    }

    private void PushArea(ZoPointInt3d center, float factor)
    {
        var origin = _puzzleBoardView.GetAlignerForPoint(center);
        for (int x = -AreaRadius; x <= AreaRadius; x++)
        {
            // Makes the area a diamond with |x| + |y| <= 3. For x = 2 the height is 1, so y runs
            // from -1 to 1; for x = 3 only y = 0 is left.
            int height = AreaRadius - Math.Abs(x);
            for (int y = -height; y <= height; y++)
            {
                var square = new ZoPointInt3d(center.X + x, center.Y + y, 0);
                bool isEdge = Math.Abs(y) == height;
                // The centre has no direction away from itself, and normalizing a zero vector
                // would give NaN. Inner squares whose piece is destroyed in this playback are left
                // alone, but squares on the rim are pushed even then.
                if (square == center || FindView(square) is not { } view || (!isEdge && _allMatches.Exists(record => record.DestroyedEvent?.FinalPosition == square)))
                    continue;
                // Normalizing makes the force equally strong at each distance. The direction comes
                // from world positions, so Y needs no negation here.
                var way = Vector3.Normalize(_puzzleBoardView.GetAlignerForPoint(square) - origin) * PhysicsPowerScale * PhysicsAreaScale * factor;
                view.ApplyForce(new Vector2(way.X, way.Y), isEdge ? ForceCategory.Indirect : ForceCategory.Direct);
            }
        }
    }

    private void PushAside(ProjectileType direction, ZoPointInt3d position, bool skipDirectForce)
    {
        var way = direction switch
        {
            ProjectileType.RocketUp => Vector2.UnitY,
            ProjectileType.RocketDown => -Vector2.UnitY,
            ProjectileType.RocketLeft => -Vector2.UnitX,
            ProjectileType.RocketRight => Vector2.UnitX,
            _ => Vector2.Zero,
        };
        if (!skipDirectForce)
            Push(position, way * PhysicsRocketDirectScale, ForceCategory.Direct);
        // The neighbours lie across the flight: left and right for a vertical rocket, above and
        // below for a horizontal one. Other projectiles have a zero way and push no neighbours.
        ReadOnlySpan<ZoPointInt3d> neighbours = way == Vector2.Zero ? [] : way.X == 0f ? [ZoPointInt3d.Left, ZoPointInt3d.Right] : [ZoPointInt3d.Up, ZoPointInt3d.Down];
        foreach (var side in neighbours)
            Push(position + side, new Vector2(side.X, -side.Y) * PhysicsRocketIndirectScale, ForceCategory.Indirect);
    }

    /// <param name="force">The force for a power of 1.</param>
    private void Push(ZoPointInt3d square, Vector2 force, ForceCategory category) => FindView(square)?.ApplyForce(force * PhysicsPowerScale, category);
}
