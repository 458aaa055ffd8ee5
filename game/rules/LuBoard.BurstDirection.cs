using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

public sealed partial class LuBoard
{
    /// <summary>One projectile of a burst: the squares on its way, and how it reacts to what lies there.</summary>
    public sealed class BurstDirection(List<LuGameLogic.BurstPoint> pendingPoints)
    {
        public enum ProjectileType { Other, RocketUp, RocketDown, RocketLeft, RocketRight, DeferredPowerupExplosion }

        /// <summary>The squares still to be hit, the earliest first.</summary>
        public List<LuGameLogic.BurstPoint> PendingPoints { get; } = pendingPoints;

        /// <summary>Whether the projectile ends at the first square that blocks it.</summary>
        public bool BlockWithJustOneHit { get; set; } = true;

        public bool OnlyAffectSquaresWithGems { get; set; }

        public bool OnlyAffectSquaresWithBursts { get; set; }

        /// <summary>Squares that the projectile has passed.</summary>
        public List<ZoPointInt3d> NonBlockingPoints { get; } = [];

        /// <summary>Squares that stopped the projectile.</summary>
        public List<ZoPointInt3d> BlockingPoints { get; } = [];

        public int ProjectileID { get; set; }

        public ProjectileType Direction { get; set; }

        /// <summary>Lower layers of the squares passed. Pieces there, such as tiles, may spread to the squares beyond.</summary>
        public List<ZoPointInt3d> PossibleSpreaders { get; } = [];
    }
}
