namespace Lumbrel.Tests.Flow;

/// <summary>Whole matches through the real states.</summary>
public class MatchTests
{
    /// <summary>The states show a game and decide nothing of it: it goes as it goes without them.</summary>
    [TestCase("Plain", 7)]
    public void PlaysAsTheRulesSay(string level, int seed)
    {
        var config = PlayedGame.Load(level);
        var expected = new PlayedGame(config, seed);
        var game = HeadlessGame.Start(config, seed);
        Assert.That(game.BoardText, Is.EqualTo(expected.Describe()));
        for (int move = 1; expected.PlayOneAction(mostBoughtSpins: 0) is { } action && !expected.Logic.IsWon(); move++)
        {
            game.Play(expected.LastSquare);
            Assert.That(game.BoardText, Is.EqualTo(expected.Describe()), $"{move}: {action}\n{game.States}{game.Failures}");
            Assert.That(game.Failures, Is.Empty, $"{move}: {action}");
        }
    }
}
