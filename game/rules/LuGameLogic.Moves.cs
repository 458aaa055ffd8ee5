using Lumbrel.Data;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Rules;

/// <summary>Decides which taps are legal moves, and what they would match.</summary>
public sealed partial class LuGameLogic
{
    private static readonly Tag[] _wildMatchColors = [Tag.Blue, Tag.Green, Tag.Orange, Tag.Purple, Tag.Red, Tag.Yellow];

    /// <summary>
    /// Per square: what the gem of the column's reel would match there, or the square's own gem after the shot. Valid for one
    /// version of the board; the lists are reused for the next.
    /// </summary>
    private readonly (int BoardVersion, List<MatchPoint> Match)[,] _cachedPotentialMatches = new (int, List<MatchPoint>)[BoardColumns, BoardRows];

    // The work lists of the search. One puzzle runs one search at a time.
    private readonly List<MatchPoint> _matchSoFar = [];
    private readonly List<MatchPoint> _wildMatchSoFar = [];

    /// <summary>Put on the board for a moment only, to see what it would match.</summary>
    private LuGemGroup? _trialWild;

    private readonly List<ZoPointInt2d> _placesToCheck = [];
    private readonly List<ZoPointInt2d> _placesToCheckObstacle = [];

    public MoveType GetMoveType(ZoPointInt2d position)
    {
        if (!Board.IsPointOnBoard(position))
            return MoveType.Illegal;
        if (Board.IsTappable(position))
            return MoveType.TriggerTappable;
        if (GetShootableGem(position.X) is not { } gem || Board.GetGemAt(position.X, position.Y, 0)?.OnCanCover() == false)
            return MoveType.Illegal;
        int size = GetMatchSize(GeneratePotentialMatch(position, gem, bypassCache: false));
        return size >= MinMatchSize ? MoveType.ShootGem : MoveType.Illegal;
    }

    /// <summary>Finds the squares with a legal shot, and if wanted those with a burst to fire.</summary>
    public List<ZoPointInt2d> GetLegalMoves(bool includeBursts)
    {
        var moves = new List<ZoPointInt2d>();
        for (int x = 0; x < Board.Dimensions.X; x++)
        {
            for (int y = 0; y < Board.Dimensions.Y; y++)
            {
                var position = new ZoPointInt2d(x, y);
                var type = GetMoveType(position);
                if (type == MoveType.ShootGem || includeBursts && type == MoveType.TriggerTappable)
                    moves.Add(position);
            }
        }
        return moves;
    }

    /// <summary>
    /// Finds what the square's gem matches, or a gem that takes its place for the search. The list is read-only: a cached one is
    /// valid until the board changes, any other until the next search.
    /// </summary>
    public List<MatchPoint> GeneratePotentialMatch(ZoPointInt2d position, LuGemGroup? optionalGemToSwapIn, bool bypassCache)
    {
        if (bypassCache)
            return FindMatch(position, optionalGemToSwapIn);

        ref var cached = ref _cachedPotentialMatches[position.X, position.Y];
        if (cached.BoardVersion != BoardVersion)
        {
            cached.Match ??= [];
            cached.Match.Clear();
            cached.Match.AddRange(FindMatch(position, optionalGemToSwapIn));
            cached.BoardVersion = BoardVersion;
        }
        return cached.Match;
    }

    /// <summary>
    /// Finds the connected group of one colour and the obstacles next to it, as the pieces' behaviours spread it. The list is
    /// valid until the next search.
    /// </summary>
    public List<MatchPoint> InternalGeneratePotentialMatch(ZoPointInt2d position, Tag colorToCheck)
    {
        var match = _matchSoFar;
        match.Clear();
        if (colorToCheck == Tag.Colorless)
            return match;

        _placesToCheck.Clear();
        _placesToCheckObstacle.Clear();
        _placesToCheck.Add(position);
        while (_placesToCheck.Count > 0 || _placesToCheckObstacle.Count > 0)
        {
            while (_placesToCheck.Count > 0)
                SpreadFrom(_placesToCheck, fromObstacle: false);
            while (_placesToCheckObstacle.Count > 0)
                SpreadFrom(_placesToCheckObstacle, fromObstacle: true);
        }
        return match;

        void SpreadFrom(List<ZoPointInt2d> queue, bool fromObstacle)
        {
            var place = queue[0];
            queue.RemoveAt(0);
            Board.GetGemAt(place.X, place.Y, 0)?.OnMatchSpread(
                colorToCheck, place, fromObstacle, Board, match, _placesToCheck, _placesToCheckObstacle);
        }
    }

    /// <summary>Counts the core points that count toward the size of the match.</summary>
    public int GetMatchSize(List<MatchPoint> potentialMatch)
    {
        int size = 0;
        foreach (var point in potentialMatch)
        {
            if (point.CoreMatch && point.GemGroup?.OnMatchSize() == true)
                size++;
        }
        return size;
    }

    /// <summary>Must be called after every change of the board or the reels, before the next search for matches.</summary>
    public void InvalidatePotentialMatchCache() => BoardVersion++;

    /// <summary>Grows with every change of the board.</summary>
    internal int BoardVersion { get; private set; } = 1;

    /// <summary>Whether a wild shot at the upper edge of the board would match.</summary>
    public bool HasSufficientMovePossibilities()
    {
        if (_trialWild is null)
        {
            _trialWild = new LuGemGroup();
            _trialWild.AddPiece(LuDefinitionTableGems.Instance.MakeGem(LuDefinitionTableGems.Prototype.Wild));
        }
        for (int x = 0; x < Board.Dimensions.X; x++)
        {
            for (int y = 0; y < Board.Dimensions.Y; y++)
            {
                if (Board.IsTopmostRow(new ZoPointInt3d(x, y, 0))
                    && GetMatchSize(GeneratePotentialMatch(new ZoPointInt2d(x, y), _trialWild, bypassCache: true)) >= MinMatchSize)
                {
                    return true;
                }
            }
        }
        return false;
    }

    /// <summary>The reason why a tap is no legal shot; null when it is one.</summary>
    public LuMoveResults? GetIllegalPlayReason(ZoPointInt2d position)
    {
        if (!Board.IsPointOnBoard(position))
            return Refuse(LuMoveResultsFalseMove.Reason.NotOnBoard, default);

        var reel = new ZoPointInt3d(position.X, 0, 0);
        if (Board.IsTappable(position))
            return Refuse(LuMoveResultsFalseMove.Reason.TappableObject, reel);
        if (GetShootableGem(position.X) is not { } gem)
            return Refuse(LuMoveResultsFalseMove.Reason.NoGemToShoot, reel);
        if (Board.GetGemAt(position.X, position.Y, 0) is { } target && !target.OnCanCover())
            return Refuse(LuMoveResultsFalseMove.Reason.CantCoverTarget, reel, gem, target);
        if (GetMatchSize(GeneratePotentialMatch(position, gem, bypassCache: false)) >= MinMatchSize)
            return null;
        return Refuse(LuMoveResultsFalseMove.Reason.NotEnoughMatches, reel, gem);

        LuMoveResults Refuse(LuMoveResultsFalseMove.Reason reason, ZoPointInt3d source, LuGemGroup? moved = null, LuGemGroup? blocker = null)
            => LuMoveResultsFalseMove.GetFromPool(0f, reason, source, position, moved, blocker);
    }

    public bool IsTappable(ZoPointInt2d position) => Board.IsTappable(position);

    public bool IsThereTappableOnBoard()
    {
        for (int x = 0; x < Board.Dimensions.X; x++)
        {
            for (int y = 0; y < Board.Dimensions.Y; y++)
            {
                if (Board.IsTappable(new ZoPointInt2d(x, y)))
                    return true;
            }
        }
        return false;
    }

    /// <summary>Draws the square that the hint points at, unless a level event has placed the hint.</summary>
    public void UpdateHintTarget()
    {
        if (HintPositionMode != LuEventPayloadOverrideHint.PositionMode.Programmatic)
            return;
        var moves = GetLegalMoves(includeBursts: true);
        HintTarget = moves.Count == 0 ? ZoPointInt2d.Min : moves[RandomState.Range(0, moves.Count)];
    }

    private List<MatchPoint> FindMatch(ZoPointInt2d position, LuGemGroup? gemToSwapIn)
    {
        var present = gemToSwapIn is null ? null : Board.SwapInPlayLayer(position, gemToSwapIn);
        try
        {
            var tag = Board.GetGemAt(position.X, position.Y, 0)?.GetMatchTag() ?? Tag.Colorless;
            return tag == Tag.Wild ? GenerateWildMatch(position) : InternalGeneratePotentialMatch(position, tag);
        }
        finally
        {
            if (gemToSwapIn is not null)
                Board.SwapInPlayLayer(position, present);
        }
    }

    private LuGemGroup? GetShootableGem(int column) => Reels.GetGemAt(column, 0, 0) is { } gem && gem.OnCanShoot() ? gem : null;

    /// <summary>A wild matches every colour whose group is big enough with it.</summary>
    private List<MatchPoint> GenerateWildMatch(ZoPointInt2d position)
    {
        var merged = _wildMatchSoFar;
        merged.Clear();
        foreach (var color in _wildMatchColors)
        {
            var match = InternalGeneratePotentialMatch(position, color);
            if (GetMatchSize(match) < MinMatchSize)
                continue;
            foreach (var point in match)
            {
                bool isKnown = false;
                for (int i = 0; i < merged.Count; i++)
                {
                    if (merged[i].GemGroup != point.GemGroup)
                        continue;
                    isKnown = true;
                    merged[i] = merged[i] with { CoreMatch = merged[i].CoreMatch || point.CoreMatch };
                }
                if (!isKnown)
                    merged.Add(point);
            }
        }
        return merged;
    }
}
