/*
 * Collects the faults of one level: Find runs a fixed series of checks over its events, gem mixes,
 * patterns and name, and each check adds to the shared list _faults instead of throwing. Goals are
 * followed as a chain from event to event, while the checks of pieces draw on Pieces, which walks
 * mixes and patterns alike. Tags and colours are read from gems that LuDefinitionTableGems makes
 * for a prototype. The first half of a fault is a key of the file, by which the caller finds the
 * line. A second call of Find on the same instance would report everything twice.
 */
using System.Linq;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Config;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Content.Levels;

/// <summary>
/// Finds errors that are valid in a level file but spoil the level: it would load, but never end, never begin or look odd.
/// </summary>
internal sealed class LevelRules(LuConfigLevel level, IReadOnlyList<Tag> ruleTags)
{
    private const int MostRules = 3;
    private const int PlayLayer = 0, ChomperLayer = -2;

    /// <summary>
    /// The tags that count as colours in CheckColors and ColorsOf; both ignore the other tags of a
    /// gem.
    /// </summary>
    private static readonly Tag[] _colors = [Tag.Blue, Tag.Green, Tag.Orange, Tag.Purple, Tag.Red, Tag.Yellow];

    private readonly List<(string Word, string Message)> _faults = [];

    /// <summary>Returns the errors, each with a name at its place in the file.</summary>
    public List<(string Word, string Message)> Find()
    {
        CheckGoals();
        foreach (var (name, e) in level.EventTable)
            CheckEvent(name, e);
        CheckPieces();
        CheckColors();
        // Only a level with a TargetWinRate above 0 is held to the rules screen; for others the
        // ruleTags have no effect.
        if (level.TargetWinRate > 0)
            CheckRulesScreen();
        if (string.IsNullOrEmpty(level.LevelName.TextKey))
            Fault(nameof(level.LevelName), "has no _textKey, so that no language can translate it");
        return _faults;
    }

    private void Fault(string word, string message) => _faults.Add((word, message));

    /// <summary>The start of the level sets the first goal, each goal sets the next one, and the last one sets none.</summary>
    private void CheckGoals()
    {
        // If several events qualify, only the first in the table's order is followed. When none
        // does, FirstOrDefault returns an empty pair, so the test below asks for its Value and not
        // for the pair itself.
        var start = level.EventTable.FirstOrDefault(entry => entry.Value.Active && Conditions<LuConfigEventConditionLevelStart>(entry.Value).Any() && NextGoal(entry.Value) is not null);
        if (start.Value is null)
        {
            Fault(nameof(level.EventTable), "no active event with the condition LevelStart queues a goal: the level would be won before it begins");
            return;
        }

        var seen = new HashSet<string>();
        // A null name means that a goal queues nothing, which is reported below, and an empty one
        // is the proper end. If the start queues A, A queues B and B queues an empty name, then A
        // and B are checked and the loop stops without a fault.
        for (string? name = NextGoal(start.Value); !string.IsNullOrEmpty(name); name = NextGoal(level.EventTable[name]))
        {
            // Without this test a circle would keep the loop running for ever. In A, B, A the
            // second A is reported, and the chain is left there.
            if (!seen.Add(name))
            {
                Fault(name, "comes again after itself: the level never ends");
                return;
            }
            CheckGoal(name, level.EventTable[name]);
            if (NextGoal(level.EventTable[name]) is null)
                Fault(name, "is a goal, but none of its payloads is a QueueGoal: the level never ends. An empty name ends it.");
        }
    }

    private void CheckGoal(string name, LuConfigEvent goal)
    {
        foreach (var condition in goal.Conditions.Select(union => union.UnionValue))
        {
            // A condition of another kind gives no filter and is reported below, so a new kind
            // that the goal panel can show needs a case here.
            var filter = condition switch
            {
                LuConfigEventConditionGetGem getGem => getGem.Filter,
                LuConfigEventConditionFillBoardWithGems fill => fill.Filter,
                _ => null,
            };
            if (filter is null)
                Fault(name, "is a goal, so its conditions must be GetGem or FillBoard; the goal panel can show no other");
            else if (filter.OptionalGoalDisplayGem.Pieces.Count == 0)
                Fault(name, "is a goal without an OptionalGoalDisplayGem; the goal panel would stay empty");
            else
                CheckPicture(name, filter);
        }
    }

    /// <summary>
    /// A picture stands for less than its goal counts if it has something special that a counted piece lacks, such as a colour. A wild
    /// gem stands for all colours.
    /// </summary>
    private void CheckPicture(string name, LuConfigFilter filter)
    {
        var counted = LuGemFilter.MakeFromConfig(filter);
        Prototype[] shown = [.. filter.OptionalGoalDisplayGem.Pieces.Select(piece => piece.Prototype.Value)];
        // Tries each prototype that the level holds once, even one from a mix or pattern that is
        // not in use at the start.
        foreach (var other in Pieces().Select(piece => piece.Piece.Prototype.Value).Distinct())
        {
            var gem = LuDefinitionTableGems.Instance.MakeGem(other);
            // A picture fits a gem if none of its tags is left after taking away Wild and the
            // gem's own tags; the gem may have more. A picture with only the tag Blue fits a blue
            // gem, but for a red one Blue is left over. One fitting picture among those shown is
            // enough.
            if (counted.Matches(gem) && !shown.Any(picture => TagsOf(picture).Without(Tag.Wild).Without(gem.GetAllTags()).Count == 0))
                Fault(name, $"shows {string.Join(" and ", shown)}, but counts {other}, too; show what stands for both, or ask for each by itself");
        }
    }

    private static LuTagSet TagsOf(Prototype prototype) => LuDefinitionTableGems.Instance.MakeGem(prototype).GetAllTags();

    private void CheckEvent(string name, LuConfigEvent e)
    {
        bool isAtStart = Conditions<LuConfigEventConditionLevelStart>(e).Any();
        // All is true for an empty list, so an active event without conditions is reported, too.
        // LevelStart is not met by itself, so an event that has it passes.
        if (e.Active && e.Conditions.All(union => IsMetByItself(union.UnionValue)))
            Fault(name, "would fire while the board is still being filled; start it with \"Active\": false and switch it on by an Event payload");
        foreach (var payload in e.Payloads.Select(union => union.UnionValue))
        {
            switch (payload)
            {
                // This case must stand before the general one for patterns, which would otherwise
                // take everything. A pattern of this phase in an event that has the condition
                // LevelStart falls through to that case, where its drawing is checked.
                case LuConfigEventPayloadQueuePattern { Phase.Value: LuEventPayloadQueuePattern.Phase.LevelStart } pattern when !isAtStart:
                    Fault(name, $"lays \"{pattern.PatternName}\" in the phase LevelStart, which is over by then; use WaitForAction");
                    break;
                case LuConfigEventPayloadQueuePattern pattern:
                    // The drawing stands in the PatternTable, so its fault goes to the pattern's
                    // name. Reels and highlights carry their drawings inside the event and are
                    // reported under the event's name.
                    CheckDrawing(pattern.PatternName.ValueNotNull, level.PatternTable[pattern.PatternName.ValueNotNull]);
                    break;
                case LuConfigEventOverrideReels reels:
                    CheckDrawing(name, reels.ReelPattern);
                    break;
                case LuConfigEventPayloadHilight hilight:
                    if (hilight.HilightParameters.BoardPattern.PatternData.Count == 0 || hilight.HilightParameters.ReelPattern.PatternData.Count == 0)
                        Fault(name, "highlights without rows: both the board and the reels need at least one");
                    CheckDrawing(name, hilight.HilightParameters.BoardPattern);
                    CheckDrawing(name, hilight.HilightParameters.ReelPattern);
                    break;
            }
        }
    }

    private void CheckDrawing(string name, LuConfigPattern pattern)
    {
        // One blank in any row is enough, such as the middle of "A B"; with other operations
        // blanks are accepted.
        if (pattern.ApplyOperation.Value == LuPattern.Operation.Overwrite && pattern.PatternData.Any(row => row.ValueNotNull.Contains(' ', StringComparison.Ordinal)))
            Fault(name, "overwrites, so its blanks empty their squares; use Replace or AddPieces");
    }

    private void CheckPieces()
    {
        foreach (var (place, z, piece) in Pieces())
        {
            var prototype = piece.Prototype.Value;
            // The pattern with its two "or" is evaluated before the &&, so the ResetTime is asked
            // of all three prototypes.
            if (prototype is Prototype.Chomper or Prototype.ChomperStealth or Prototype.FrogMaker && piece.ResetTime < 1)
                Fault(place, $"{prototype} needs a ResetTime of at least 1");
            // Pieces gives those of a mix the Z value of PlayLayer, so this prototype is reported
            // wherever a mix contains it.
            if (prototype == Prototype.ChomperStealth && z != ChomperLayer)
                Fault(place, $"{prototype} must have a Z value of {ChomperLayer}");
        }
    }

    /// <summary>Pieces on the board must be reachable with the colours of the reels, whichever mix is in use.</summary>
    private void CheckColors()
    {
        var onReels = ColorsOf(level.ReelMixNames);
        foreach (var (place, _, piece) in Pieces())
        {
            var tags = TagsOf(piece.Prototype.Value);
            // A piece has a colour by its own tags or by its PossibleColors, and each colour that
            // is missing gives a fault of its own. If no reel mix is active, onReels is empty and
            // every coloured piece is reported.
            foreach (var color in _colors)
                if ((tags.Contains(color) || piece.PossibleColors.Any(possible => possible.Value == color)) && !onReels.Contains(color))
                    Fault(place, $"holds {color}, which the reels never give");
        }
    }

    private HashSet<Tag> ColorsOf(IEnumerable<LuPieceMixName> mixNames)
    {
        // The order of the names decides: the first active mix is taken and later ones are
        // ignored. Without an active one the result is an empty set, not null.
        var first = mixNames.Select(name => level.GemMixTable[name.ValueNotNull]).FirstOrDefault(mix => mix.Active);
        var colors = new HashSet<Tag>();
        foreach (var piece in first?.MixElements.SelectMany(element => element.GemGroup.Pieces) ?? [])
            colors.UnionWith(_colors.Where(LuDefinitionTableGems.Instance.MakeGem(piece.Prototype.Value).HasTag));
        return colors;
    }

    private void CheckRulesScreen()
    {
        // Names of the patterns that events with the condition LevelStart lay, whatever other
        // conditions those events have.
        var start = level.EventTable.Values.Where(e => Conditions<LuConfigEventConditionLevelStart>(e).Any())
            .SelectMany(Payloads<LuConfigEventPayloadQueuePattern>).Select(payload => payload.PatternName.ValueNotNull).ToHashSet();
        var shown = new HashSet<Tag>();
        foreach (var (place, _, piece) in Pieces())
        {
            // Leaves out patterns that only come later. The name of a mix is normally not in the
            // PatternTable, so its pieces count.
            if (level.PatternTable.ContainsKey(place) && !start.Contains(place))
                continue;
            var tags = TagsOf(piece.Prototype.Value);
            shown.UnionWith(ruleTags.Where(tags.Contains));
        }
        // The set holds each tag once, however many pieces have it: three different tags pass, a
        // fourth gives the fault.
        if (shown.Count > MostRules)
            Fault(nameof(level.LevelName), $"{shown.Count} kinds to explain ({string.Join(", ", shown)}), but the rules screen has {MostRules} rows");
    }

    /// <summary>Returns all pieces of the level with their mix or pattern.</summary>
    private IEnumerable<(string Place, int Z, LuConfigGemPiece Piece)> Pieces()
    {
        // The tables are walked anew for each caller, as nothing is kept between calls.
        foreach (var (name, mix) in level.GemMixTable)
            foreach (var piece in mix.MixElements.SelectMany(element => element.GemGroup.Pieces))
                yield return (name, PlayLayer, piece);
        // Goes by the definitions of the symbols and not by the rows, so a piece counts even if no
        // row uses its symbol.
        foreach (var (name, pattern) in level.PatternTable)
            foreach (var square in pattern.SymbolDefinitions.Values.SelectMany(squares => squares))
                foreach (var piece in square.GemGroup.Pieces)
                    yield return (name, square.Z, piece);
    }

    /// <summary>
    /// Of several QueueGoal payloads the last one counts. Callers rely on the difference between
    /// null, where no goal is named, and an empty name, which ends the level.
    /// </summary>
    private static string? NextGoal(LuConfigEvent e) => Payloads<LuConfigEventPayloadQueueGoal>(e).LastOrDefault()?.GoalEventName.Value;

    /// <summary>
    /// OfType drops nulls along with the conditions of other types, so callers need no test for
    /// null.
    /// </summary>
    private static IEnumerable<T> Conditions<T>(LuConfigEvent e) => e.Conditions.Select(union => union.UnionValue).OfType<T>();

    private static IEnumerable<T> Payloads<T>(LuConfigEvent e) => e.Payloads.Select(union => union.UnionValue).OfType<T>();

    /// <summary>Whether the condition checks a state instead of an event.</summary>
    private static bool IsMetByItself(ZoValue? condition) => condition switch
    {
        LuConfigEventConditionGetVariable or LuConfigEventConditionTrickCount or LuConfigEventConditionPopulation => true,
        LuConfigEventConditionDelay delay => delay.Delay == 0,
        LuConfigEventConditionGetGem getGem => getGem.Comparator.Value is LuEventConditionGetGem.Comparator.Less or LuEventConditionGetGem.Comparator.LessEqual,
        LuConfigEventConditionEmitCount count => count.Comparator.Value is LuEventConditionEmitCount.Comparator.Less or LuEventConditionEmitCount.Comparator.LessEqual,
        _ => false,
    };
}
