using System.Linq;
using System.Reflection;
using System.Reflection.Emit;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using Lumbrel.Content.Files;
using Lumbrel.Content.Levels;
using Lumbrel.Content.Play;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

public sealed class LevelTests : TrialTest
{
    private const string File = "StreamingAssets/Config/Puzzles/S01.zoconfig";
    private const string Configuration = """{ "ScoringTable": { "GemScores": [ { "GemType": "RedNormal", "Score": 20 } ], "ComplexityMultipliers": [ 1 ] } }""";
    private const string BoardBegin = "\"Board\": { \"MixElements\": [ { \"GemGroup\": { \"Pieces\": [ { \"Prototype\": \"";

    private const string Lesson = """
        "Lesson": {
          "Conditions": [ { "_type": "GetVariable", "_value": { "VariableName": "SeenLesson" } } ],
          "Payloads": [ { "_type": "SetVariable", "_value": { "VariableName": "SeenLesson" } } ]
        },
        """;

    private Workshop _workshop = null!;
    private List<ContentFault> _warnings = [];

    [SetUp]
    public void Begin() => _trial.Write(LevelStep.MainFile, Configuration);

    [Test]
    public void PlaysALevelAgainAfterAChangeOfItsRules()
    {
        _trial.Write(File, Write(reds: 5, "Red"));
        Assert.That(Run(), Is.Empty);
        Assert.That(_warnings, Is.Empty);
        Assert.That(Play(), Is.Not.Zero);
        _trial.Write(LevelStep.MainFile, Configuration.Replace("{ \"GemType", "/* a comment */ { \"GemType", StringComparison.Ordinal));
        Assert.That(Play(), Is.Zero);
        _trial.Write(LevelStep.MainFile, Configuration.Replace("\"Sco", "\"HammersFullyMatchMultiHit\": true, \"Sco", StringComparison.Ordinal));
        Assert.That(Play(), Is.Not.Zero);
    }

    /// <summary>The code of the game decides each result, its comments don't. They change only the debugging information.</summary>
    [Test]
    public void TellsCodeFromComments()
    {
        byte[] code = Compile(result: 1);
        Assert.That(GameCode.HashOf(Compile(result: 1)), Is.EqualTo(GameCode.HashOf(code)));
        Assert.That(GameCode.HashOf(Compile(result: 2)), Is.Not.EqualTo(GameCode.HashOf(code)));

        // Each call stands for another comment: the identity, the time stamp and the debugging information are always new.
        static byte[] Compile(int result)
        {
            var assembly = new PersistedAssemblyBuilder(new AssemblyName("Rules"), typeof(object).Assembly);
            var type = assembly.DefineDynamicModule("Rules").DefineType("Rule", TypeAttributes.Public);
            var method = type.DefineMethod("Find", MethodAttributes.Public | MethodAttributes.Static, typeof(int), []).GetILGenerator();
            method.Emit(OpCodes.Ldc_I4, result);
            method.Emit(OpCodes.Ret);
            type.CreateType();
            var metadata = assembly.GenerateMetadata(out var body, out _);
            var debugging = new DebugDirectoryBuilder();
            debugging.AddCodeViewEntry("Rules.pdb", new BlobContentId(Guid.NewGuid(), (uint)Random.Shared.Next()), portablePdbVersion: 0x0100);
            var image = new BlobBuilder();
            new ManagedPEBuilder(PEHeaderBuilder.CreateLibraryHeader(), new MetadataRootBuilder(metadata), body, debugDirectoryBuilder: debugging,
                deterministicIdProvider: static _ => new BlobContentId(Guid.NewGuid(), (uint)Random.Shared.Next())).Serialize(image);
            return image.ToArray();
        }
    }

    /// <summary>Errors that the level's own validation can't find, each with the word at its place in the file.</summary>
    [TestCase("\"Collect\": {", Lesson + "\"Collect\": {", "Lesson", "fire while the board is still being filled", TestName = "A lesson that nothing starts")]
    [TestCase("GoalEventName\": \"\"", "GoalEventName\": \"Collect\"", "Collect", "never ends", TestName = "A goal that follows itself")]
    [TestCase("_textKey\": \"Level.S01", "_textKey\": \"", "LevelName", "no language can translate it", TestName = "A name without a key")]
    [TestCase(BoardBegin + "Red", BoardBegin + "Purple", "Board", "holds Purple, which the reels never give", TestName = "A colour that can't be shot")]
    [TestCase("\"_value\": \"Red\"", "\"_value\": \"BasicGem\"", "Collect", "shows RedNormal, but counts BlueNormal, too", TestName = "A picture of one colour where all count")]
    public void RefusesWhatSpoilsALevel(string replaced, string by, string word, string message)
    {
        _trial.Write(File, Write(reds: 5, "Red").Replace(replaced, by, StringComparison.Ordinal));
        AssertOne(Run(), word, message);
    }

    [Test]
    public void RefusesTheNameOfAnotherLevel()
    {
        _trial.Write(File, Write(reds: 5, "Red"));
        _trial.Write(File.Replace("S01", "S02", StringComparison.Ordinal), Write(reds: 5, "Red"));
        AssertOne(Run(), "LevelName", "has the _textKey of S01");
    }

    [TestCase("\"S01\", \"S10\"", "SimpleLevelKeys", "names \"S10\"", TestName = "A key that means no level")]
    [TestCase("", "S01", "is in none of the lists", TestName = "A level in no list")]
    public void RefusesListsThatDontMatchTheTable(string keys, string word, string message)
    {
        _trial.Write(File, Write(reds: 5, "Red"));
        _trial.Write(LevelStep.MainFile, $$"""
            {
              "LevelTable": { "S01": "config-puzzles-s01" },
              "SimpleLevelKeys": [ {{keys}} ]
            }
            """);
        AssertOne(Run(), word, message);
    }

    /// <summary>The package accepts such a level, because its author wants to look at it.</summary>
    [Test]
    public void OnlyWarnsOfALevelThatNeverEnds()
    {
        _trial.Write(File, Write(reds: 5, "Purple"));
        Assert.That(Run(), Is.Empty);
        AssertOne(_warnings, "Collect", "can't always be met");
        Assert.That(System.IO.File.Exists(Path.Combine(_trial.Package, "Config/Puzzles/S01.zoconfig")));
    }

    [TestCase("won", "plain play wins 60 % of its games, expected 65 to 87 in a moderate level")]
    [TestCase("others", "plain play wins 88 % of 300 other games")]
    [TestCase("newcomer", "a newcomer wins 9 % of the games")]
    [TestCase("aim", "shots without a thought win 40 % of the games")]
    [TestCase("time", "half of the games are over after 2:59, expected 3:00 to 4:36")]
    [TestCase("hunt", "the last two pieces (Lock) take 8.1 shots")]
    [TestCase("idea", "done after 65 % of a game")]
    [TestCase("trap", "stands 20 shots in column 1, row 3")]
    public void JudgesWhatWasPlayed(string change, string message)
    {
        var good = new LevelTrial
        {
            Title = "Trial",
            Aim = 75,
            Plain = new(75, 0),
            Slow = new(60, 0),
            Newcomer = new(20, 0),
            OthersWon = 75,
            WonWithoutAiming = 39,
            Seconds = 200,
            Actions = 83,
            ShortGames = 40,
            WithoutSpins = 10,
            WithSpinsLeft = 50,
            WithBoughtSpins = 10,
            Opening = 8,
            ScoreOfSpin = 1000,
            Score = 9000,
            IdeaLasts = 70,
            Hunts = [new("Locks", "Lock", 8)],
            Traps = [],
            Unfinished = null,
        };
        Assert.That(LevelJudge.Find(good), Is.Empty);
        var changed = change switch
        {
            "won" => good with { Plain = new(60, 0) },
            "others" => good with { OthersWon = 88 },
            "newcomer" => good with { Newcomer = new(9, 0) },
            "aim" => good with { WonWithoutAiming = 40 },
            "time" => good with { Seconds = 179 },
            "hunt" => good with { Hunts = [new("Locks", "Lock", 8.1)] },
            "idea" => good with { IdeaLasts = 65 },
            _ => good with { Traps = [new(1, 3, 20)] },
        };
        Assert.That(LevelJudge.Find(changed).Single().Message, Does.Contain(message));
    }

    /// <summary>The first column has a chest above holes, and the steel below them is hardly ever broken.</summary>
    [Test]
    public void FindsWhereChestsAreTrapped()
    {
        _trial.Write(File, Write(reds: 300, "Red")
            .Replace("\"PatternTable\": {}", """
                "PatternTable": { "Board": {
                  "ApplyOperation": "Replace",
                  "PatternData": [ "H  H", "    ", "    ", "#", "#", "#", "#", "x" ],
                  "SymbolDefinitions": {
                    "H": [ { "GemGroup": { "Pieces": [ { "Prototype": "Chest" } ] } } ],
                    "#": [ { "GemGroup": { "Pieces": [ { "Prototype": "MissingSquare" } ] } } ],
                    "x": [ { "GemGroup": { "Pieces": [ { "Prototype": "Steel", "ExtraHits": 20 } ] } } ]
                  }
                } }
                """, StringComparison.Ordinal)
            .Replace("\"Payloads\": [ { \"_type\": \"QueueGoal\", \"_value\": { \"GoalEventName\": \"Collect\"", "\"Payloads\": [ { \"_type\": \"QueuePattern\", \"_value\": { \"PatternName\": \"Board\" } }, { \"_type\": \"QueueGoal\", \"_value\": { \"GoalEventName\": \"Collect\"", StringComparison.Ordinal));
        Play();
        Assert.That(PlayStep.Find(_workshop).Single().Trial.Traps.Select(trap => (trap.Column, trap.Row)), Is.EqualTo(new[] { (1, 3) }));
    }

    /// <summary>
    /// Authors also need a report on unfinished levels. A level that can't be read must not prevent the report on the others.
    /// </summary>
    [Test]
    public void ReportsUnfinishedLevels()
    {
        _trial.Write(File, Write(reds: 5, "Purple"));
        _trial.Write(File.Replace("S01", "S02", StringComparison.Ordinal), Write(reds: 5, "Pink"));
        var report = new StringWriter();
        Assert.That(LevelReport.Print(_trial.Open(), ["trial"], report), Is.False);
        Assert.That(report.ToString(), Does.Contain("S01 Trial").And.Contain("can't always be met").And.Contain("unknown Tag \"Pink\""));
    }

    private static void AssertOne(List<ContentFault> faults, string word, string message)
    {
        Assert.That(faults.Select(Trial.TextOf), Has.Some.Contains(message).And.Some.Contains($" {word} "));
        Assert.That(faults.Single(fault => fault.Message.Contains(message, StringComparison.Ordinal)).Line, Is.GreaterThan(1));
    }

    /// <summary>Makes the package like the build.</summary>
    private List<ContentFault> Run()
    {
        _workshop = _trial.Open();
        using var reader = new LevelReader(_workshop.Authored);
        var faults = _workshop.Run([new CopyStep()], [new LevelStep(reader)], [new EndStep(reader)]);
        _warnings = faults.Count == 0 ? EndStep.Find(_workshop) : [];
        return faults;
    }

    /// <summary>Plays the levels to judge them. Returns the number of levels without a valid result from before.</summary>
    private int Play()
    {
        _workshop = _trial.Open();
        using var reader = new LevelReader(_workshop.Authored);
        Assert.That(_workshop.Prepare(new PlayStep(reader)), Is.Empty);
        return _workshop.MadeAnew;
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
