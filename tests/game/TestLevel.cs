/*
 * Turns boards drawn as text into level configurations, and keeps the drawings that serve as test
 * cases. Draw gives each distinct square a letter, writes the rows as strings of those letters,
 * and decodes the resulting JSON into a LuConfigLevel. Layers writes the definition behind a
 * letter, with SettingsOf adding what some pieces need, and Element writes the mix of gems.
 * Symbols and layers come from TestBoard, so a picture names the same pieces in both classes.
 */
using System.Linq;
using Lumbrel.Data;
using Zorlane.Engine.Config;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;

namespace Lumbrel.Tests;

/// <summary>
/// Creates levels drawn in the format of <see cref="TestBoard"/>. Empty squares get gems of four colours. Makers, frogs, chompers
/// and vaults get the settings they need, and big objects extend to the right and down.
/// </summary>
internal static class TestLevel
{
    public const string Containers = ". . . . . . . / . r1 e2 . K4d b2 . / . s4d x w w . . / w . h . . U2 z2 / . . # # . c2R . / l2 . kR . oB . . / . S . iS . cS . / . . h . # . .";
    public const string Spreading = ". . . . . . . / . i1R . . . V1 . / . . . I1 . . . / . . . . . . . / . a1 . . . vG . / . . . . . . . / . . . A . . . / . s . . . i2S .";
    /// <summary>
    /// A big object is drawn only in its upper left square. D3 covers two by two squares and m5
    /// also the one to its right, so those neighbours are left as dots. The totem stands over
    /// grass, which is drawn in all four of its squares.
    /// </summary>
    public const string Makers = ". . . . . . . / . . . M . . . / . C . . . . . / . . . . m5 . . / . D3 . . . . F1 / . . . . . C . / F . . Tg1 g . . / F . h g g . .";
    private const string Bursts = ". * . - . | . / . . . . . . . / . @ . . . $ . / . . t . . . . / . . s . b . . / . * - . . . . / t . . . | @ . / . . l . . . .";

    /// <summary>The obstacles by family, with gems that fall between them.</summary>
    public static readonly TestCaseData[] Games =
    [
        new TestCaseData(Containers).SetArgDisplayNames("Containers, stones and treasures"),
        new TestCaseData(Spreading).SetArgDisplayNames("Ice, lava and vines"),
        new TestCaseData(Makers).SetArgDisplayNames("Makers, frogs, chompers and big objects"),
        new TestCaseData(Bursts).SetArgDisplayNames("Bursts over tiles"),
    ];

    /// <param name="picture">The board in the format of a test board.</param>
    /// <param name="events">Further events in the format of a level file. They can use the pattern "Stone", which is a single
    /// stone.</param>
    public static LuConfigLevel Draw(string picture, string events = "")
    {
        string[][] squares = picture.Split('/').Select(row => row.Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToArray();
        // The position in this list picks the letter. In Bursts, "*" comes first and is A, "-" is
        // B and "|" is C; 26 kinds reach Z.
        var kinds = squares.SelectMany(row => row).Distinct().Where(square => square != ".").ToList();
        // A pattern row has one character per square, so the first row of Bursts becomes " A B C
        // ". The blanks are the "." squares, which get no symbol definition.
        string rows = string.Join(", ", squares.Select(row =>
            $"\"{string.Concat(row.Select(square => square == "." ? ' ' : (char)('A' + kinds.IndexOf(square))))}\""));
        string symbols = string.Join(",\n", kinds.Select((square, index) => $"\"{(char)('A' + index)}\": [ {Layers(square)} ]"));

        var level = new LuConfigLevel();
        // The goal asks for 10000 red gems, far more than the board holds at once. The comma
        // before the further events is written only if there are any, because JSON allows none at
        // the end.
        level.Decode(ZoJsonNode.Parse($$"""
            {
              "LevelName": "Test", "InitialSpins": 15, "ReelMixNames": [ "Gems" ], "BoardMixNames": [ "Gems" ],
              "GemMixTable": { "Gems": { "MixElements": [ {{string.Join(", ", "RGBYW".Select(Element))}} ] } },
              "PatternTable": { "Start": { "ApplyOperation": "Replace", "PatternData": [ {{rows}} ], "SymbolDefinitions": { {{symbols}} } },
                "Stone": { "ApplyOperation": "Replace", "PatternData": [ "s" ], "SymbolDefinitions": { "s": [ { "GemGroup": { "Pieces": [ { "Prototype": "Stone" } ] } } ] } } },
              "EventTable": {
                "Start": { "Conditions": [ { "_type": "LevelStart", "_value": {} } ], "Payloads": [
                  { "_type": "QueuePattern", "_value": { "PatternName": "Start", "Phase": "LevelStart" } },
                  { "_type": "QueueGoal", "_value": { "GoalEventName": "Goal" } } ] },
                "Goal": { "Active": false,
                  "Conditions": [ { "_type": "GetGem", "_value": { "Requirement": 10000, "Filter": {
                    "OptionalGoalDisplayGem": { "Pieces": [ { "Prototype": "RedNormal" } ] },
                    "RootNode": { "LeftOperand": { "_type": "Tag", "_value": "Red" } } } } } ],
                  "Payloads": [ { "_type": "QueueGoal", "_value": { "GoalEventName": "" } } ] }{{(events.Length > 0 ? ", " + events : "")}}
              }
            }
            """), ZoValueSource.AppBundle);
        return level;
    }

    /// <summary>
    /// With four gems of weight 10, the wild has 2 of 42 in total.
    /// </summary>
    private static string Element(char gem) =>
        $$"""{ "Weight": {{(gem == 'W' ? 2 : 10)}}, "GemGroup": { "Pieces": [ { "Prototype": "{{TestBoard.Prototypes[gem]}}" } ] } }""";

    /// <summary>
    /// "K4d" gives a CrateTreasure with 4 extra hits and a Diamond with 0, in that order.
    /// </summary>
    private static string Layers(string square)
    {
        var pieces = new List<(int Z, string Piece, string Size)>();
        for (int i = 0; i < square.Length; i++)
        {
            if (char.IsAsciiDigit(square[i]))
                continue;
            var prototype = TestBoard.Prototypes[square[i]];
            // Extra hits are a single digit right after the symbol, so 9 is the most a picture can
            // ask for.
            int hits = i + 1 < square.Length && char.IsAsciiDigit(square[i + 1]) ? square[i + 1] - '0' : 0;
            string size = prototype is Prototype.Debris or Prototype.Totem ? """, "GroupSize": { "X": 2, "Y": 2 }"""
                : prototype is Prototype.MineCart ? """, "GroupSize": { "X": 2, "Y": 1 }""" : "";
            pieces.Add((TestBoard.LayerOf(prototype), $$"""{ "Prototype": "{{prototype}}", "ExtraHits": {{hits}}{{SettingsOf(prototype)}} }""", size));
        }
        // Pieces of one layer must share a group, top piece first: "iR" is one entry with Ice and
        // RedNormal. The group takes its size from the last piece of the layer.
        return string.Join(", ", pieces.GroupBy(piece => piece.Z).Select(layer =>
            $$"""{ "Z": {{layer.Key}}, "GemGroup": { "Pieces": [ {{string.Join(", ", layer.Select(piece => piece.Piece))}} ]{{layer.Last().Size}} } }"""));
    }

    /// <summary>
    /// The text continues a JSON object after "ExtraHits", hence the leading commas.
    /// </summary>
    private static string SettingsOf(Prototype prototype) => prototype switch
    {
        Prototype.Maker or Prototype.Spawner => """, "MixNames": [ "Gems" ]""",
        Prototype.Chomper or Prototype.FrogMaker => """, "TimeUntilAction": 1, "ResetTime": 2""",
        Prototype.VaultOrdered or Prototype.VaultRandom => """, "PossibleColors": [ "Red", "Green", "Blue" ]""",
        _ => "",
    };
}
