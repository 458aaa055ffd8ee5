using System.Numerics;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Presentation;

public sealed partial class LuMatchController
{
    /// <summary>Returns the square that a result changes, or null if it changes none.</summary>
    internal static ZoPointInt3d? FindSquare(LuMoveResults result) => result switch
    {
        LuMoveResultsGemPieceDestroyed destroyed => destroyed.FinalPosition,
        LuMoveResultsGemPieceDamaged damaged => damaged.FinalPosition,
        LuMoveResultsGemPieceChanged changed => changed.Position,
        LuMoveResultsGemPieceStunned stunned => stunned.Position,
        LuMoveResultsSquareHitByBurst hit => hit.Position,
        LuMoveResultsGemPieceCreated created => created.InitialPosition,
        LuMoveResultsGemPieceStrengthened strengthened => strengthened.InitialPosition,
        LuMoveResultsGemPieceActivating activating => activating.InitialPosition,
        LuMoveResultsGemGroupMoved moved => moved.FinalPosition,
        _ => null,
    };

    /// <summary>One result that is played back, with its progress.</summary>
    public sealed class MatchProgressData
    {
        public MatchProgressData(
            LuGemGroupView? gemGroupView,
            LuGemPieceView? pieceView,
            LuMoveResultsGemPieceDestroyed? destroyedEvent,
            LuMoveResultsGemPieceDamaged? damagedEvent,
            LuMoveResultsGemPieceChanged? changedEvent,
            LuMoveResultsGemPieceStunned? stunnedEvent,
            LuMoveResultsGemPieceCreated? createdEvent,
            LuMoveResultsSquareHitByBurst? hitByBurstEvent,
            MatchProgressState progressState)
        {
            GemGroupView = gemGroupView;
            PieceView = pieceView;
            DestroyedEvent = destroyedEvent;
            DamagedEvent = damagedEvent;
            ChangedEvent = changedEvent;
            StunnedEvent = stunnedEvent;
            CreatedEvent = createdEvent;
            HitByBurstEvent = hitByBurstEvent;
            ProgressState = progressState;
            Result = destroyedEvent ?? damagedEvent ?? changedEvent ?? hitByBurstEvent ?? stunnedEvent ?? (LuMoveResults?)createdEvent
                ?? throw new ArgumentException("A record needs a result to play.");
            DueTime = Result.TotalTime;
        }

        /// <summary>
        /// The state of a record: the event that it waits for, or its current animation. Not every record has all states.
        /// </summary>
        public enum MatchProgressState
        {
            NotStarted,

            /// <summary>A superwild, until the last of its targets has been hit.</summary>
            ShootingTendrils,

            /// <summary>A superwild's target, until its tendril starts.</summary>
            WaitingForTendril,
            TendrilFlying,

            /// <summary>Connected to the tendril until its own time comes.</summary>
            TendrilAttached,

            /// <summary>Waits until a burst's projectile arrives.</summary>
            WaitingToHitByPowerup,
            WaitingToCreate,

            /// <summary>Waits until the record that stunned it is finished.</summary>
            WaitingToStun,
            WaitingToChange,
            HitByPowerup,

            /// <summary>Waits until the record that uncovers it is finished.</summary>
            WaitingToReveal,

            /// <summary>For example grass, which waits until the gem on it is being matched.</summary>
            WaitingForBasicMatch,
            Revealing,

            /// <summary>A destroyed piece before it leaves its square.</summary>
            Matching,
            BeingDamaged,

            /// <summary>Waits until the used-up level of damage has disappeared.</summary>
            DestroyingHitFrame,

            /// <summary>Leaves the board, because it belongs to no goal.</summary>
            NonGoalAnimating,
            NonGoalCleanup,
            ArcingToBurst,
            FlyingToBurst,
            FlyingToBurstCleanup,
            ArcingToGoal,
            FlyingToGoal,

            /// <summary>Has completed its item of the goal list.</summary>
            SubGoalCompleting,
            FlyingToGoalCleanup,
            Done,
        }

        public LuGemGroupView? GemGroupView { get; set; }

        public LuGemPieceView? PieceView { get; set; }

        // Exactly one of these six is set.
        public LuMoveResultsGemPieceDestroyed? DestroyedEvent { get; }

        public LuMoveResultsGemPieceDamaged? DamagedEvent { get; }

        public LuMoveResultsGemPieceChanged? ChangedEvent { get; }

        public LuMoveResultsGemPieceStunned? StunnedEvent { get; }

        public LuMoveResultsGemPieceCreated? CreatedEvent { get; }

        public LuMoveResultsSquareHitByBurst? HitByBurstEvent { get; }

        /// <summary>The index of the record that this one waits for. −1 if there is none or it is finished.</summary>
        public int IndexOfAwaitedProgressData { get; set; } = -1;

        // In seconds since the start of the playback.
        public float TendrilLaunchDelay { get; set; }

        public float TendrilArrivalTime { get; set; }

        public LuSuperwildTendrilAnimator? Tendril { get; set; }

        public Vector3 TendrilSource { get; set; }

        public Vector3 TendrilDest { get; set; }

        /// <summary>The time at which a piece leaves the burst that it helped to create. Null if it isn't known yet.</summary>
        public float? HarvestTime { get; set; }

        public MatchProgressState ProgressState { get; set; }

        /// <summary>The one of the six that is set.</summary>
        internal LuMoveResults Result { get; }

        /// <summary>The square of the result.</summary>
        internal ZoPointInt3d Square => FindSquare(Result)!.Value;

        /// <summary>The affected piece. Null if a burst hits an empty square.</summary>
        internal LuGemPiece? Piece => Result switch
        {
            LuMoveResultsGemPieceDestroyed destroyed => destroyed.DestroyedGemPiece,
            LuMoveResultsGemPieceDamaged damaged => damaged.DestroyedGemPiece,
            LuMoveResultsGemPieceChanged changed => changed.ChangedGemPiece,
            LuMoveResultsGemPieceStunned stunned => stunned.StunnedGemPiece,
            LuMoveResultsSquareHitByBurst hit => hit.HitGemPiece,
            _ => CreatedEvent!.CreatedPiece,
        };

        /// <summary>The time of its turn, in seconds since the start of the playback.</summary>
        internal float DueTime { get; }
    }
}
