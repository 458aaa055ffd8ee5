using System.Linq;
using System.Text;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Tests.Behaviours;

/// <summary>
/// Plays whole games with obstacles and random moves. Each family of obstacles has its own games, with gems that fall between
/// them.
/// </summary>
public sealed class WholeGameTests
{
    [TestCaseSource(typeof(TestLevel), nameof(TestLevel.Games))]
    public void SameSeedAndMovesPlayTheSameGame(string picture)
    {
        for (int seed = 1; seed <= 10; seed++)
        {
            string first = Play(picture, seed);
            if (seed == 1)
                Assert.That(Play(picture, seed), Is.EqualTo(first));
        }
    }

    /// <summary>Plays forty random actions and returns them with the board after each.</summary>
    private static string Play(string picture, int seed)
    {
        var faults = new List<string>();
        ZoAssert.FailureHeard = faults.Add;
        try
        {
            var game = new PlayedGame(TestLevel.Draw(picture), seed);
            var story = new StringBuilder($"seed {seed}");
            for (int action = 0; action < 40; action++)
            {
                story.Append($"\n{game.PlayOneAction()}: {game.Describe()}");
                Assert.That(faults, Is.Empty, story.ToString());
                CheckGroups(game.Logic.Board, story.ToString());
            }
            return story.ToString();
        }
        finally
        {
            ZoAssert.FailureHeard = null;
        }
    }

    /// <summary>Checks that no piece is in two places and that no group is empty.</summary>
    private static void CheckGroups(LuBoard board, string story)
    {
        var pieces = new HashSet<LuGemPiece>();
        for (int x = 0; x < board.Dimensions.X; x++)
        {
            for (int y = 0; y < board.Dimensions.Y; y++)
            {
                foreach (var (_, group) in board.GetGemsInSquare(x, y))
                {
                    Assert.That(group.Pieces, Is.Not.Empty, story);
                    Assert.That(group.Pieces.All(pieces.Add), story);
                }
            }
        }
    }
}
