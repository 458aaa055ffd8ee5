using System.Numerics;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Presentation;

public sealed partial class LuMatchController
{
    /// <summary>One result that is played back, and how far its playback is.</summary>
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

        /// <summary>What a record waits for or plays. Not all go through all of them.</summary>
        public enum MatchProgressState
        {
            NotStarted,

            /// <summary>A superwild, until the last of its targets has been hit.</summary>
            ShootingTendrils,

            /// <summary>A superwild's target, until its tendril sets off.</summary>
            WaitingForTendril,
            TendrilFlying,

            /// <summary>Held by the tendril until its own time comes.</summary>
            TendrilAttached,

            /// <summary>Until a burst's projectile arrives.</summary>
            WaitingToHitByPowerup,
            WaitingToCreate,

            /// <summary>Until the record that stunned it is past.</summary>
            WaitingToStun,
            WaitingToChange,
            HitByPowerup,

            /// <summary>Until the record that uncovers it is past.</summary>
            WaitingToReveal,

            /// <summary>Grass, for one, until the gem on it is being matched.</summary>
            WaitingForBasicMatch,
            Revealing,

            /// <summary>A destroyed piece, before it leaves its square.</summary>
            Matching,
            BeingDamaged,

            /// <summary>Until the level of damage that it leaves is gone.</summary>
            DestroyingHitFrame,

            /// <summary>Off the board: no goal wants it.</summary>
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

        /// <summary>Which record this one waits for; −1: none, or one that is past.</summary>
        public int IndexOfAwaitedProgressData { get; set; } = -1;

        // Seconds since the playback started.
        public float TendrilLaunchDelay { get; set; }

        public float TendrilArrivalTime { get; set; }

        public LuSuperwildTendrilAnimator? Tendril { get; set; }

        public Vector3 TendrilSource { get; set; }

        public Vector3 TendrilDest { get; set; }

        /// <summary>When a piece leaves the burst that it helped to make; null: not known yet.</summary>
        public float? HarvestTime { get; set; }

        public MatchProgressState ProgressState { get; set; }

        /// <summary>The one that is set.</summary>
        internal LuMoveResults Result { get; }

        /// <summary>Where it happens.</summary>
        internal ZoPointInt3d Square => Result switch
        {
            LuMoveResultsGemPieceDestroyed destroyed => destroyed.FinalPosition,
            LuMoveResultsGemPieceDamaged damaged => damaged.FinalPosition,
            LuMoveResultsGemPieceChanged changed => changed.Position,
            LuMoveResultsGemPieceStunned stunned => stunned.Position,
            LuMoveResultsSquareHitByBurst hit => hit.Position,
            _ => CreatedEvent!.InitialPosition,
        };

        /// <summary>The piece that it happens to; a burst may hit an empty square.</summary>
        internal LuGemPiece? Piece => Result switch
        {
            LuMoveResultsGemPieceDestroyed destroyed => destroyed.DestroyedGemPiece,
            LuMoveResultsGemPieceDamaged damaged => damaged.DestroyedGemPiece,
            LuMoveResultsGemPieceChanged changed => changed.ChangedGemPiece,
            LuMoveResultsGemPieceStunned stunned => stunned.StunnedGemPiece,
            LuMoveResultsSquareHitByBurst hit => hit.HitGemPiece,
            _ => CreatedEvent!.CreatedPiece,
        };

        /// <summary>When it has its turn, in seconds since the playback started.</summary>
        internal float DueTime { get; }
    }
}
