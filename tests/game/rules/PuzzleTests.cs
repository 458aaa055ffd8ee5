/*
 * Checks the rules that span a whole level: the stock and price of spins, the match size, free
 * spins, goals, look-ahead copies, boosts and analytics. Start builds a LuGameLogic from the plain
 * level with the match's parameters and a seed; tests that need a drawn level or a player's
 * actions use PlayedGame instead. Tests then call the logic as a game would and read its counters.
 * Much rests on a fixed seed, because equal seeds and equal calls must give equal games.
 */
using System.Linq;
using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using CreatedReason = Lumbrel.Rules.LuMoveResultsGemPieceCreated.Reason;

namespace Lumbrel.Tests.Rules;

/// <summary>Tests a puzzle from the start of its level to the end.</summary>
public sealed class PuzzleTests
{
    /// <summary>
    /// Start builds every game from this level, so numbers in the tests, such as the 15 spins and
    /// the goal of 40 reds, are its own.
    /// </summary>
    private static readonly LuConfigLevel _plain = PlayedGame.Load("Plain");

    /// <summary>
    /// OverrideSpins wins over ModifySpins: with both, the stock is 12 and not 10 or 13. Text that
    /// is no number counts as 0, which adds nothing in one parameter but leaves no spins in the
    /// other.
    /// </summary>
    [TestCase("", 15, TestName = "The level's spins")]
    [TestCase("ModifySpins=3", 18, TestName = "More spins in a match")]
    [TestCase("ModifySpins=-2 OverrideSpins=12", 12, TestName = "A match sets the spins")]
    [TestCase("ModifySpins=many", 15, TestName = "No number adds nothing")]
    [TestCase("OverrideSpins=many", 0, TestName = "No number sets none")]
    public void MatchesChangeTheStockOfSpins(string parameters, int expected)
        => Assert.That(Start(parameters).SpinsRemaining, Is.EqualTo(expected));

    [Test]
    public void SpinsUseUpTheStockAndThenCostMore()
    {
        var game = Start("OverrideSpins=1 SpinCost=20 SpinCostIncrease=5");
        Assert.That((game.CheckForReelClear(), game.CanSpin()), Is.EqualTo((false, true)), "empty reels are no merit before the first spin");
        game.SpinReels().Dispose();
        // The first spin comes out of the stock, so nothing is bought and the price stays at 20.
        Assert.That((game.SpinsRemaining, game.SpinsBought, game.SpinsMade, game.GetPayForSpinScore()), Is.EqualTo((0, 0, 1, 20)));
        game.SpinReels().Dispose();
        game.SpinReels().Dispose();
        // The two bought spins raise the price by 5 each, from 20 to 25 and then to 30 for the
        // next one.
        Assert.That((game.SpinsBought, game.GetPayForSpinScore(), game.CanAffordToPayForSpin()), Is.EqualTo((2, 30, false)));
    }

    [TestCase(LuProgressSpot.LevelSet.Simple, 20)]
    [TestCase(LuProgressSpot.LevelSet.Complex, 80, TestName = "A spin costs more in a harder set")]
    public void PriceOfASpinFollowsTheSet(LuProgressSpot.LevelSet set, int price)
    {
        // With no spins in stock the next one has to be paid for, so the price applies at once.
        var game = Start("OverrideSpins=0 SpinCost=20");
        // The spot changes after the level is loaded, so the price has to be worked out when it is
        // asked for.
        game.Board.CurrentSpot = LuProgressSpot.SpotFromLevelNumber(1, set);
        Assert.That(game.GetPayForSpinScore(), Is.EqualTo(price));
    }

    /// <summary>A tap on any square makes shots with two gems legal. The spin button restores the usual three.</summary>
    [TestCase("", 3)]
    [TestCase("BoardCell", 2)]
    [TestCase("BoardCell SpinButton", 3)]
    public void LevelsChangeTheMatchSizeAndBringItBack(string actions, int expected)
    {
        string Change(string name, string button, string mode) => $$"""
            "{{name}}": { "LimitFiring": false, "Conditions": [ { "_type": "UIAction", "_value": { "ActionType": "{{button}}" } } ],
              "Payloads": [ { "_type": "OverrideMatchSize", "_value": { "Mode": "{{mode}}", "NewSize": 2 } } ] }
            """;
        // Both events carry a NewSize of 2. Only "Overridden" uses it; "Programmatic" goes back to
        // 3 whatever it says.
        var level = TestLevel.Draw(".", Change("Two", "AnyBoardSquare", "Overridden") + ", " + Change("Three", "SpinButton", "Programmatic"));
        var game = new PlayedGame(level, seed: 1).Logic;
        foreach (string action in actions.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            game.OnUIAction(Enum.Parse<LuMoveResultsUIAction.Reason>(action), new ZoPointInt2d(3, 4)).Dispose();
        Assert.That(game.MinMatchSize, Is.EqualTo(expected));
    }

    [Test]
    public void EverySpinIsPlayable()
    {
        for (int seed = 0; seed < 20; seed++)
        {
            var game = Start("", seed);
            using var spin = game.SpinReels();
            var colours = spin.GetResultingActions<LuMoveResultsGemPieceCreated>()
                .Where(created => created.Initiator == CreatedReason.MadeBySpinning && !created.CreatedPiece.HasTag(LuGemPiece.Tag.Wild))
                .GroupBy(created => created.CreatedPiece.DebugIdentifier);
            // No colour may fill more than three of the seven slots, wilds aside. Max throws on an
            // empty sequence, so a spin that makes no coloured gem fails as well.
            Assert.That(colours.Max(colour => colour.Count()), Is.LessThanOrEqualTo(3));
            // Squares in one column don't suffice: at least two columns must offer a legal shot.
            Assert.That(game.GetLegalMoves(includeBursts: false).Select(move => move.X).Distinct().Count(), Is.GreaterThanOrEqualTo(2));
        }
    }

    [Test]
    public void ClearedReelsEarnAFreeSpin()
    {
        var game = Start("");
        game.SpinReels().Dispose();
        for (int x = 0; x < 7; x++)
            game.Reels.RemoveGemAt(x, 0, 0);
        Assert.That(game.CheckForFreeSpin());
        game.SpinReels().Dispose();
        // Only the first spin was taken from the 15. The free one changes neither SpinsRemaining
        // nor SpinsMade.
        Assert.That((game.SpinsRemaining, game.SpinsMade, game.SpinAtNextOpportunity), Is.EqualTo((14, 1, false)));

        // If the mixes are empty, empty reels must not give one free spin after another.
        game.LevelDefinition.GetNamedMix("Reels")!.Active = false;
        game.SpinReels().Dispose();
        Assert.That((game.CheckForReelClear(), game.CheckForFreeSpin()), Is.EqualTo((true, false)));
    }

    [Test]
    public void GoalsEndTheLevel()
    {
        var game = Start("");
        Assert.That((game.GoalEventName, game.IsWon(), game.LevelDefinition.GetNamedEvent("Goal")!.Active), Is.EqualTo(("Goal", false, true)));
        // Naming the next goal brings the win near but doesn't make it. IsWon turns true only
        // after CheckGameOver has put the new goal in place.
        game.NextGoalEventName = "";
        Assert.That((game.IsAboutToWin(), game.IsWon()), Is.EqualTo((true, false)));
        using var end = game.CheckGameOver();
        Assert.That(end.GetResultingActions<LuMoveResultsSetGoal>().Single().NewGoalName, Is.Empty);
        Assert.That((game.IsAboutToWin(), game.IsWon()), Is.EqualTo((false, true)));
    }

    [Test]
    public void ALookAheadLeavesThePuzzleAlone()
    {
        var reports = new Heard();
        var played = new LuGameLogic(reports: reports);
        var untouched = new LuGameLogic();
        foreach (var game in (LuGameLogic[])[played, untouched])
        {
            // Both games get the same seed, level and first spin, so any later difference comes
            // from the copy's moves.
            game.SetSeed(5);
            game.LoadLevel(LuProgressSpot.SpotFromConfigLevel(_plain));
            game.SpinReels().Dispose();
        }
        // The changed size and the waiting pattern show what a copy takes over: it starts with the
        // usual 3, and its pattern must point to its own reels.
        played.MinMatchSize = 4;
        played.QueuedPatterns_WaitForAction.Add(new("Any", default, default, played.Reels, 0f, false, false));
        int heard = reports.Scores.Count;

        var copy = played.MakeCopyForAI();
        Assert.That((copy.MinMatchSize, copy.QueuedPatterns_WaitForAction.Single().TargetBoard), Is.EqualTo((3, copy.Reels)));
        var move = copy.GetLegalMoves(includeBursts: false)[0];
        // The copy plays a whole round, spin included. If it shared gems or random numbers with
        // the real game, the comparison below would show it.
        copy.ShootGem(move).Dispose();
        copy.MatchGems(move).Dispose();
        copy.DropPieces().Dispose();
        copy.SpinReels().Dispose();

        // Undoes the two changes made above, so that only traces of the copy could still tell the
        // games apart.
        played.MinMatchSize = 3;
        played.QueuedPatterns_WaitForAction.Clear();
        Assert.That(reports.Scores, Has.Count.EqualTo(heard), "nobody hears of a copy's score");
        Assert.That(Play(played), Is.EqualTo(Play(untouched)));

        static string Play(LuGameLogic game)
        {
            var square = game.GetLegalMoves(includeBursts: false)[0];
            // Only the first 30 characters of the shot's text are compared; a shorter text would
            // throw. The match, the drop and the spin are compared in full.
            return game.ShootGem(square).ToString()[..30] + TestBoard.Tell(game.MatchGems(square)) + TestBoard.Tell(game.DropPieces()) + TestBoard.Tell(game.SpinReels());
        }
    }

    [TestCase(true, TestName = "A boost replaces gems with bursts")]
    [TestCase(false, TestName = "A boost without room does nothing")]
    public void BoostsPlaceBursts(bool hasRoom)
    {
        foreach (var (run, tags) in (ReadOnlySpan<(Func<LuGameLogic, LuMoveResults>, string)>)
        [
            (game => game.RunStartBomb(), "ABurst"), (game => game.RunStartRockets(), "HBurst VBurst"), (game => game.RunStartSuperwild(), "Superwild"),
        ])
        {
            var game = Start("");
            if (!hasRoom)
            {
                // The board has 7 columns of 8 squares: i / 8 is the column and i % 8 the row, up
                // to (6,7) for 55.
                for (int i = 0; i < 56; i++)
                    game.Board.RemoveGemAt(i / 8, i % 8, 0);
            }
            using var boost = run(game);
            var placed = boost.GetResultingActions<LuMoveResultsGemPieceCreated>();
            // One piece is due for each tag, so the rockets place two and the other boosts one.
            Assert.That(placed.Count, Is.EqualTo(hasRoom ? tags.Split(' ').Length : 0));
            foreach (string tag in hasRoom ? tags.Split(' ') : [])
                Assert.That(placed.Exists(created => created.CreatedPiece.HasTag(Enum.Parse<LuGemPiece.Tag>(tag))), tag);
            // The group in the record must be the one that now lies on its square, not one that
            // was replaced.
            Assert.That(placed.All(created => game.Board.GetGemAt(created.InitialPosition) == created.OwnerGroup));
        }
    }

    [Test]
    public void AnalyticsTellHowFarTheGoalGot()
    {
        var game = new PlayedGame(_plain, seed: 1);
        // Relies on the plain level reaching its second spin with seed 1. By then some reds are
        // collected, so the progress can't be 0.000.
        while (game.Logic.SpinsMade < 2)
            game.PlayOneAction();
        var data = game.Logic.GetLevelAnalyticsData();
        Assert.That(data.GetDictionary("goal")!.GetDictionary("goal1")!.GetString("rednormal"), Is.EqualTo("40"));
        Assert.That(data.GetDictionary("goal_progress")!.GetDictionary("goal1")!.GetString("rednormal"), Does.Match(@"^\d+\.\d{3}$").And.Not.EqualTo("0.000"));
        Assert.That((data.GetString("spins_made"), data.GetString("level_type"), data.GetBool("no_wilds")), Is.EqualTo(("2", "directfromconfig", false)));
        Assert.That(data.GetDictionary("match_stats")!.GetString("average"), Does.Match(@"^\d+\.\d\d$"));
        // A new entry in the analytics changes this count.
        Assert.That(data.Count, Is.EqualTo(23));

        game = new PlayedGame(_plain, seed: 1, new LuPuzzleFacts { LevelAnalyticsTags = 0 });
        Assert.That(game.Logic.GetLevelAnalyticsData().Count, Is.Zero);
    }

    private static LuGameLogic Start(string parameters, int seed = 1)
    {
        // Turns "SpinCost=20 SpinCostIncrease=5" into two entries. Each part needs its "=", and a
        // name given twice makes ToDictionary throw.
        var match = parameters.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(text => text.Split('=')).ToDictionary(pair => pair[0], pair => pair[1]);
        var game = new LuGameLogic(new LuPuzzleFacts { MatchParameters = match });
        // Seeded before the level is loaded, so that loading already draws from the chosen
        // sequence.
        game.SetSeed(seed);
        game.LoadLevel(LuProgressSpot.SpotFromConfigLevel(_plain));
        return game;
    }

    private sealed class Heard : ILuPuzzleReports
    {
        public List<int> Scores { get; } = [];

        public void ScoreCounted(int total) => Scores.Add(total);
    }
}
