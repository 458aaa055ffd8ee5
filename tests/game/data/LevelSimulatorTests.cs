/*
 * Runs the simulator twice over one level, each time with a fresh Random(1), and expects equal
 * moves and remaining spins. Before that it checks that the first run's games stay in range, vary
 * in length and include a success.
 */
using System.Linq;
using Lumbrel.Data;

namespace Lumbrel.Tests.Data;

public sealed class LevelSimulatorTests
{
    [Test]
    public void PlaysTheSameGamesFromASeed()
    {
        var level = PlayedGame.Load("Plain");
        var first = new LuLevelSimulator(level, new Random(1), workers: 1).WaitForResults();
        var second = new LuLevelSimulator(level, new Random(1), workers: 1).WaitForResults();

        Assert.That(first.MovesTaken, Has.Count.EqualTo(LuLevelSimulator.TotalRuns).And.All.InRange(1, LuLevelSimulator.MostActions));
        Assert.That(first.MovesTaken.Distinct().Count(), Is.GreaterThan(10), "each game is another one");
        Assert.That(first.Successes, Has.Some.True);
        Assert.That(second.MovesTaken, Is.EqualTo(first.MovesTaken));
        Assert.That(second.SpinsLeft, Is.EqualTo(first.SpinsLeft));
    }
}
