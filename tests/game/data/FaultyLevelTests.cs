/*
 * Plays levels with a fault written into them, to show that the game reports the fault and carries
 * on. Read swaps one piece of text in the Plain level and decodes the result under the name
 * Faulty, which is why the messages begin with that name. The level then goes to a PlayedGame for
 * ten random actions. One group of cases checks the reported message, the other uses numbers at
 * the limit of an int.
 */
using System.Linq;
using Lumbrel.Data;
using Zorlane.Engine.Config;
using Zorlane.Host;

namespace Lumbrel.Tests.Data;

/// <summary>Plays levels that were never checked.</summary>
public sealed class FaultyLevelTests
{
    /// <summary>
    /// Each case names a text in Plain.zoconfig, what replaces it, and how the one error must end.
    /// An index such as [5] depends on the order of elements in that file, so changes to the level
    /// can require changes here.
    /// </summary>
    [TestCase("\"BoardMixNames\": [", "\"BoardMixNames\": [ \"Nothing\",", "Faulty: Undefined Board Mix named: 'Nothing'", TestName = "A missing mix")]
    [TestCase("\"Board\": {", "\"None\": { \"MixElements\": [] }, \"Board\": {", "Faulty.GemMixTable.None.MixElements: Cannot be empty", TestName = "An empty mix")]
    [TestCase("\"Weight\": 0.5", "\"Weight\": -3", "Faulty.GemMixTable.Reels.MixElements.[5].Weight: -3 < 0", TestName = "A weight below nothing")]
    [TestCase("[{ \"Prototype\": \"Wild\" }]", "[]", "Faulty.GemMixTable.Reels.MixElements.[5].GemGroup.Pieces: Cannot be empty", TestName = "A gem of no pieces")]
    [TestCase("\"InitialSpins\": 15", "\"InitialSpins\": -15", "Faulty.InitialSpins: -15 < 2", TestName = "Spins below nothing")]
    [TestCase("\"Payloads\": [", "\"Payloads\": [{ \"_type\": \"QueuePattern\", \"_value\": { \"PatternName\": \"Nothing\" } },",
        "Faulty.EventTable.Start.Payloads.[0]: Event payload queue pattern refers to non-existent pattern: Nothing", TestName = "A missing pattern")]
    [TestCase("\"Payloads\": [", "\"Payloads\": [{ \"_type\": \"GemMix\", \"_value\": {} },", "Faulty.EventTable.Start.Payloads.[0].MixName: Required value has not been set", TestName = "No name of a mix")]
    [TestCase("\"Payloads\": [", "\"Payloads\": [{ \"_type\": \"Event\", \"_value\": { \"EventName\": \"Nothing\" } },",
        "Faulty.EventTable.Start.Payloads.[0]: Event payload event refers to non-existent event: Nothing", TestName = "A missing event")]
    [TestCase("\"PatternTable\": {}", "\"PatternTable\": { \"Drawing\": { \"SymbolDefinitions\": { \"x\": [ {} ] } } }",
        "Faulty.PatternTable.Drawing.PatternData: Required value has not been set", TestName = "A pattern without rows")]
    public void SayWhatIsWrongOnceAndArePlayed(string right, string wrong, string fault)
    {
        var host = TestPackage.Restart();
        var level = Read(right, wrong);
        level.ReportFaults();
        // The second call must add no error, as the count below allows just one for the whole
        // test.
        level.ReportFaults();
        var game = new PlayedGame(level, seed: 1);
        // ToArray makes the actions happen now. Left lazy, they would be played only when the
        // assertion reads them, after the errors had been counted.
        var actions = Enumerable.Range(0, 10).Select(_ => game.PlayOneAction()).ToArray();
        // Collecting the prefabs also walks through the faulty data, and it must neither throw nor
        // add a second error.
        LuGameConfig.Instance.MasterViewTable.GetPrefabs(game.Logic, out _);

        Assert.That(host.Errors, Has.Count.EqualTo(1).And.One.EndsWith(" - " + fault));
        Assert.That(actions, Has.Some.StartsWith("shoot"));
        Assert.That(game.Logic.SpinsRemaining, Is.Not.Negative);
    }

    /// <summary>
    /// The text replaced here closes the list of pieces, so each replacement has to close it again
    /// itself. The first then adds a GroupSize beside the list, the second adds another piece
    /// within it.
    /// </summary>
    [TestCase("\"Prototype\": \"MineCart\", \"ExtraHits\": 3 }], \"GroupSize\": { \"X\": 2147483647, \"Y\": 2147483647 }", TestName = "An object larger than any board")]
    [TestCase("\"Prototype\": \"Ice\", \"SpreadSpeed\": 2147483647, \"IntensificationSpeed\": 2147483647 }, { \"Prototype\": \"RedNormal\" }]", TestName = "Ice that covers everything at once")]
    public void HugeNumbersTakeNoLongerThanOthers(string gem)
    {
        var game = new PlayedGame(Read("\"Prototype\": \"BlueNormal\" }]", gem), seed: 1);
        // No time limit is set. Work that grew with these numbers would show as a test that
        // doesn't come to an end.
        for (int i = 0; i < 10; i++)
            game.PlayOneAction();
        Assert.That(game.Logic.SpinsMade, Is.Positive);
    }

    private static LuConfigLevel Read(string right, string wrong)
    {
        string text = GameHost.Current.Files.ReadText("Config/Puzzles/Plain.zoconfig");
        // A text that isn't in the file gives -1, and the slice below then throws. So a case that
        // has lost its place fails instead of playing the sound level.
        int at = text.IndexOf(right, StringComparison.Ordinal);
        var level = new LuConfigLevel("Faulty", "Config/Puzzles");
        level.Decode(ZoJsonNode.Parse(text[..at] + wrong + text[(at + right.Length)..]), ZoValueSource.AppBundle);
        return level;
    }
}
