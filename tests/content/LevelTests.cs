using System.Linq;
using Lumbrel.Content.Bundles;
using Lumbrel.Content.Files;
using Lumbrel.Content.Levels;

namespace Lumbrel.Content.Tests;

public sealed class LevelTests
{
    private const string File = "StreamingAssets/Config/Puzzles/S01.zoconfig";
    private const string BoardBegin = "\"Board\": { \"MixElements\": [ { \"GemGroup\": { \"Pieces\": [ { \"Prototype\": \"";

    private const string Lesson = """
        "Lesson": {
          "Conditions": [ { "_type": "GetVariable", "_value": { "VariableName": "SeenLesson" } } ],
          "Payloads": [ { "_type": "SetVariable", "_value": { "VariableName": "SeenLesson" } } ]
        },
        """;

    private Trial _trial = null!;

    [SetUp]
    public void Begin()
    {
        _trial = new Trial();
        _trial.Write("StreamingAssets/Config/LumbrelConfig.zoconfig", """{ "ScoringTable": { "GemScores": [ { "GemType": "RedNormal", "Score": 20 } ], "ComplexityMultipliers": [ 1 ] } }""");
    }

    [TearDown]
    public void End() => _trial.Dispose();

    [Test]
    public void PlaysALevelOnceAndTakesIt()
    {
        _trial.Write(File, Write(reds: 5, "Red"));
        Assert.That(Run(), Is.Empty);
        Assert.That(Run(), Is.Empty);
        Assert.That(_trial.MadeAnew, Is.Zero);
    }

    /// <summary>What the level's own validation can't know, each with the word that stands at its place in the file.</summary>
    [TestCase(5, "Red", "\"Collect\": {", Lesson + "\"Collect\": {", "Lesson", "fire while the board is still being filled", TestName = "A lesson that nothing starts")]
    [TestCase(5, "Red", "GoalEventName\": \"\"", "GoalEventName\": \"Collect\"", "Collect", "never ends", TestName = "A goal that follows itself")]
    [TestCase(5, "Red", "_textKey\": \"Level.S01", "_textKey\": \"", "LevelName", "no language can translate it", TestName = "A name without a key")]
    [TestCase(5, "Red", BoardBegin + "Red", BoardBegin + "Purple", "Board", "holds Purple, which the reels never give", TestName = "A colour that can't be shot")]
    [TestCase(5, "Purple", "", "", "Collect", "can't always be met", TestName = "A goal out of reach")]
    [TestCase(5, "Red", "\"InitialSpins\"", "\"TargetWinRate\": 90, \"InitialSpins\"", "EventTable", "too early", TestName = "A goal that falls too early")]
    public void RefusesWhatSpoilsALevel(int reds, string collected, string replaced, string by, string word, string message)
    {
        string level = Write(reds, collected);
        _trial.Write(File, replaced == "" ? level : level.Replace(replaced, by, StringComparison.Ordinal));
        var faults = Run();
        Assert.That(faults.Select(Trial.TextOf), Has.Some.Contains(message).And.Some.Contains($" {word} "));
        Assert.That(faults.Single(fault => fault.Message.Contains(message, StringComparison.Ordinal)).Line, Is.GreaterThan(1));
    }

    private List<Zorlane.Host.ContentFault> Run()
    {
        using var levels = new LevelStep();
        return _trial.Run([new CopyStep()], [new BundleStep()], [new ListStep()], [levels]);
    }

    private static string Write(int reds, string collected) => $$"""
        {
          "LevelName": { "_englishText": "Trial", "_textKey": "Level.S01" },
          "InitialSpins": 5,
          "PatternTable": {},
          "EventTable": {
            "Start": { "Conditions": [ { "_type": "LevelStart", "_value": {} } ], "Payloads": [ { "_type": "QueueGoal", "_value": { "GoalEventName": "Collect" } } ] },
            "Collect": {
              "Active": false,
              "Conditions": [ { "_type": "GetGem", "_value": { "Requirement": {{reds}}, "Filter": {
                "OptionalGoalDisplayGem": { "Pieces": [ { "Prototype": "RedNormal" } ] }, "RootNode": { "LeftOperand": { "_type": "Tag", "_value": "{{collected}}" } } } } } ],
              "Payloads": [ { "_type": "QueueGoal", "_value": { "GoalEventName": "" } } ]
            }
          },
          "ReelMixNames": [ "Reels" ],
          "BoardMixNames": [ "Board" ],
          "GemMixTable": {
            "Reels": { "MixElements": [ { "GemGroup": { "Pieces": [ { "Prototype": "RedNormal" } ] } }, { "GemGroup": { "Pieces": [ { "Prototype": "BlueNormal" } ] } }, { "GemGroup": { "Pieces": [ { "Prototype": "GreenNormal" } ] } }, { "Weight": 0.1 } ] },
            "Board": { "MixElements": [ { "GemGroup": { "Pieces": [ { "Prototype": "RedNormal" } ] } }, { "GemGroup": { "Pieces": [ { "Prototype": "BlueNormal" } ] } }, { "GemGroup": { "Pieces": [ { "Prototype": "GreenNormal" } ] } } ] }
          }
        }
        """;
}
