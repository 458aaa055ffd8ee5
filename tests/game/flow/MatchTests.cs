using Lumbrel.Data;
using Zorlane.Engine.Config;

namespace Lumbrel.Tests.Flow;

/// <summary>Plays whole matches through the real states.</summary>
public class MatchTests
{
    private const int MostMoves = 20;

    [Test]
    public void PlaysAsTheRulesSay() => Play(PlayedGame.Load("Plain"), seed: 7);

    /// <summary>
    /// Together these levels contain frogs, chompers, makers, ice, lava, vines, big objects, and patterns on the board and the
    /// reels.
    /// </summary>
    [TestCase(2)]
    [TestCase(15)]
    [TestCase(56)]
    public void PlaysOddLevels(int seed) => Play(OddLevel.Make(seed), seed);

    [Test]
    public void PlaysAnyOddLevel()
    {
        for (int seed = 100; seed < 100 + LongRun.Rounds(1); seed++)
            Play(OddLevel.Make(seed), seed);
    }

    [Test]
    public void ALevelThatCannotBeMadeGivesWayToTheFirst()
    {
        var broken = new LuConfigLevel("Broken", "Config/Puzzles");
        broken.Decode(ZoJsonNode.Parse("""{ "EventTable": { "Start": { "Conditions": [ { "_type": "LevelEnd", "_value": {} } ] } } }"""), ZoValueSource.AppBundle);
        var game = HeadlessGame.Start(broken, seed: 7);
        Assert.That(game.BoardText, Is.EqualTo(new PlayedGame(PlayedGame.Load("Plain"), 7).Describe()));
        Assert.That(game.Failures, Does.Contain("Broken.EventTable.Start.Conditions.[0]"));
    }

    /// <summary>
    /// The states only show the game and decide nothing. So the game has to end as it does without them, and the screen has to
    /// match it.
    /// </summary>
    private static void Play(LuConfigLevel level, int seed)
    {
        var expected = new PlayedGame(level, seed);
        var game = HeadlessGame.Start(level, seed);
        Assert.That(game.BoardText, Is.EqualTo(expected.Describe()), game.Failures);
        for (int move = 1; move <= MostMoves && expected.PlayOneAction(mostBoughtSpins: 0) is { } action && !expected.Logic.IsWon(); move++)
        {
            game.Play(expected.LastSquare);
            string where = $"seed {seed}, move {move}: {action}";
            Assert.That(game.BoardText, Is.EqualTo(expected.Describe()), $"{where}\n{game.States}{game.Failures}");
            Assert.That(game.Failures, Is.Empty, where);
            Assert.That(game.FindDifferences(), Is.Empty, where);
        }
    }
}
