using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

public sealed partial class LuBoard
{
    /// <summary>One projectile of a burst: the squares that it is going to hit, and how it behaves on the way.</summary>
    public sealed class BurstDirection(List<LuGameLogic.BurstPoint> pendingPoints)
    {
        public enum ProjectileType { Other, RocketUp, RocketDown, RocketLeft, RocketRight, DeferredPowerupExplosion }

        /// <summary>The squares still to be hit, the earliest first.</summary>
        public List<LuGameLogic.BurstPoint> PendingPoints { get; } = pendingPoints;

        /// <summary>The first square that blocks it ends it.</summary>
        public bool BlockWithJustOneHit { get; set; } = true;

        public bool OnlyAffectSquaresWithGems { get; set; }

        public bool OnlyAffectSquaresWithBursts { get; set; }

        /// <summary>Squares that it has passed.</summary>
        public List<ZoPointInt3d> NonBlockingPoints { get; } = [];

        /// <summary>Squares that stopped it.</summary>
        public List<ZoPointInt3d> BlockingPoints { get; } = [];

        public int ProjectileID { get; set; }

        public ProjectileType Direction { get; set; }

        /// <summary>Lower layers of squares that it has passed; what lies there may spread to the squares beyond.</summary>
        public List<ZoPointInt3d> PossibleSpreaders { get; } = [];
    }
}
