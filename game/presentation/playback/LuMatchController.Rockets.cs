/*
 * Keeps one RocketData per projectile number in _activeRockets and moves its animator from launch
 * to removal. QueueRockets spawns the rockets of a burst and sets their times, while RegisterHit
 * adds impacts and blocks to the same entries. Either can come first, so both create a missing
 * entry and keep an existing one. AdvanceRockets runs once per frame, after the records have
 * advanced, and removes the rockets for which IsFlying returns false. The waits passed to MustWait
 * must come before the playback evaluates its holds for that frame.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;
using ProjectileType = Lumbrel.Rules.LuBoard.BurstDirection.ProjectileType;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Presentation;

/// <summary>Shows the rockets of firing bursts. They fly at the speed at which they hit in the rules.</summary>
public sealed partial class LuMatchController
{
    private const float RocketSpeed = 20f;
    private const float OtherSpeed = 10f;

    // By the projectiles' numbers in the rules.
    private readonly Dictionary<int, RocketData> _activeRockets = [];

    /// <summary>Launches the rockets of a burst after a delay and pushes its surroundings.</summary>
    private void QueueRockets(LuMoveResultsGemPieceDestroyed destroyedEvent, float delay)
    {
        var burst = destroyedEvent.DestroyedGemPiece;
        // A Superwild burst causes no shake or push here, but its projectiles are still launched
        // below.
        if (burst.HasTag(Tag.Burst) && !burst.HasTag(Tag.Superwild))
            RunBurstPhysics(destroyedEvent, delay);
        for (int i = 0; i < destroyedEvent.BurstDirections?.Count; i++)
        {
            var origin = destroyedEvent.FinalPosition + destroyedEvent.BurstOriginOffsets![i];
            // An offset can put a launch square beyond the edge of the board. Such a projectile
            // gets no rocket.
            if (_controller.Logic.Board.IsPointOnBoard(origin))
                QueueRocket(destroyedEvent.BurstIDs![i], destroyedEvent.BurstDirections[i], _puzzleBoardView.GetAlignerForPoint(origin), delay);
        }
    }

    private void QueueRocket(int id, ProjectileType type, Vector3 origin, float delay)
    {
        if (_puzzleBoardView.SpawnRocket(id, type) is not { } rocket)
            return;
        var (speed, direction) = type switch
        {
            ProjectileType.RocketUp => (RocketSpeed, GetWay(1, 0)),
            ProjectileType.RocketDown => (RocketSpeed, GetWay(1, 2)),
            ProjectileType.RocketLeft => (RocketSpeed, GetWay(0, 1)),
            ProjectileType.RocketRight => (RocketSpeed, GetWay(2, 1)),
            _ => (OtherSpeed, GetWay(0, 1)),
        };
        rocket.Transform.Position = origin;
        rocket.MasterSlider.SlideSpeed = speed;
        // Easing would change the duration of the flight, and EndTime below assumes a constant
        // speed.
        rocket.MasterSlider.EaseIn = rocket.MasterSlider.EaseOut = false;
        rocket.StartState(LuRocketAnimator.AnimationState.Created, delay).Forget();

        // The entry may already hold hits from RegisterHit, so it is filled in and not replaced.
        // The reference is valid only as long as nothing is added to or removed from the
        // dictionary.
        ref var data = ref CollectionsMarshal.GetValueRefOrAddDefault(_activeRockets, id, out _);
        data ??= new RocketData();
        data.Animator = rocket;
        data.StartTime = Elapsed + delay;
        // A distance of 10 at speed 20 takes 0.5, so a rocket that starts at 1.5 ends at 2.
        data.EndTime = data.StartTime + rocket.TravelDistance / speed;
        data.Destination = origin + direction * rocket.TravelDistance;
        data.ProjectileType = type;
    }

    /// <summary>
    /// Measures a direction in the world from square (1, 1) to a neighbour, so it follows the
    /// layout of the board. Row 0 lies above row 1, which makes (1, 0) the way up.
    /// </summary>
    private Vector3 GetWay(int x, int y) =>
        Vector3.Normalize(_puzzleBoardView.GetAlignerForPoint(new ZoPointInt2d(x, y)) - _puzzleBoardView.GetAlignerForPoint(new ZoPointInt2d(1, 1)));

    /// <summary>Registers a hit for a rocket, even if the rocket isn't queued yet.</summary>
    private void RegisterHit(MatchProgressData record)
    {
        // The hit is either stored in the record or is the parent of its result.
        var hit = record.HitByBurstEvent ?? record.Result.Parent as LuMoveResultsSquareHitByBurst;
        ZoAssert.AssertIsNotNull(hit);
        if (hit is null)
            return;
        ref var rocket = ref CollectionsMarshal.GetValueRefOrAddDefault(_activeRockets, hit.ProjectileID, out _);
        rocket ??= new RocketData();
        // A block ends the flight, so it isn't counted as an impact. A hit that the record itself
        // stores counts only if there is a view of a piece to hit. Elapsed doesn't decrease
        // between calls, which keeps ImpactTimes sorted.
        if (hit.Blocked)
            rocket.BlockedTime = Elapsed;
        else if (record.HitByBurstEvent is null || record.PieceView is not null)
            rocket.ImpactTimes.Add(Elapsed);
        RunRocketImpactPhysics(rocket.ProjectileType, record.Square, 0f, skipDirectForce: false);
    }

    private void AdvanceRockets()
    {
        // Removing entries during the enumeration is allowed for a Dictionary, but adding one
        // would make the loop throw. Entries without an animator are kept, because their rocket
        // may still be queued.
        foreach (var (id, rocket) in _activeRockets)
        {
            if (rocket.Animator is not null && !IsFlying(rocket, rocket.Animator))
            {
                _puzzleBoardView.DestroyRocket(id);
                _activeRockets.Remove(id);
            }
        }
    }

    /// <summary>Performs one frame of a rocket. Returns false when it has finished.</summary>
    private bool IsFlying(RocketData rocket, LuRocketAnimator animator)
    {
        if (!animator.IsAlive())
            return false;
        if (rocket.CurrentState == RocketData.State.Spawning)
        {
            if (MustWait(Elapsed < rocket.StartTime, Holds.End | Holds.NextState))
                return true;
            // Continues into the next block, so a rocket starts to move and can take its first hit
            // in the same frame.
            rocket.CurrentState = RocketData.State.Travelling;
            animator.MasterSlider.SlideTo(rocket.Destination.X, rocket.Destination.Y);
            animator.StartState(LuRocketAnimator.AnimationState.Flying, 0f).Forget();
        }
        if (rocket.CurrentState == RocketData.State.Travelling)
        {
            // Comes before the hits, so a rocket at its end is removed even if some are still
            // stored.
            if (Elapsed >= rocket.EndTime)
                return false;
            // Handles one hit per frame. If an impact and a block are both due, the impact is
            // shown now and the block in a later frame.
            if (rocket.ImpactTimes.Count > 0 && Elapsed >= rocket.ImpactTimes[0])
            {
                rocket.ImpactTimes.RemoveAt(0);
                animator.StartState(LuRocketAnimator.AnimationState.Impact, 0f).Forget();
                animator.QueueState(LuRocketAnimator.AnimationState.Flying);
            }
            else if (rocket.BlockedTime >= 0f && Elapsed >= rocket.BlockedTime)
            {
                animator.StartState(LuRocketAnimator.AnimationState.Blocked, 0f).Forget();
                animator.MasterSlider.StopSliding();
                rocket.CurrentState = RocketData.State.PlayingBlockedAnimation;
            }
        }
        if (rocket.CurrentState == RocketData.State.Travelling)
            return MustWait(true, Holds.End | Holds.NextState);
        // A blocked rocket holds back only the end of the playback, so the next state can begin
        // during its last animation. When that is over, this returns false and the rocket is
        // removed.
        return MustWait(animator.IsAnimating, Holds.End);
    }

    /// <summary>A rocket in flight. Without an animator it only stores hits that came before the rocket.</summary>
    public sealed class RocketData
    {
        /// <summary>
        /// Spawning must stay first: as the default value it is the state of a new entry.
        /// </summary>
        public enum State { Spawning, Travelling, PlayingBlockedAnimation }

        public LuRocketAnimator? Animator { get; set; }

        // All times are counted from the start of the playback.
        public float StartTime { get; set; }

        public float EndTime { get; set; }

        public Vector3 Destination { get; set; }

        public State CurrentState { get; set; }

        /// <summary>The times at which it hit something and continued, oldest first.</summary>
        public List<float> ImpactTimes { get; } = [];

        /// <summary>The time at which it was stopped. Negative if it wasn't.</summary>
        public float BlockedTime { get; set; } = -1f;

        public ProjectileType ProjectileType { get; set; }
    }
}
