using Lumbrel.Data;
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>
/// One piece on a square: a gem, a burst or an obstacle. Tags describe it, counters contain its state, and it has one shared
/// behaviour for each call of the rules. Without a behaviour, the piece beneath reacts.
/// </summary>
public sealed partial class LuGemPiece
{
    private static readonly LuTagSet _colors = LuTagSet.Of(Tag.Blue, Tag.Green, Tag.Purple, Tag.Red, Tag.Yellow, Tag.Orange);
    private static readonly LuTagSet _colorRelated = _colors.With(Tag.Colorless).With(Tag.Wild);
    private static readonly LuTagSet _bursts = LuTagSet.Of(Tag.HBurst, Tag.VBurst, Tag.ABurst);
    private static readonly LuTagSet _superwildColors = LuTagSet.Of(
        Tag.SuperwildBlue, Tag.SuperwildGreen, Tag.SuperwildPurple, Tag.SuperwildRed, Tag.SuperwildYellow, Tag.SuperwildOrange);

    private LuTagSet _tags = LuTagSet.Of(Tag.Colorless);
    private List<Tag>? _possibleColors;
    private List<string>? _gemMixNames;
    private List<int>? _gemMixDelays;

    public LuGemPiece() => _slots = new Slots();

    /// <summary>Copies a template. Links, mix names and mix delays are shared; values that build up over turns start anew.</summary>
    public LuGemPiece(LuGemPiece templateSource)
    {
        _slots = templateSource.ShareSlots();
        _tags = templateSource._tags;
        _possibleColors = templateSource._possibleColors is { Count: > 0 } colors ? [.. colors] : null;
        _gemMixNames = templateSource._gemMixNames;
        _gemMixDelays = templateSource._gemMixDelays;
        DebugIdentifier = templateSource.DebugIdentifier;
        MatchValue = templateSource.MatchValue;
        GemMixIndex = templateSource.GemMixIndex;
        ExtraHits = templateSource.ExtraHits;
        MaxExtraHits = templateSource.MaxExtraHits;
        Paused = templateSource.Paused;
        SpreadSpeed = templateSource.SpreadSpeed;
        IntensificationSpeed = templateSource.IntensificationSpeed;
        TimeUntilAction = templateSource.TimeUntilAction;
        ResetTime = templateSource.ResetTime;
        LinkedPiece = templateSource.LinkedPiece;
        DamageSources = templateSource.DamageSources.MakeCopy();
        DamageSourceProjectiles = templateSource.DamageSourceProjectiles.MakeCopy();
        GroupSize = templateSource.GroupSize;
    }

    /// <summary>The prototype's name, for logs, result texts and analytics.</summary>
    public string DebugIdentifier { get; set; } = "Unknown";

    /// <summary>The score for matching the piece, before factors.</summary>
    public int MatchValue { get; set; }

    /// <summary>Index of the mix that a maker or spawner uses now.</summary>
    public int GemMixIndex { get; set; }

    /// <summary>How many turns a maker stays with each of its mixes.</summary>
    public List<int> GemMixDelays
    {
        get => _gemMixDelays ??= [];
        set => _gemMixDelays = value;
    }

    /// <summary>The level's mixes from which this piece makes gems.</summary>
    public List<string> GemMixNames
    {
        get => _gemMixNames ??= [];
        set => _gemMixNames = value;
    }

    /// <summary>Hits that the piece can take before the one that destroys it.</summary>
    public int ExtraHits { get; set; }

    public int MaxExtraHits { get; set; }

    /// <summary>Whether the piece skips its next action between turns.</summary>
    public bool Paused { get; set; }

    public float SpreadSpeed { get; set; } = 1f;
    public float IntensificationSpeed { get; set; } = 1f;
    public float ResidualSpread { get; set; }
    public float ResidualIntensification { get; set; }

    /// <summary>Turns until the next timed action. Negative values have a meaning of their own in some behaviours.</summary>
    public int TimeUntilAction { get; set; }

    public int ResetTime { get; set; }

    /// <summary>The piece that this one belongs to, for example the maker of a frog. Links go one way only.</summary>
    public LuGemPiece? LinkedPiece { get; set; }

    /// <summary>The colours that the piece can take, in order.</summary>
    public List<Tag> PossibleColors => _possibleColors ??= [];

    /// <summary>Bursts that damaged the piece in this move.</summary>
    public LuSmallSet<LuGemPiece> DamageSources;

    /// <summary>Projectiles that hit the piece in this move.</summary>
    public LuSmallSet<int> DamageSourceProjectiles;

    /// <summary>Size in squares of the big object that the piece belongs to.</summary>
    public ZoPointInt2d GroupSize { get; set; } = new(1, 1);

    /// <summary>Whether the piece still has to be presented to the player.</summary>
    public bool ShouldPresent { get; set; }

    public static LuGemPiece MakeFromConfig(LuConfigGemPiece configPiece)
    {
        var piece = LuDefinitionTableGems.Instance.MakeGem(configPiece.Prototype);
        piece.ExtraHits = configPiece.ExtraHits;
        piece.MaxExtraHits = configPiece.ExtraHits;
        piece.SpreadSpeed = configPiece.SpreadSpeed;
        piece.IntensificationSpeed = configPiece.IntensificationSpeed;
        piece.TimeUntilAction = configPiece.TimeUntilAction;
        piece.ResetTime = configPiece.ResetTime;

        foreach (var name in configPiece.MixNames)
            piece.GemMixNames.Add(name.Value ?? "");

        // Each delay belongs to a mix. If their numbers differ the delays are ignored, so that the maker works at all.
        if (configPiece.GemMixDelays.Count == piece.GemMixNames.Count)
        {
            foreach (int delay in configPiece.GemMixDelays)
                piece.GemMixDelays.Add(delay);
            if (piece.TimeUntilAction <= 0 && piece.GemMixDelays is [> 0 and var first, ..])
                piece.TimeUntilAction = first;
        }
        foreach (Tag color in configPiece.PossibleColors)
            piece.PossibleColors.Add(color);
        return piece;
    }

    /// <summary>Copies the piece for a look-ahead game. Each piece has exactly one copy there.</summary>
    public LuGemPiece MakeCopyForAI(Dictionary<object, object> originalsAndCopies)
    {
        if (originalsAndCopies.TryGetValue(this, out object? known))
            return (LuGemPiece)known;
        var copy = new LuGemPiece(this);
        if (LinkedPiece is not null)
            copy.LinkedPiece = LinkedPiece.MakeCopyForAI(originalsAndCopies);
        originalsAndCopies.Add(this, copy);
        return copy;
    }

    public bool HasTag(Tag tag) => _tags.Contains(tag);

    /// <summary>A snapshot of the tags.</summary>
    public LuTagSet GetAllTags() => _tags;

    /// <summary>Adds a tag and updates the tags that follow from it: a piece has either one colour or is a power-up.</summary>
    public void AddTag(Tag tag)
    {
        if (_tags.Contains(tag))
            return;
        bool isColorRelated = IsColorRelated(tag);
        if (isColorRelated)
            _tags = _tags.Without(_colorRelated);
        if (IsPowerupRelated(tag))
        {
            _tags = _tags.Without(_colors).Without(Tag.Wild).Without(Tag.Colored).With(Tag.Colorless).With(Tag.Tappable);
            _tags = _tags.With(_bursts.Contains(tag) ? Tag.Burst : Tag.Superwild);
        }
        _tags = _tags.With(tag);
        if (isColorRelated)
            MarkColors();
    }

    /// <summary>Removes a tag and the tags that followed from it. A piece that loses its last colour becomes colourless.</summary>
    public void ClearTag(Tag tag)
    {
        if (!_tags.Contains(tag))
            return;
        _tags = _tags.Without(tag);
        if (IsColorRelated(tag))
        {
            if (MarkColors() == 0)
                _tags = _tags.With(Tag.Colorless);
        }
        else if (IsPowerupRelated(tag))
        {
            _tags = _tags.Without(Tag.Tappable).Without(_bursts.Contains(tag) ? Tag.Burst : Tag.Superwild);
        }
    }

    /// <summary>For markers that are no gems. <see cref="ClearTag"/> would add the tag again to a piece without a colour.</summary>
    internal void ClearColorless() => _tags = _tags.Without(Tag.Colorless);

    /// <summary>Marks a piece that came in with a drop, until the player has been shown it.</summary>
    internal void MarkAsDropped()
    {
        ShouldPresent = true;
        AddTag(Tag.FromBoardDrop);
        AddTag(Tag.JustMade);
    }

    public static bool IsColor(Tag tag) => _colors.Contains(tag);

    public static bool IsColorRelated(Tag tag) => _colorRelated.Contains(tag);

    public static bool IsPowerupRelated(Tag tag) => _bursts.Contains(tag) || _superwildColors.Contains(tag);

    public static Tag ColorToSuperwildColor(Tag color) => color switch
    {
        Tag.Blue => Tag.SuperwildBlue,
        Tag.Green => Tag.SuperwildGreen,
        Tag.Purple => Tag.SuperwildPurple,
        Tag.Red => Tag.SuperwildRed,
        Tag.Yellow => Tag.SuperwildYellow,
        Tag.Orange => Tag.SuperwildOrange,
        _ => Tag.Superwild,
    };

    /// <summary>Sets the tags that follow from the colours and returns the number of colours; a wild counts as all six.</summary>
    private int MarkColors()
    {
        int count = _tags.Intersect(_colors).Count + (_tags.Contains(Tag.Wild) ? 6 : 0);
        _tags = count == 1 ? _tags.With(Tag.Monocolored) : _tags.Without(Tag.Monocolored);
        _tags = count >= 1 ? _tags.With(Tag.Colored) : _tags.Without(Tag.Colored);
        return count;
    }
}
