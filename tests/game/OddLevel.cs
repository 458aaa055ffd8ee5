using System.Globalization;
using Lumbrel.Data;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Tests;

/// <summary>
/// A level that no author would write: any piece anywhere, patterns at any moment, mixes that run empty. The rules still have to
/// play it, and every step has to end.
/// </summary>
internal sealed class OddLevel(int seed)
{
    private const string Letters = "abcdefghijkl";

    private static readonly string[] _colors = ["Blue", "Green", "Purple", "Red", "Yellow", "Orange"];

    private static readonly string[] _blockers =
    [
        "BarrelBlue", "BarrelRed", "BarrelMystery", "BarrelTreasure", "BarrelEmpty", "Boulder", "Stone", "Steel", "Wall", "CrateEmpty",
        "CrateTreasure", "Chest", "Artifact", "Chalice", "Charm", "Crown", "Diamond", "Key", "Ruby", "GoldenFrog", "Ring",
        "ChomperStealth", "ABurst", "HBurst", "VBurst", "RedSuperwild", "BlueSuperwild", "ColorlessSuperwild", "Wild",
    ];

    private static readonly string[] _covers = ["Ice", "Lava", "Vines", "Lock", "Chain"];

    private readonly ZoRandomGenerator _random = new(seed);

    public static LuConfigLevel Make(int seed)
    {
        var level = new LuConfigLevel("Odd", "Config/Puzzles");
        level.Decode(ZoJsonNode.Parse(new OddLevel(seed).Write()), ZoValueSource.AppBundle);
        return level;
    }

    public string Write()
    {
        string[] reelColors = Choose(_colors, Pick(1, 7));
        string mixes = $$"""
            "Board": { "CanShuffle": {{Flag(0.5)}}, "MixElements": [{{Elements(Choose(reelColors, Pick(1, 7)), odds: 0.3)}}] },
            "Reels": { "CanShuffle": {{Flag(0.5)}}, "MixElements": [{{Elements(reelColors, odds: 0.05)}}, {{Element("Wild", 0.5f)}}] },
            "Rare": { "Active": {{Flag(0.7)}}, "MixElements": [{{Elements(["Red"], odds: 0.8)}}] },
            "Spawned": { "MixElements": [{{Elements(["Blue", "Green"], odds: 0.4)}}] }
            """;
        return $$"""
            {
              "InitialSpins": {{Pick(2, 16)}},
              "GemMixTable": { {{mixes}} },
              "PatternTable": {
                "Shape": {{Pattern(7, 8, _random.Range(0, 3) == 0 ? "Overwrite" : "Replace", filter: "")}},
                "Reels": {{Pattern(7, 1, "Replace", filter: "")}},
                "Later": {{Pattern(Pick(1, 8), Pick(1, 9), Operation(), AnyFilter())}},
                "Falling": {{Pattern(7, 8, Operation(), Filter("JustMade"))}}
              },
              "EventTable": { {{Events()}} },
              "ReelMixNames": ["Reels"],
              "BoardMixNames": [{{(Chance(0.3) ? "\"Rare\", " : "")}}"Board"]
            }
            """;
    }

    private string Events()
    {
        string start = Payload("QueueGoal", "\"GoalEventName\": \"Goal\"");
        if (Chance(0.8))
            start += ", " + QueuePattern("Shape", "LevelStart", "MainBoard");
        if (Chance(0.1))
            start += ", " + QueuePattern("Reels", "LevelStart", "Reels");
        return $$"""
            "Start": { "Conditions": [{{Condition("LevelStart", "")}}], "Payloads": [{{start}}] },
            "Goal": { "Active": false, "Conditions": [{{Collect()}}], "Payloads": [{{Payload("QueueGoal", "\"GoalEventName\": \"Second\"")}}] },
            "Second": { "Active": false, "Conditions": [{{Collect()}}, {{Collect()}}], "Payloads": [{{Payload("QueueGoal", "")}}] },
            "Trouble": { "LimitFiring": {{Flag(0.998)}}, "Conditions": [{{AnyCondition()}}], "Payloads": [{{AnyPayload()}}, {{AnyPayload()}}] },
            "MoreTrouble": { "Conditions": [{{AnyCondition()}}], "Payloads": [{{AnyPayload()}}] }
            """;
    }

    private string Collect() => Condition("GetGem", $"\"Requirement\": {Pick(1, 30)}, \"Filter\": {Filter(Any(["Red", "Blue", "Obstacle", "Ice", "Treasure", "Tile", "Stone"]))}");

    private string AnyCondition() => Pick(0, 5) switch
    {
        0 => Condition("Delay", $"\"Delay\": {Pick(0, 40)}"),
        1 => Condition("EmitCount", $"\"Requirement\": {Pick(1, 60)}, \"MixName\": \"{Any(["Board", "Reels"])}\""),
        2 => Condition("Population", $"\"Requirement\": {Pick(0, 12)}, \"Comparator\": \"{Any(["Less", "Greater"])}\", \"Filter\": {Filter(Any(["Red", "Ice", "Obstacle"]))}"),
        3 => Condition("SpinButtonEnabled", ""),
        _ => Collect(),
    };

    private string AnyPayload() => Pick(0, 9) switch
    {
        0 => Payload("GemMix", $"\"MixName\": \"{Any(["Board", "Reels", "Rare", "Spawned"])}\", \"Activated\": {Flag(0.5)}"),
        1 => Payload("Event", $"\"EventName\": \"{Any(["Trouble", "MoreTrouble"])}\", \"Activated\": {Flag(0.5)}"),
        2 => QueuePattern("Later", "WaitForAction", "MainBoard"),
        3 => QueuePattern("Reels", "WaitForAction", "Reels"),
        4 => QueuePattern("Falling", "BeforePieceDrop", "MainBoard"),
        5 => Payload("OverrideReels", $"\"ReelPattern\": {Pattern(7, 1, "Replace", filter: "")}, \"SpinNow\": {Flag(0.3)}"),
        6 => Payload("OverrideMatchSize", $"\"Mode\": \"Overridden\", \"NewSize\": {Pick(1, 6)}"),
        7 => Payload("OverrideBurst", $"\"Mode\": \"Overridden\", \"NewBurst\": {Piece(Any(_blockers))}"),
        _ => Payload("GrantTricks", "\"DeltaTricks\": 1"),
    };

    private string QueuePattern(string name, string phase, string board)
        => Payload("QueuePattern", $"\"PatternName\": \"{name}\", \"Phase\": \"{phase}\", \"TargetBoard\": \"{board}\", \"OffsetX\": {(Chance(0.2) ? Pick(-3, 4) : 0)}, \"OffsetY\": {(Chance(0.2) ? Pick(-3, 4) : 0)}");

    private string Pattern(int width, int height, string operation, string filter)
    {
        int symbols = Pick(1, Letters.Length + 1);
        var definitions = new List<string>();
        for (int i = 0; i < symbols; i++)
            definitions.Add($"\"{Letters[i]}\": [{(height == 1 ? Square(0, Chance(0.2) ? "MissingReel" : Gem()) : Stack())}]");

        double density = _random.Range(0f, 1f);
        var rows = new List<string>();
        for (int y = 0; y < height; y++)
        {
            char[] row = new char[width];
            for (int x = 0; x < width; x++)
                row[x] = Chance(density) ? Letters[Pick(0, symbols)] : ' ';
            rows.Add($"\"{new string(row)}\"");
        }
        return $$"""{ "ApplyOperation": "{{operation}}", "SymbolDefinitions": { {{string.Join(", ", definitions)}} }, "PatternData": [{{string.Join(", ", rows)}}]{{(filter.Length > 0 ? $", \"Filter\": {{ \"_type\": \"Filter\", \"_value\": {filter} }}" : "")}} }""";
    }

    /// <summary>The pieces of one square, from the bottom up.</summary>
    private string Stack()
    {
        var layers = new List<string>();
        if (Chance(0.15))
            layers.Add(Square(-6, "Tile"));
        if (Chance(0.1))
            layers.Add(Square(-5, "Totem", size: (Pick(1, 4), Pick(1, 4))));
        if (Chance(0.2))
            layers.Add(Square(-4, "Grass"));
        if (Chance(0.1))
            layers.Add(Square(-2, Any(["Chomper", "ChomperStealth"])));
        if (Chance(0.1))
            layers.Add(Square(-1, "FrogMaker"));
        layers.Add(Pick(0, 10) switch
        {
            0 or 1 => Square(0, "MissingSquare"),
            2 => Square(0, Any(["Maker", "IceMaker", "LavaMaker", "VineMaker"])),
            3 => Square(0, Any(["Debris", "MineCart"]), size: (Pick(1, 4), Pick(1, 4))),
            4 or 5 => Group(0, [Piece(Any(_covers)), Piece(Gem())], (1, 1)),
            6 => Square(0, Any(["VaultOrdered", "VaultRandom", "VaultSemiRandom"])),
            7 => Square(0, Gem()),
            _ => Square(0, Any(_blockers)),
        });
        return string.Join(", ", layers);
    }

    private string Square(int z, string prototype, (int Width, int Height)? size = null) => Group(z, [Piece(prototype)], size ?? (1, 1));

    private static string Group(int z, string[] pieces, (int Width, int Height) size)
        => $$"""{ "Z": {{z}}, "GemGroup": { "Pieces": [{{string.Join(", ", pieces)}}], "GroupSize": { "X": {{size.Width}}, "Y": {{size.Height}} } } }""";

    private string Piece(string prototype) => string.Create(CultureInfo.InvariantCulture, $$"""
        { "Prototype": "{{prototype}}", "ExtraHits": {{(Chance(0.5) ? 0 : Pick(0, 4))}}, "SpreadSpeed": {{_random.Range(0f, 3f)}}, "IntensificationSpeed": {{_random.Range(0f, 2f)}},
          "TimeUntilAction": {{Pick(-1, 4)}}, "ResetTime": {{Pick(0, 4)}}, "MixNames": ["Spawned"], "GemMixDelays": [{{string.Join(", ", Choose(["0", "1", "-1", "2"], Pick(0, 3)))}}], "PossibleColors": ["Red", "Blue", "Green", "Purple"] }
        """);

    private string Elements(string[] colors, double odds)
    {
        var elements = new List<string>();
        foreach (string color in colors)
            elements.Add(Element(color + "Normal", _random.Range(0f, 2f)));
        while (Chance(odds))
            elements.Add(Element(Chance(0.2) ? "Spawner" : Any(_blockers), _random.Range(0f, 0.5f)));
        return string.Join(", ", elements);
    }

    private string Element(string prototype, float weight) => string.Create(
        CultureInfo.InvariantCulture, $$"""{ "Weight": {{weight}}, "GemGroup": { "Pieces": [{{Piece(prototype)}}] } }""");

    private string Gem() => Any(_colors) + "Normal";

    private string Operation() => Any(["Overwrite", "Replace", "AddPieces", "Delete", "DeletePieces"]);

    private string AnyFilter() => Chance(0.5) ? "" : Filter(Any(["Red", "Obstacle", "BasicGem", "Ice"]));

    private static string Filter(string tag) => $$"""
        { "OptionalGoalDisplayGem": { "Pieces": [{ "Prototype": "RedNormal" }] }, "RootNode": { "Operator": "Require", "LeftOperand": { "_type": "Tag", "_value": "{{tag}}" } } }
        """;

    private static string Condition(string type, string values) => $$"""{ "_type": "{{type}}", "_value": { {{values}} } }""";

    private static string Payload(string type, string values) => Condition(type, values);

    private string[] Choose(string[] from, int count)
    {
        string[] chosen = new string[Math.Min(count, from.Length)];
        int start = Pick(0, from.Length);
        for (int i = 0; i < chosen.Length; i++)
            chosen[i] = from[(start + i) % from.Length];
        return chosen;
    }

    private string Any(string[] from) => from[Pick(0, from.Length)];

    private int Pick(int min, int max) => _random.Range(min, max);

    private bool Chance(double probability) => _random.Range(0f, 1f) < probability;

    private string Flag(double probability) => Chance(probability) ? "true" : "false";
}
