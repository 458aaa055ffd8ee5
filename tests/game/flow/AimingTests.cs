/*
 * Drives a real game with a simulated finger and checks the state, the shaking gems and the
 * highlighted column after a few frames. Start builds the same board and reels for each test, so
 * the coordinates in the tests refer to the two pictures below. A test points, presses, steps and
 * releases in that order, since the game only sees input in the frames that are stepped.
 * NothingWentWrong then turns errors recorded on the way into a failure.
 */
using Lumbrel.Flow;
using Lumbrel.Rules;
using PieceState = Lumbrel.Presentation.LuGemPieceAnimator.AnimationState;

namespace Lumbrel.Tests.Flow;

/// <summary>Tests aiming from the press to the shot, on the board and from a reel.</summary>
public sealed class AimingTests
{
    // A red gem shot at (1, 2) joins two others. Beside it a dynamite, below it a hole, and at the top of its column a maker.
    private const string Board = "G M G B G B G / B G B G B G B / G B R R * B G / B # G B G B G / G B G B G B s / B G B G B G B / G B G B G B G / B G B G B G B";
    /// <summary>
    /// One gem for each column. Column 1 holds the red gem that completes the match at (1, 2), and
    /// column 4 is empty for the test of the crossed-out reel.
    /// </summary>
    private const string Reels = "G R P P . P G";

    private HeadlessGame _game = null!;

    [SetUp]
    public void Start()
    {
        // The reels are replaced only after the start, because SetReels works on the running
        // game's logic and view.
        _game = HeadlessGame.Start(TestLevel.Draw(Board), seed: 1);
        _game.SetReels(Reels);
        _game.Step(3);
    }

    [TearDown]
    public void NothingWentWrong() => Assert.That(_game.Failures, Is.Empty);

    [Test]
    public void HeldFingerShowsWhatAShotWouldMatch()
    {
        _game.PointAt(1, 2);
        _game.Test.SetPressed(true);
        _game.Step();
        Assert.That(_game.State, Is.EqualTo(LuStateShowingPotentialMove.Name), "in the frame of the press");
        _game.Step(5);
        // Six frames of 1/30 s have passed since the press, about 0.2 s. The next check comes
        // after eleven frames, about 0.37 s, so the delay of the preview has to end between the
        // two.
        Assert.That(IsShaking(2, 2), Is.False, "a tap shows no preview");
        _game.Step(5);
        // The target square shakes together with the two red gems it would join, while its
        // neighbour at (0, 2) stays still.
        Assert.That((IsShaking(2, 2), IsShaking(3, 2), IsShaking(1, 2), IsShaking(0, 2)), Is.EqualTo((true, true, true, false)));

        _game.PointAt(1, 5);
        _game.Step(2);
        Assert.That((IsShaking(2, 2), _game.State), Is.EqualTo((false, LuStateShowingPotentialMove.Name)));
        _game.PointAt(1, 2);
        _game.Step(2);
        Assert.That(IsShaking(2, 2), Is.True, "at once, without another delay");
        _game.Test.SetPressed(false);
        _game.RunUntil(LuStateShootingGem.Name, maxSeconds: 1f);
    }

    /// <summary>
    /// The numbers after the first argument are column and row pairs. The press happens at the
    /// first pair and the release at the last. Where the press began matters: from the dynamite at
    /// (4, 2) a slide to (1, 2) makes no move, but from (1, 5) across the dynamite to (1, 2) it
    /// shoots.
    /// </summary>
    [TestCase(false, 1, 3, TestName = "A hole is no target")]
    [TestCase(false, 1, 2, 1, 3, TestName = "Who slides into a hole makes no move")]
    [TestCase(false, 4, 2, 3, 2, 1, 2, TestName = "Who leaves a dynamite makes no move, however far the finger slides")]
    [TestCase(true, 4, 2, 1, 2, 4, 2, TestName = "Who returns to the dynamite fires it")]
    [TestCase(true, 1, 5, 1, 2, TestName = "Who slides to a better square shoots there")]
    [TestCase(true, 1, 5, 4, 2, 1, 2, TestName = "Who only slides across a dynamite shoots behind it")]
    public void ReleaseMovesOnlyWithATarget(bool moves, params int[] way)
    {
        string before = _game.BoardText;
        for (int i = 0; i < way.Length; i += 2)
        {
            _game.PointAt(way[i], way[i + 1]);
            if (i == 0)
                _game.Test.SetPressed(true);
            _game.Step(2);
        }
        // After half a second a move has to be still in progress and the board already changed,
        // while a refused release has to be back in the waiting state with the old board.
        _game.Test.SetPressed(false);
        _game.Step(15);
        Assert.That((_game.State != LuStateWaitingForAction.Name, _game.BoardText != before), Is.EqualTo((moves, moves)));
    }

    /// <summary>
    /// At (1, 5) the red gem of reel 1 finds no red neighbours. Column 4 has no gem on its reel at
    /// all.
    /// </summary>
    [TestCase(1, 5, 0.2f, 1.7f, TestName = "A gem that matches too little bounces back")]
    [TestCase(4, 0, 0.7f, 0.9f, TestName = "An empty reel is crossed out")]
    public void RefusedShotIsExplained(int column, int row, float atLeast, float atMost)
    {
        string before = _game.BoardText;
        _game.Tap(column, row);
        _game.RunUntil(LuStateShowingBadMove.Name, maxSeconds: 0.2f);
        // The clock is read once the refusal is showing, so the range covers only the explanation
        // and not the tap before it.
        double start = _game.Test.Host.Clock.Now;
        _game.RunUntil(LuStateWaitingForAction.Name, maxSeconds: 3f);
        Assert.That(_game.Test.Host.Clock.Now - start, Is.InRange(atLeast, atMost));
        Assert.That((_game.BoardText, _game.FindDifferences()), Is.EqualTo((before, "")));
    }

    [Test]
    public void ReelAimsAtItsColumnWhereverTheFingerIs()
    {
        _game.PointAtReel(1);
        _game.Test.SetPressed(true);
        _game.Step(2);
        // From here on the finger only chooses the row. It moves to column 5, yet the checks look
        // at column 1.
        Assert.That((_game.State, _game.Reels.HighlightedColumn), Is.EqualTo((LuStateShowingPotentialMoveFromReel.Name, 1)));
        _game.PointAt(5, 0);
        _game.Step(2);
        _game.PointAt(5, 2);
        _game.Step(2);
        Assert.That((IsShaking(2, 2), SquareAt(2), SquareAt(0)), Is.EqualTo((true, "RolledOver", "Hidden")), "there is no square under the maker");
        _game.Test.SetPressed(false);
        _game.RunUntil(LuStateMatching.Name, maxSeconds: 1f);
        // The shot has used up the reel's gem and cleared the highlight, for which -1 means no
        // column.
        Assert.That((_game.Reels.HighlightedColumn, _game.Logic.Reels.GetGemAt(1, 0, 0) is null), Is.EqualTo((-1, true)));

        string? SquareAt(int row) => _game.Board.GetSquareAnimator(1, row, 0).GetCurrentAnimationName();
    }

    [Test]
    public void TappedReelMarksItsColumnUntilTheNextTap()
    {
        // The same tap is expected to switch the mark on in the first round and off in the second.
        foreach (int marked in (int[])[1, -1])
        {
            _game.PointAtReel(1);
            _game.Test.SetPressed(true);
            _game.Step(2);
            _game.Test.SetPressed(false);
            _game.Step(2);
            bool isMarked = _game.Board.GetSquareAnimator(1, 5, 0).ColumnSelectionAnimator.IsIn;
            Assert.That((_game.State, _game.Reels.HighlightedColumn, isMarked), Is.EqualTo((LuStateWaitingForAction.Name, marked, marked == 1)));
            _game.Logic.BoardButtonStates[1, 5] = LuGameLogic.UIElementState.Disabled; // its mark has to go all the same
        }
    }

    /// <summary>
    /// Compares the name of the running animation with that of the enum member. The position needs
    /// a view, because a null one would be dereferenced.
    /// </summary>
    private bool IsShaking(int column, int row) =>
        _game.Board.GetViewForPosition(column, row, 0)!.GetViewForPieceIndex(0).GetAnimator(0).GetCurrentAnimationName() == nameof(PieceState.ShowingPotentialMatch);
}
