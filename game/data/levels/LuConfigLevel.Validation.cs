/*
 * Checks rules that involve several values of a level: mix names must exist, the reel must offer
 * the board's colours, pieces need prototypes, and some kinds of pieces exclude or require each
 * other. ReportFaults starts a forced validation and logs what is invalid. DoCustomValidation runs
 * the checks one after another and returns the first message, or null if there is none. Its order
 * matters, because the colour check looks up names that the checks before it have confirmed, and
 * the last check reads what the pattern and mix checks have collected in a shared SeenPieces.
 */
using System.Linq;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Data;

/// <summary>
/// Checks everything that a single value can't check by itself. This only runs in a forced check, not when a level is loaded.
/// </summary>
public sealed partial class LuConfigLevel
{
    /// <summary>
    /// The last depth that MixHasColor still searches. A search that starts at 0 covers up to 101
    /// levels, 0 to 100.
    /// </summary>
    private const int DeepestSpawner = 100;

    // The order determines which colour a message names. It differs from the enumeration's order.
    private static readonly LuDefinitionTableGems.Prototype[] _checkedColors =
    [
        LuDefinitionTableGems.Prototype.BlueNormal,
        LuDefinitionTableGems.Prototype.GreenNormal,
        LuDefinitionTableGems.Prototype.PurpleNormal,
        LuDefinitionTableGems.Prototype.RedNormal,
        LuDefinitionTableGems.Prototype.OrangeNormal,
        LuDefinitionTableGems.Prototype.YellowNormal,
    ];

    /// <summary>
    /// Kept per instance, so a newly loaded copy of the same level reports its errors again.
    /// </summary>
    private bool _hasReportedFaults;

    /// <summary>Logs each error of the file once. The level can still be played.</summary>
    public void ReportFaults()
    {
        if (_hasReportedFaults)
            return;
        // Set before validating, so a second call does nothing even if the first one was
        // interrupted by an exception.
        _hasReportedFaults = true;
        // Forced, because the checks across values are skipped otherwise. It must come before the
        // reports, which read its results.
        Validate(ZoValidationMode.Silent, force: true);
        Report(this);
        IterateValues(Report);

        static bool Report(ZoValue value)
        {
            // Asks for the value's own fault only, so a faulty child doesn't also cause messages
            // for all its containers. A union that holds a value is skipped, while an empty one is
            // logged if it is invalid.
            if (!value.IsValidSelf() && value is not IZoUnion { UnionValue: not null })
                ZoDebug.LogError($"{value.KeyPath}: {value.GetValidationMessage(includeChildren: false)}");
            return true;
        }
    }

    /// <summary>
    /// Each check runs only if all earlier ones returned null, so a level with several errors
    /// yields one message at a time.
    /// </summary>
    public override string? DoCustomValidation()
    {
        var seen = new SeenPieces();
        return CheckReelMixNames()
            ?? CheckBoardMixNames()
            ?? CheckBoardColors()
            ?? CheckPatterns(seen)
            ?? CheckMixes(seen)
            ?? CheckCombinations(seen)
            ?? base.DoCustomValidation();
    }

    /// <summary>
    /// Whether the mix can produce the colour, directly or through spawners. Each mix is checked once, at its smallest depth.
    /// </summary>
    public bool MixHasColor(LuConfigGemMix mix, LuDefinitionTableGems.Prototype color, int maxDepth)
    {
        // Contains the starting mix from the outset. If A spawns B and B spawns A, the second
        // round finds nothing new and the search ends.
        var visited = new HashSet<LuConfigGemMix> { mix };
        List<LuConfigGemMix> level = [mix];
        // Despite its name, maxDepth is where counting starts, not where it stops: 0 allows the
        // full search, 99 allows two levels, and a value above 100 returns false without looking
        // at the mix.
        for (int depth = maxDepth; depth <= DeepestSpawner && level.Count > 0; depth++)
        {
            List<LuConfigGemMix> next = [];
            foreach (var element in level.SelectMany(static reached => reached.MixElements))
            {
                foreach (var piece in element.GemGroup.Pieces)
                {
                    if (piece.Prototype.Value == color)
                        return true;
                    if (piece.Prototype.Value != LuDefinitionTableGems.Prototype.Spawner)
                        continue;
                    foreach (var name in piece.MixNames)
                    {
                        // Names that are empty or not in the table are passed over. The call to
                        // Add comes last, so it marks only mixes that were found, and its result
                        // keeps a mix from being queued twice.
                        if (name.Value is { } text && GemMixTable.GetValue(text, null) is { } spawned && visited.Add(spawned))
                            next.Add(spawned);
                    }
                }
            }
            level = next;
        }
        return false;
    }

    private string? CheckReelMixNames()
    {
        foreach (var entry in ReelMixNames)
        {
            if (entry.Value is not { } name)
                continue;
            // Tested before the lookup, so this name is refused even if the level defines such a
            // mix.
            if (name == "KeyMix")
                return "Reel should not use KeyMix";
            if (!GemMixTable.ContainsKey(name))
                return "Undefined Reel Mix named: '" + name + "'";
        }
        return null;
    }

    private string? CheckBoardMixNames()
    {
        foreach (var entry in BoardMixNames)
        {
            if (entry.Value is { } name && !GemMixTable.ContainsKey(name))
                return "Undefined Board Mix named: '" + name + "'";
        }
        return null;
    }

    /// <summary>
    /// Works in one direction only: a colour that the reel has and the board lacks is fine. If blue
    /// is in a board mix but in no reel mix, blue is reported.
    /// </summary>
    private string? CheckBoardColors()
    {
        foreach (var color in _checkedColors)
        {
            if (!HasColor(ReelMixNames, color) && HasColor(BoardMixNames, color))
                return "Board mix has color " + color + " but reel mix does not.";
        }
        return null;
    }

    /// <summary>
    /// Indexes the mix table directly, so every name must exist in it. The two name checks ensure
    /// this by running earlier.
    /// </summary>
    private bool HasColor(ZoList<LuPieceMixName> names, LuDefinitionTableGems.Prototype color)
    {
        foreach (var entry in names)
        {
            if (entry.Value is { } name && MixHasColor(GemMixTable[name], color, 0))
                return true;
        }
        return false;
    }

    private string? CheckPatterns(SeenPieces seen)
    {
        if (PatternTable.IsNullOrUndefined)
            return "Undefined pattern table.";
        foreach (string key in PatternTable.Keys)
        {
            var symbols = PatternTable[key].SymbolDefinitions;
            if (symbols.IsNullOrUndefined)
                return "Undefined symbol definitions in pattern " + key;
            foreach (string symbol in symbols.Keys)
            {
                int i = 0;
                foreach (var square in symbols[symbol])
                {
                    // The text is built once per square, before the checks, so that i advances
                    // exactly once and both messages can use it. The count starts at zero: the
                    // second square has Z number 1.
                    string place = $"gem group in square with Z number {i++} in symbol {symbol} of pattern {key}";
                    if (square.GemGroup.IsNullOrUndefined || square.GemGroup.Pieces.IsNullOrUndefined)
                        return "Undefined " + place;
                    if (seen.Add(square.GemGroup) is { } piece)
                        return $"Undefined gem piece prototype in piece {piece} of {place}";
                }
            }
        }
        return null;
    }

    private string? CheckMixes(SeenPieces seen)
    {
        if (GemMixTable.IsNullOrUndefined)
            return "Undefined mix table.";
        foreach (string key in GemMixTable.Keys)
        {
            var elements = GemMixTable[key].MixElements;
            if (elements.IsNullOrUndefined)
                return "Undefined mix elements in mix " + key;
            int i = 0;
            foreach (var element in elements)
            {
                string place = $"gem group in mix element number {i++} of gem mix {key}";
                if (element.GemGroup.IsNullOrUndefined)
                    return "Undefined " + place;
                if (element.GemGroup.Pieces.IsNullOrUndefined)
                    return "Undefined pieces in " + place;
                if (seen.Add(element.GemGroup) is { } piece)
                    return $"Undefined gem piece prototype in piece {piece} of {place}";
                // Recorded here and not in SeenPieces.Add, so a wild that appears only in a
                // pattern doesn't count. The combined assignment keeps a wild found in an earlier
                // mix.
                seen.HasWildInMix |= element.GemGroup.Pieces.Any(static inMix => inMix.Prototype.Value == LuDefinitionTableGems.Prototype.Wild);
            }
        }
        return null;
    }

    private static string? CheckCombinations(SeenPieces seen)
    {
        // Needs the pieces of both patterns and mixes, because a totem in a pattern also conflicts
        // with a boulder in a mix.
        if (seen.HasTotem && seen.HasDroppingPiece)
        {
            return "It is illegal to have both totems and dropping obstacles/containers (such as barrels, boulders, or treasures) "
                + "in a single level.";
        }
        return seen.HasWildInMix ? null : "It is illegal to have a level with no wilds in any reel piece mix.";
    }

    /// <summary>The kinds of pieces found so far, for the rules about combinations.</summary>
    private sealed class SeenPieces
    {
        public bool HasDroppingPiece { get; private set; }
        public bool HasTotem { get; private set; }
        public bool HasWildInMix { get; set; }

        /// <summary>Adds a group's pieces. Returns the index of a piece without a prototype, or null.</summary>
        public int? Add(LuConfigGemGroup group)
        {
            int index = 0;
            foreach (var piece in group.Pieces)
            {
                // Index 0 is a fault too, so callers must test for null and not for zero. If the
                // third piece has no prototype, the result is 2, and the pieces after it aren't
                // recorded.
                if (piece.Prototype.IsNullOrUndefined)
                    return index;
                switch (piece.Prototype.Value)
                {
                    case LuDefinitionTableGems.Prototype.Boulder:
                    case LuDefinitionTableGems.Prototype.BarrelEmpty:
                    case LuDefinitionTableGems.Prototype.BarrelMystery:
                    case LuDefinitionTableGems.Prototype.Chest:
                        HasDroppingPiece = true;
                        break;
                    case LuDefinitionTableGems.Prototype.Totem:
                        HasTotem = true;
                        break;
                }
                index++;
            }
            return null;
        }
    }
}
