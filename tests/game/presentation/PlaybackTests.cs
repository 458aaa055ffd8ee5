/*
 * Lets the rules compute a move on a small board, plays the results on a PlaybackScreen and
 * compares the views with the rules. The rules are done with a move before its playback starts, so
 * the screen lags behind and has to catch up. Tests that look at a certain moment use Start and
 * then step, and those that need the whole course use Play and its trace. PlayMoves does this for
 * entire games, which hand over their results through a callback. The screen has to exist before
 * the rules make the move to be shown, because its constructor draws their current board.
 */
using System.Linq;
using System.Numerics;
using System.Text.RegularExpressions;
using Lumbrel.Behaviours;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using MatchProgressState = Lumbrel.Presentation.LuMatchController.MatchProgressData.MatchProgressState;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;
using Reason = Lumbrel.Rules.LuMoveResultsStateEntry.Reason;

namespace Lumbrel.Tests.Presentation;

/// <summary>Tests that results of the rules are played back in time and end in the state of the rules.</summary>
public sealed class PlaybackTests : ViewTest
{
    [Test]
    public void MatchedGemsLeaveAndTheGameGoesOnMeanwhile()
    {
        // Slashes separate the rows, and squares are counted from 0 at the top left. The gem shot
        // to 1,2 connects with the red ones at 1,1, 0,1 and 0,0.
        var (game, screen) = Shoot("R G B / R R B / G . G", 'R', 1, 2);
        int frames = screen.Play(game.Logic.MatchGems(new ZoPointInt2d(1, 2)));
        Assert.That(frames * Frame, Is.EqualTo(0.25), "a match lasts so long, the flight after it 0.5 s more");
        Assert.That(screen.Trace, Does.Contain("0.000 -RedNormal 0,0: Matching\n").And.Contain("0.250 -RedNormal 0,0: NonGoalAnimating\n").And.EndWith("0.750 -RedNormal 1,2: Done\n"));
        Assert.That(screen.FindDifferences(), Is.Empty);
    }

    [Test]
    public void RocketsFlyAsTheyHitAndStopWhereTheyAreStopped()
    {
        var game = new TestBoard("R G - R b2 G");
        var screen = new PlaybackScreen(Test, Frame, game.Logic);
        var results = game.Fire(2, 0);
        // The left rocket comes first. The ids are kept because the rockets are looked up by them
        // again after they should have gone.
        var ids = ((LuMoveResultsGemPieceDestroyed)results.ResultingAction(0)).BurstIDs!.ToArray();
        var playback = screen.Start(results);
        var (left, right) = (screen.Board.GetRocket(ids[0])!, screen.Board.GetRocket(ids[1])!);

        // One square takes 0.05 s. The left rocket has passed two gems, and the right one is in the boulder.
        Step(2);
        Assert.That((left.Transform.Position.X, right.Transform.Position.X), Is.EqualTo((-3.3f, 0.1f)).Using<float>(static (a, b) => MathF.Abs(a - b) < 0.1f));
        Assert.That(right.GetCurrentAnimationName(), Is.EqualTo("Blocked").Or.EqualTo("Impact"));
        Step(8);
        // A rocket that has finished can't be found by its id any more.
        Assert.That((screen.Board.GetRocket(ids[0]), screen.Board.GetRocket(ids[1])), Is.EqualTo(((LuRocketAnimator?)null, (LuRocketAnimator?)null)));
        Assert.That(Test.StepUntil(() => !screen.Controller.HasMatchControllers(), atMost: 3), Is.True);
        Assert.That((playback.IsReadyToAdvance(), playback.IsReadyForGoalPresent()), Is.EqualTo((true, true)));
        Assert.That(screen.FindDifferences(), Is.Empty);
    }

    [Test]
    public void DynamitePushesItsSurroundingsAway()
    {
        var game = new TestBoard(". . . R . . . / . . . . . . . / . . . . . . . / R . . * . . R / . . . . . . . / . . . . . . . / . . . R . . .");
        var screen = new PlaybackScreen(Test, Frame, game.Logic);
        screen.Start(game.Fire(3, 3));
        // No step has passed since Start, so the push must be given at once. The gem above the
        // dynamite, at 3,0, moves towards +Y, since Y increases upwards in the view while row
        // numbers increase downwards.
        var pushes = new[] { (0, 3), (6, 3), (3, 0), (3, 6) }.Select(square => Vector2.Normalize(screen.Board.GetViewForPosition(square.Item1, square.Item2, 0)!.BurstPhysics!.Velocity));
        Assert.That(pushes, Is.EqualTo(new[] { -Vector2.UnitX, Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY }));
    }

    /// <summary>Row numbers increase downwards. The sweep starts at the right and continues below, left and above.</summary>
    [TestCase(-MathF.PI, "0,0 1,0 2,0 2,1 2,2 1,2 0,2 0,1", TestName = "A superwild's sweep begins on the left, above first")]
    [TestCase(0f, "2,1 2,2 1,2 0,2 0,1 0,0 1,0 2,0", TestName = "A superwild's sweep begins on the right")]
    [TestCase(MathF.PI / 2, "1,2 0,2 0,1 0,0 1,0 2,0 2,1 2,2", TestName = "A superwild's sweep begins below")]
    public void TendrilsArriveInASweep(float chosen, string expected)
    {
        var game = new TestBoard("R R R / R @ R / R R R");
        // The expected orders fit angles measured like Atan2 with the row as y: right is 0, below
        // is pi/2 and above is -pi/2. From -pi on, 0,0 at -3/4 pi is the first square, and 0,1 at
        // pi comes last after a full turn.
        game.Logic.SuperwildTendrilAngle = chosen;
        // The steps are short because all tendrils arrive within 0.4 s.
        var screen = new PlaybackScreen(Test, 1 / 128.0, game.Logic);
        screen.Play(game.Fire(1, 1));
        // Changes within one frame are logged in the order of the records, not of the arrivals, so
        // two arrivals in one frame could appear in the wrong order here.
        var arrivals = Regex.Matches(screen.Trace, @"(\d\.\d+) -RedNormal (\d,\d): TendrilAttached").Select(static match => match.Groups[2].Value);
        Assert.That(string.Join(' ', arrivals), Is.EqualTo(expected));
        Assert.That(screen.FindDifferences(), Is.Empty);
    }

    [Test]
    public void ScoresAppearWithWhatEarnedThem()
    {
        var game = new TestBoard("R R G / G @ G");
        var screen = new PlaybackScreen(Test, Frame, game.Logic);
        // The only option has a base score far above 50, so both scores expected below can use it.
        screen.Board.NormalScoreFlashes = [screen.MakeFlash(1000)];
        // DestroyedEvent is read without a check, so the records up to the first red one have to
        // be those of destroyed pieces.
        var target = screen.Start(game.Fire(1, 1)).Records.First(static record => record.DestroyedEvent!.DestroyedGemPiece.DebugIdentifier == "RedNormal");
        Assert.That(Test.StepUntil(() => target.ProgressState == MatchProgressState.Matching, atMost: 3), Is.True);

        // The blow takes a few frames from the shot to the last square.
        Assert.That(Test.StepUntil(() => screen.Flashes.Contains("Flash 1000: 50, Flash 1000: 50", StringComparison.Ordinal), atMost: 0.1f), Is.True, screen.Flashes);
        Step(32);
        Assert.That(screen.Flashes, Is.Empty, "and none comes later");
    }

    [Test]
    public void GreatMatchBecomesABurst()
    {
        // The shot connects eight red gems, which is enough for a burst on the square of the shot.
        var (game, screen) = Shoot("R R B / R R B / R R G / R . G / s1 b1 iR", 'R', 1, 3);
        var square = new ZoPointInt2d(1, 3);
        // Arguments are evaluated from left to right, so CreateBursts runs after MatchGems. It
        // needs that order, as the burst comes from the match.
        int frames = screen.Play(game.Logic.MatchGems(square), game.Logic.CreateBursts());
        Assert.That(screen.Trace, Does.Contain("RedNormal 0,0: ArcingToBurst").And.Contain("RedNormal 0,0: FlyingToBurst"));
        Assert.That(frames * Frame, Is.GreaterThan(1.0), "the game waits for the burst");
        Assert.That(game.PieceAt(1, 3).HasTag(LuGemPiece.Tag.Tappable), Is.True);
        Assert.That(screen.FindDifferences(), Is.Empty);
    }

    [Test]
    public void GoalsCountWhatHasArrived()
    {
        var game = new PlayedGame(TestLevel.Draw("G R . . . . . / R G B G B G B / B G B G B G B"), seed: 1);
        var square = new ZoPointInt2d(1, 1);
        // This gem connects the red ones at 1,0 and 0,1, so three are matched and the goal has to
        // reach 3. It is inserted before the screen is made and is therefore drawn with the rest.
        game.Logic.Board.InsertGemAt(MakeGroup(Prototype.RedNormal), 1, 1, 0);
        var screen = new PlaybackScreen(Test, Frame, game.Logic);
        var playback = screen.Start(game.Logic.MatchGems(square));
        var item = screen.Hud.GoalList.GetGoalItemAtIndex(0)!;

        Assert.That(Test.StepUntil(playback.IsReadyToAdvance, atMost: 2), Is.True);
        // The next state may start while the gems are still on their way. Only the presentation of
        // the goal has to wait until they are counted.
        Assert.That((item.GetPartialProgress(), playback.IsReadyForGoalPresent(), screen.Controller.AreMatchControllersReadyForGoalPresent()), Is.EqualTo((0f, false, false)));
        Assert.That(Test.StepUntil(playback.IsReadyForGoalPresent, atMost: 4), Is.True);
        Assert.That(item.GetPartialProgress(), Is.EqualTo(3f));
        Assert.That(screen.FindDifferences(), Is.Empty);
    }

    [Test]
    public void PieceWithoutAViewHoldsNobody()
    {
        var (game, screen) = Shoot("R G B / R R B / G . G", 'R', 1, 2);
        // This takes the gem from the view alone. The rules still have it and report it as
        // matched, so the playback meets a piece that it can't show.
        screen.Board.RemoveGemAt(new ZoPointInt3d(0, 1, 0));
        screen.Play(game.Logic.MatchGems(new ZoPointInt2d(1, 2)));
        Assert.That(screen.FindDifferences(), Is.Empty);
        // The assignment yields the 1 for the comparison and stores it in ExpectedErrors as well.
        Assert.That(Test.Errors, Has.Count.EqualTo(ExpectedErrors = 1).And.One.Contains("RedNormal"));
    }

    [Test]
    public void AMoveThatNoAnimationShowsIsDrawnAndReported()
    {
        var (game, screen) = Shoot("G B B / R R . / P Y B", 'R', 2, 1);
        // The behaviour is set after the shot, so that it acts in the match that is played. The
        // green gem at 0,0 and the blue one at 2,2 change places, which gives the board expected
        // below.
        game.PieceAt(0, 1).FullyMatchedBehavior = new Exchange(new(0, 0, 0), new(2, 2, 0));
        screen.Play(game.Logic.MatchGems(new ZoPointInt2d(2, 1)));
        Assert.That((game.ToString(), screen.FindDifferences()), Is.EqualTo(("B B B / . . . / P Y G", "")));
        Assert.That(Test.Errors, Has.Count.EqualTo(ExpectedErrors = 1));
    }

    /// <summary>The piece is collected at once, so the player only sees it in flight.</summary>
    [Test]
    public void APieceThatComesOutOfAnotherHasItsOwnLook()
    {
        var game = new TestBoard("R G R / R G R");
        game.PutBig("MineCart", 0, 0, width: 2, height: 1, extraHits: 3);
        var screen = new PlaybackScreen(Test, Frame, game.Logic);
        var results = game.Damage(0, 0)!;
        var ruby = results.GetFlattenedResultTree().OfType<LuMoveResultsGemPieceCreated>().Single().CreatedPiece;
        screen.Start(results);
        LuGemPieceView? view = null;
        // Stepping ends with the first frame in which the ruby has a view, as that view doesn't
        // stay for long.
        Assert.That(Test.StepUntil(() => (view = screen.Board.GetViewForGemPiece(ruby)) is not null, atMost: 1), Is.True);
        Assert.That(view!.Transform.Children.Single(static child => child.Object.Name == "Glint").Object.Active, Is.True);
    }

    [TestCase(3)]
    [TestCase(8)]
    [TestCase(18)]
    public void LevelCanEndInTheMiddleOfAMove(int frames)
    {
        var (game, screen) = Shoot("R R B | / R R @ B / R R G - / R . G G", 'R', 1, 3);
        // The match with its burst and the shot from 2,1 are started without a step between them,
        // so two playbacks overlap when they are cut off. The three frame counts do this at
        // different stages.
        screen.Start(game.Logic.MatchGems(new ZoPointInt2d(1, 3)), game.Logic.CreateBursts());
        screen.Start(game.Fire(2, 1));
        Step(frames);
        screen.Controller.KillAllMatchControllers();
        screen.Controller.RemoveAllScoreFlashes();
        // The killed playbacks can't complete the picture any more, so it is drawn from the rules.
        // FindDifferences then runs for 3 more seconds, in which nothing left over may change it.
        screen.Render();
        Assert.That(screen.Controller.HasMatchControllers(), Is.False);
        Assert.That(screen.FindDifferences(), Is.Empty);
    }

    [TestCase("")]
    [TestCaseSource(typeof(TestLevel), nameof(TestLevel.Games))]
    public void EveryMoveEndsAsTheRulesHaveIt(string picture)
    {
        // Without a picture, the levels are ones that no author would write.
        for (int seed = 1; seed <= LongRun.Rounds(1); seed++)
            PlayMoves(picture.Length > 0 ? TestLevel.Draw(picture) : OddLevel.Make(seed), seed, moves: LongRun.IsWanted ? 40 : 8);
        // Errors of this one kind are accepted in whatever number they came. Others aren't counted
        // here.
        ExpectedErrors = Test.Errors.Count(static line => line.Contains("queues a pattern again and again", StringComparison.Ordinal));
    }

    private void PlayMoves(LuConfigLevel level, int seed, int moves)
    {
        PlaybackScreen? screen = null;
        // Show captures this variable, and C# demands that it has a value before Show is turned
        // into a delegate in the next statement.
        PlayedGame game = null!;
        game = new PlayedGame(level, seed) { Shown = Show };
        screen = new PlaybackScreen(Test, Frame, game.Logic);
        for (int i = 0; i < moves && game.PlayOneAction() is not null; i++)
        {
            // Show leaves some results undrawn, so the views are brought up to date before the
            // next playback starts from them.
            screen.Render();
            game.TryTrick();
            screen.Render();
        }

        void Show(LuMoveResults results)
        {
            // Show can be called while the game is still being made and there is no screen.
            // Results that aren't state entries have no playback and are drawn at once.
            if (screen is null || results is not LuMoveResultsStateEntry entry)
            {
                screen?.Render();
                return;
            }
            if (entry.Initiator is Reason.Matching or Reason.FiringBurst or Reason.AtBottomCheck or Reason.UsingHammer)
            {
                // The text is made before the playback, so that a failure shows the results as
                // they came in.
                string story = results.ToString();
                // A match is the one case in which bursts are created here, after the rules have
                // matched and before the playback starts.
                screen.Play(results, entry.Initiator == Reason.Matching ? game.Logic.CreateBursts() : null);
                // The comparison has to come before the Render below, which would cover up any
                // difference.
                Assert.That(screen.FindDifferences(), Is.Empty, $"seed {seed}\n{story}\n{screen.Trace}");
            }
            // After these three the screen keeps its old picture until the loop in PlayMoves draws
            // it.
            if (entry.Initiator is not (Reason.PostMove or Reason.Spin or Reason.CheckForGameOver))
                screen.Render();
        }
    }

    private (TestBoard Game, PlaybackScreen Screen) Shoot(string board, char gem, int x, int y)
    {
        var game = new TestBoard(board);
        // The shot is made in the rules without being played. As the screen is made afterwards, it
        // shows the gem in its place from the start, and the match is the first thing played.
        game.ShootOnly(gem, x, y).Dispose();
        return (game, new PlaybackScreen(Test, Frame, game.Logic));
    }

    /// <summary>Exchanges two gems when its piece is matched.</summary>
    private sealed class Exchange(ZoPointInt3d first, ZoPointInt3d second) : ILuFullyMatchedBehavior
    {
        public LuMoveResults OnFullyMatched(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece fullyMatchedPiece, ref ZoRandomGenerator randomSource)
        {
            // The piece still destroys itself as usual, and the exchange is added to that result.
            var result = new LuFullyMatchedBehaviorDestroySelf().OnFullyMatched(ownerGroup, position, board, fullyMatchedPiece, ref randomSource)!;
            var (gem, other) = (board.GetGemAt(first)!, board.GetGemAt(second)!);
            board.InsertGemAt(gem, second);
            board.InsertGemAt(other, first);
            // This reports the way of the first gem alone. The second one changes its square
            // without an action that tells of it.
            result.AddResultingAction(LuMoveResultsGemGroupMoved.GetFromPool(0f, LuMoveResultsGemGroupMoved.Reason.PieceDrop, first, second, gem, 0f));
            return result;
        }
    }
}
