/*
 * Checks the rules for what level files may contain, and that filters and patterns built from them
 * behave as written. Most tests decode a snippet of JSON with Read, call DoCustomValidation on the
 * value in question and compare its message, where null means that no fault was found. The last
 * two tests turn the configuration into a LuGemFilter and a LuPattern and examine those instead.
 */
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Config;

namespace Lumbrel.Tests.Data;

/// <summary>Tests pieces, groups, mixes, patterns and filters as written in level files.</summary>
public sealed class GemConfigTests
{
    /// <summary>
    /// Properties without their outer braces, to be put into a table beside the mix under test.
    /// Loop leads only back to itself, Either leads to Gems or itself, Mixed has an element without
    /// a spawner beside one that repeats it, and Safe ends at Gems.
    /// </summary>
    private const string Mixes = """
        "Gems": { "MixElements": [ { "GemGroup": { "Pieces": [ { "Prototype": "RedNormal" } ] } } ] },
        "Loop": { "MixElements": [ { "GemGroup": { "Pieces": [ { "Prototype": "Spawner", "MixNames": [ "Loop" ] } ] } } ] },
        "Either": { "MixElements": [ { "GemGroup": { "Pieces": [ { "Prototype": "Spawner", "MixNames": [ "Gems", "Either" ] } ] } } ] },
        "Mixed": { "MixElements": [ { }, { "GemGroup": { "Pieces": [ { "Prototype": "Spawner", "MixNames": [ "Mixed" ] } ] } } ] },
        "Safe": { "MixElements": [ { "GemGroup": { "Pieces": [ { "Prototype": "Spawner", "MixNames": [ "Gems" ] } ] } } ] }
        """;

    /// <summary>
    /// A missing ExtraHits counts as 0, which is too few for a mine cart. The ordered vault has 2 +
    /// 1 = 3 hits but two colours. Among the spawners, Mixed is allowed because a draw from it can
    /// end the chain. Either is refused although Gems is in its list, since its other mix, itself,
    /// doesn't count as a way out.
    /// </summary>
    [TestCase("""{ "Prototype": "Stone", "ExtraHits": 4 }""", null)]
    [TestCase("""{ "Prototype": "Stone", "ExtraHits": 5 }""", "Stone has been set to have 5 extra hits. Must be between 0 and 4 inclusive.")]
    [TestCase("""{ "Prototype": "Boulder", "ExtraHits": 3 }""", "Barrel has been set to have 3 extra hits. Must be between 0 and 2 inclusive.")]
    [TestCase("""{ "Prototype": "MineCart" }""", "Mine cart has been set to have 0 extra hits. Must be between 3 and 7 inclusive.")]
    [TestCase("""{ "Prototype": "Key", "ExtraHits": 1 }""", "Single-hit mechanic Key has been set to use 1 extra hits.")]
    [TestCase("""{ "Prototype": "Key", "ExtraHits": null }""", null)]
    [TestCase("""{ "Prototype": "VaultOrdered", "ExtraHits": 2, "PossibleColors": [ "Red", "Blue" ] }""",
        "Ordered vaults must have the same number of hits (== extraHits + 1) as possible colors.")]
    [TestCase("""{ "Prototype": "VaultRandom", "PossibleColors": [ "Red", "Red" ] }""", "Random vaults must have at least 2 distinct colors.")]
    [TestCase("""{ "Prototype": "VaultRandom", "PossibleColors": [ "Red", "Wild" ] }""", "Possible colors includes non-color tag: Wild")]
    [TestCase("""{ "Prototype": "Maker", "MixNames": [ "Gems", "Blues" ] }""", "Maker gem mix 1 refers to non-existent gem mix: Blues")]
    [TestCase("""{ "Prototype": "Maker", "MixNames": [ "Gems", "Safe" ], "GemMixDelays": [ 1 ] }""",
        "Maker Gem mix delays needs to have 0 elements, or the same number of elements as mix names.")]
    [TestCase("""{ "Prototype": "Spawner", "MixNames": [ "Gems" ] }""", null)]
    [TestCase("""{ "Prototype": "Spawner", "MixNames": [ "Safe" ] }""", null)]
    [TestCase("""{ "Prototype": "Spawner", "MixNames": [ "Mixed" ] }""", null)]
    [TestCase("""{ "Prototype": "Spawner", "MixNames": [ "Loop" ] }""", "Spawner contains an illegal recursive spawner gem mix reference.")]
    [TestCase("""{ "Prototype": "Spawner", "MixNames": [ "Either" ] }""", "Spawner contains an illegal recursive spawner gem mix reference.",
        TestName = "A spawner that could only make spawners without one of the mixes")]
    [TestCase("""{ "Prototype": "Spawner", "MixNames": [ "Gems" ], "ExtraHits": 1 }""", "Single-hit mechanic Spawner has been set to use 1 extra hits.")]
    public void PiecesAreChecked(string piece, string? fault)
    {
        var level = new LuConfigLevel();
        // The piece is decoded within the level's table, where the mixes it names can be looked
        // up. Just this piece is then validated, so that the deliberate loops in the other mixes
        // don't add faults of their own.
        Read(level.GemMixTable, $$"""{ {{Mixes}}, "Tested": { "MixElements": [ { "GemGroup": { "Pieces": [ {{piece}} ] } } ] } }""");
        Assert.That(level.GemMixTable["Tested"].MixElements[0].GemGroup.Pieces[0].DoCustomValidation(), Is.EqualTo(fault));
    }

    /// <summary>
    /// A group of 2 by 2 has an area of 4. Four extra hits make 5 in all, one too many, while three
    /// make 4 and just fit.
    /// </summary>
    [TestCase("""{ "Pieces": [ { "Prototype": "Debris", "ExtraHits": 4 } ], "GroupSize": { "X": 2, "Y": 2 } }""",
        "Debris has more than one hit for each unit of area it has.")]
    [TestCase("""{ "Pieces": [ { "Prototype": "Debris", "ExtraHits": 3 } ], "GroupSize": { "X": 2, "Y": 2 } }""", null)]
    [TestCase("""{ "Pieces": [ { "Prototype": "RedNormal" } ], "GroupSize": { "X": 1, "Y": 2 } }""",
        "All pieces of a gem group with nonzero size must have the big gem tag.")]
    public void GroupsAreChecked(string json, string? fault) =>
        Assert.That(Read(new LuConfigGemGroup(ZoValidityChecks.Default), json).DoCustomValidation(), Is.EqualTo(fault));

    /// <summary>
    /// The totem covers 2 by 2 squares from its symbol to the right and down. At 1,0 in a pattern
    /// two wide it would need column 2, and from 0,0 it covers the second T at 1,1. In the last
    /// case the two fill columns 0 to 1 and 2 to 3 and only touch.
    /// </summary>
    [TestCase("S", """ "AB", "ABC" """, "Pattern string at index 1 is wrong length: Expected 2, found 3")]
    [TestCase("S", """ "S ", "?S" """, "Unknown symbol in pattern: ?")]
    [TestCase("SS", """ "  " """, "Symbol key SS is not a single character and needs to be at.")]
    [TestCase(" ", """ "  " """, "Spaces are not allowed as symbols.")]
    [TestCase("T", """ " T", "  " """, "Big gem at 1,0 cannot extend off the right of the pattern's area.")]
    [TestCase("T", """ "T  ", " T ", "   " """, "Big gem at 0,0 cannot intersect other gems.")]
    [TestCase("T", """ "T T ", "    " """, null)]
    public void PatternsAreChecked(string symbol, string rows, string? fault)
    {
        const string Totem = """[ { "Z": -5, "GemGroup": { "Pieces": [ { "Prototype": "Totem" } ], "GroupSize": { "X": 2, "Y": 2 } } } ]""";
        // A and B are defined in each case, so the rows that use them can fail for their length
        // but not for an unknown symbol.
        string json = $$"""{ "SymbolDefinitions": { "A": {{Totem}}, "B": {{Totem}}, "{{symbol}}": {{Totem}} }, "PatternData": [ {{rows}} ] }""";
        Assert.That(Read(new LuConfigPattern(), json).DoCustomValidation(), Is.EqualTo(fault));
    }

    /// <summary>
    /// Grass and tiles are bound to one layer each, and the message names the layer expected. The
    /// chomper shows that a piece without such a rule passes at 0.
    /// </summary>
    [TestCase("Grass", -4, null)]
    [TestCase("Grass", 0, "Grass must have a Z value of -4")]
    [TestCase("Tile", -5, "Tiles must have a Z value of -6")]
    [TestCase("ChomperStealth", 0, null)]
    public void ObstaclesHaveTheirLayers(string prototype, int z, string? fault) => Assert.That(
        Read(new LuConfigSquareWithZ(), $$"""{ "Z": {{z}}, "GemGroup": { "Pieces": [ { "Prototype": "{{prototype}}" } ] } }""").DoCustomValidation(),
        Is.EqualTo(fault));

    [Test]
    public void AFilterMeansWhatItsTreeSays()
    {
        // Reads as Stone and not Covered. Not takes its operand from the left and leaves the right
        // one out, which validation accepts below.
        var config = Read(new LuConfigFilter(ZoValidityChecks.Default), """
            { "RootNode": { "Operator": "And",
                "LeftOperand": { "_type": "Tag", "_value": "Stone" },
                "RightOperand": { "_type": "Filter Node", "_value": { "Operator": "Not", "LeftOperand": { "_type": "Tag", "_value": "Covered" } } } } }
            """);
        var filter = LuGemFilter.MakeFromConfig(config);
        var stone = TestBoard.MakePiece('s');
        Assert.That(filter.Matches(stone));
        // The filter isn't built again, so this also shows that it looks at the tags a piece has
        // when Matches is called. Stone still holds, but Not now gives false, and And with it.
        stone.AddTag(LuGemPiece.Tag.Covered);
        Assert.That(filter.Matches(stone), Is.False);
        Assert.That(config.RootNode.HasJustMadeTag(), Is.False);
        Assert.That(config.RootNode.DoCustomValidation(), Is.Null);
    }

    [Test]
    public void APatternIsDrawnOntoItsOwnBoard()
    {
        // Rows are read from the top and characters from the left, so the symbols stand at (1,0)
        // and (0,1), and a space leaves its square empty. The first group has no Z and lands at 0.
        var pattern = LuPattern.MakeFromConfig("Quarry", Read(new LuConfigPattern(), """
            { "ApplyOperation": "Replace", "PatternData": [ " S", "S " ],
              "SymbolDefinitions": { "S": [ { "GemGroup": { "Pieces": [ { "Prototype": "Stone", "ExtraHits": 1 }, { "Prototype": "Diamond" } ] } },
                                            { "Z": -4, "GemGroup": { "Pieces": [ { "Prototype": "Grass" } ] } } ] } }
            """));
        Assert.That(pattern.ApplyOperation, Is.EqualTo(LuPattern.Operation.Replace));
        Assert.That(pattern.Gems.GetGemAt(0, 0, 0), Is.Null);
        // The layers come in ascending order, although the symbol lists the grass last.
        Assert.That(pattern.Gems.GetOccupiedZs(1, 0), Is.EqualTo(new[] { -4, 0 }));
        // The pieces of a group keep the order in which they are written.
        Assert.That(pattern.Gems.GetGemAt(0, 1, 0)!.Pieces.ConvertAll(piece => piece.DebugIdentifier), Is.EqualTo(new[] { "Stone", "Diamond" }));
    }

    /// <summary>
    /// Decodes into the given object and returns that same object, so a test can create, fill and
    /// check it in one expression. Nothing is validated here, which lets faulty values reach the
    /// check under test.
    /// </summary>
    private static T Read<T>(T value, string json) where T : ZoValue
    {
        value.Decode(ZoJsonNode.Parse(json), ZoValueSource.AppBundle);
        return value;
    }
}
