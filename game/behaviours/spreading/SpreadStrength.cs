using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>Compares two pieces of one spreading kind.</summary>
internal static class SpreadStrength
{
    /// <summary>
    /// Whether the spreading piece can still add a hit to the other one. A piece made in this turn counts with one hit less.
    /// </summary>
    public static bool Exceeds(LuGemPiece spreading, LuGemPiece other) =>
        other.ExtraHits < spreading.ExtraHits - (spreading.HasTag(LuGemPiece.Tag.JustMade) ? 1 : 0);
}
