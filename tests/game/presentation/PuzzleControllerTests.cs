/*
 * Tests what the puzzle controller does over time beside the playback of moves: score flashes,
 * scripted animations and the hint timer. SetUp makes a fresh screen with flashes whose names give
 * away their base scores. The tests then call the controller, step the time and read the flashes,
 * the current animations or the timer. The delays are short, so the numbers of steps have to fit
 * the length of a frame.
 */
using System.Numerics;
using Lumbrel.Presentation;
using static Lumbrel.Data.LuEventPayloadRunAnimation;

namespace Lumbrel.Tests.Presentation;

public sealed class PuzzleControllerTests : ViewTest
{
    private PlaybackScreen _screen = null!;

    [SetUp]
    public void MakeScreen()
    {
        _screen = new PlaybackScreen(Test, Frame, new TestBoard("R G").Logic);
        // The smallest base score that isn't below the score wins, so 250 takes 500 and 100 takes
        // 100. Above 500 there is no flash.
        _screen.Board.NormalScoreFlashes = [_screen.MakeFlash(100), _screen.MakeFlash(200), _screen.MakeFlash(500)];
        // These are used after the victory, when half the score is compared: 250 counts as 125 and
        // takes 201, but the flash still shows 250.
        _screen.Board.DoubledScoreFlashes = [_screen.MakeFlash(101), _screen.MakeFlash(201)];
        // A score from a goal uses this flash whatever its size, except for 0, which shows
        // nothing.
        _screen.Board.GoalScoreFlashPrefab = _screen.MakeFlash(7).FlashPrefab;
    }

    [TestCase(250, false, false, "Flash 500: 250")]
    [TestCase(100, false, false, "Flash 100: 100")]
    [TestCase(250, true, false, "Flash 201: 250", TestName = "After the victory half the score chooses the flash")]
    [TestCase(250, true, true, "Flash 7: 250")]
    [TestCase(501, false, false, "")]
    [TestCase(0, false, true, "")]
    public void ScoreChoosesItsFlash(int score, bool isWon, bool fromGoal, string expected)
    {
        _screen.Logic.Board.VictoryMode = isWon;
        _screen.Controller.AddScoreFlash(score, new Vector3(1, 2, 0), 0f, fromGoal);
        Assert.That(_screen.Flashes, Is.EqualTo(expected));
    }

    [Test]
    public void LateFlashesAppearInTheirTurnAndAllGo()
    {
        _screen.Controller.AddScoreFlash(30, Vector3.Zero, 0.25f, fromGoal: false);
        _screen.Controller.AddScoreFlash(10, Vector3.Zero, 0f, fromGoal: false);
        _screen.Controller.AddScoreFlash(20, Vector3.Zero, 0.125f, fromGoal: false);
        // The flash for 30 was requested first, but it isn't visible before its delay is over.
        Assert.That(_screen.Flashes, Is.EqualTo("Flash 100: 10"));
        Step(2);
        Assert.That(_screen.Flashes, Is.EqualTo("Flash 100: 10, Flash 100: 20"));
        Step(2);
        // The order is that of the requests and not of the appearance, because Flashes goes
        // through the children of the board.
        Assert.That(_screen.Flashes, Is.EqualTo("Flash 100: 30, Flash 100: 10, Flash 100: 20"));
        Step(30);
        Assert.That(_screen.Flashes, Is.Empty);

        // The loop for delayed flashes has ended. The next one starts it again.
        _screen.Controller.AddScoreFlash(40, Vector3.Zero, 0.1f, fromGoal: false);
        Step(3);
        Assert.That(_screen.Flashes, Is.EqualTo("Flash 100: 40"));
        _screen.Controller.RemoveAllScoreFlashes();
        Step();
        Assert.That(_screen.Flashes, Is.Empty);
    }

    [Test]
    public void ScriptedAnimationsWaitForOneAnotherAsTheySay()
    {
        var board = _screen.Board.ListAnimator = MakeList("Board");
        var hud = _screen.Hud.ListAnimator = MakeList("Hud");
        // The lists belong together by index: the number of the animation, whether the hud plays
        // it instead of the board, and whether it waits for the one before it.
        List<int> numbers = [0, 1, 1];
        // The second animation waits for the first. The third doesn't wait for the second.
        _screen.Controller.UpdateCustomAnimations(
            numbers, [false, false, true], [false, true, false], [TrickType.None, TrickType.None, TrickType.None], [0, 0, 0]);
        // The controller empties the list that it is given. The third animation is for the idle
        // hud and waits for nobody, but it still can't overtake the second.
        Assert.That((numbers.Count, GetNumber(board), GetNumber(hud)), Is.EqualTo((0, 0, -1)));
        Step(3);
        Assert.That((GetNumber(board), GetNumber(hud)), Is.EqualTo((0, -1)));
        Step(2);
        // Once the first animation is over, the second and the third start together.
        Assert.That((GetNumber(board), GetNumber(hud)), Is.EqualTo((1, 1)));

        // Both entries use the same clip, so the last character of the name has to tell them
        // apart. This works for numbers of one digit, and -1 means that nothing is played.
        static int GetNumber(LuListBasedAnimator animator) => animator.CurrentAnimation.Name is { Length: > 0 } name ? name[^1] - '0' : -1;
    }

    [Test]
    public void HintTimerFiresOnce()
    {
        var controller = _screen.Controller;
        Assert.That((controller.IsHintTimerRunning(), controller.HasHintTimerFired()), Is.EqualTo((false, false)));
        controller.StartHintTimer(0.125f);
        Assert.That((controller.IsHintTimerRunning(), controller.HasHintTimerFired()), Is.EqualTo((true, false)));
        Step(2);
        // A timer that has fired no longer counts as running.
        Assert.That((controller.IsHintTimerRunning(), controller.HasHintTimerFired()), Is.EqualTo((false, true)));
        // Cancelling also clears the fact that the timer has fired.
        controller.CancelHintTimer();
        Assert.That((controller.IsHintTimerRunning(), controller.HasHintTimerFired()), Is.EqualTo((false, false)));
    }

    private LuListBasedAnimator MakeList(string name) => Test.Read($$"""
        { "name": "{{name}}", "LuListBasedAnimator": { "AnimationList": ["Test/Hop.clip", "Test/Hop.clip"], "AudioClipList": [null, null] }, "children": [ { "name": "Art" } ] }
        """).Get<LuListBasedAnimator>()!;
}
