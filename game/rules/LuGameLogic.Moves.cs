using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>Which taps are moves, and what they would match.</summary>
public sealed partial class LuGameLogic
{
    public MoveType GetMoveType(ZoPointInt2d position) => throw new NotImplementedException();

    public List<ZoPointInt2d> GetLegalMoves(bool includeBursts) => throw new NotImplementedException();

    /// <summary>What a gem would match here; callers may keep the list until the board changes, and must not change it.</summary>
    public List<MatchPoint> GeneratePotentialMatch(ZoPointInt2d position, LuGemGroup? optionalGemToSwapIn, bool bypassCache) => throw new NotImplementedException();

    public List<MatchPoint> InternalGeneratePotentialMatch(ZoPointInt2d position, LuGemPiece.Tag colorToCheck) => throw new NotImplementedException();

    public int GetMatchSize(List<MatchPoint> potentialMatch) => throw new NotImplementedException();

    public void InvalidatePotentialMatchCache() => throw new NotImplementedException();

    public bool HasSufficientMovePossibilities() => throw new NotImplementedException();

    /// <summary>Why a tap is no legal shot; none when it is one.</summary>
    public LuMoveResults? GetIllegalPlayReason(ZoPointInt2d position) => throw new NotImplementedException();

    public bool IsTappable(ZoPointInt2d position) => Board.IsTappable(position);

    public bool IsThereTappableOnBoard() => throw new NotImplementedException();

    public void UpdateHintTarget() => throw new NotImplementedException();
}
