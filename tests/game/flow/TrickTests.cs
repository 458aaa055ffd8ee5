/*
 * Checks the hammer, the shifter, the choice of a superwild's colour and the boosts by playing on
 * one drawn board. A test calls Start, which fills _game, then changes states with Go, taps or
 * drags, lets frames pass and compares state, stock and board. Waiting reads the running game, so
 * it can be used only after Start. When a test is over, the tear-down demands that no failure was
 * noted and that the screen agrees with the rules.
 */
using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Flow;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Tests.Flow;

/// <summary>Tests the player's options besides shooting: tricks, boosts and a superwild's colour.</summary>
public sealed class TrickTests
{
    /// <summary>
    /// Squares are counted as column, then row from the top, both from 0. The tests rely on the
    /// stone s at (3, 2), the superwild $ at (3, 3), the purple gem to its right at (4, 3) and the
    /// hole # at (2, 4).
    /// </summary>
    private const string Board = "G B G B G B G / B G B G B G B / G B R s G B G / B G B $ P G B / G B # G B G B / B G B G B G B / G B G B G B G / B G B G B G B";

    private HeadlessGame _game = null!;

    private static LuPlayerData Player => LuPlayerManager.Data;

    /// <summary>
    /// The cast throws in other states, so a trigger has to be taken while the game still waits for
    /// an action.
    /// </summary>
    private LuStateWaitingForAction Waiting => (LuStateWaitingForAction)ZoApplication.Instance.StateMachine.ActiveState;

    [TearDown]
    public void NothingWentWrong() => Assert.That((_game.Failures, _game.FindDifferences()), Is.EqualTo(("", "")));

    [Test]
    public void HammerBreaksAPiece()
    {
        Start();
        _game.Go(Waiting.TriggerWaitingForHammer());
        _game.Tap(2, 4); // a hole
        _game.Step(40);
        // A tap on the hole costs nothing and keeps the hammer in hand: the stock is still 3, and
        // the blow on the stone below brings it to 2.
        Assert.That((_game.State, Player.GetPowerupTotal(ConsumableType.Hammer)), Is.EqualTo((LuStateWaitingForHammer.Name, 3)));

        // Fetched before the blow, because afterwards the square can't tell which gem stood there.
        // FindGem answers with X = -1 once the gem is off the board.
        var stone = _game.Logic.Board.GetGemAt(3, 2, 0);
        _game.Tap(3, 2);
        _game.Step(3);
        _game.RunUntil(LuStateWaitingForAction.Name, maxSeconds: 10f);
        Assert.That((_game.Logic.Board.FindGem(stone!).X, Player.GetPowerupTotal(ConsumableType.Hammer)), Is.EqualTo((-1, 2)));
    }

    [TestCase("P B R . . Y G", 2, 4, "PB..RYG", TestName = "A gem moves to an empty reel")]
    [TestCase("P B . . R Y G", 4, 0, "RB..PYG", TestName = "Two gems change their reels")]
    [TestCase("P B . R . Y G", 3, 3, "PB.R.YG", TestName = "A drop where it began changes nothing")]
    public void ShifterMovesAReelGem(string before, int from, int to, string expected)
    {
        Start();
        _game.SetReels(before);
        _game.Go(Waiting.TriggerWaitingForShifter());
        _game.PointAtReel(from);
        _game.Test.SetPressed(true);
        _game.Step(3);
        _game.PointAtReel(to);
        _game.Step(3);
        _game.Test.SetPressed(false);
        _game.Step(90);

        // Dragging from reel 4 to reel 0 swaps R and P, so "PB..RYG" becomes "RB..PYG" and the
        // stock falls from 3 to 2. Dropping on reel 3 where the drag began leaves 3, and the
        // shifter stays active.
        bool isUsed = from != to;
        string reels = "";
        for (int x = 0; x < 7; x++)
            reels += _game.Logic.Reels.GetGemAt(x, 0, 0)?.GetMatchTag().ToString()[0] ?? '.';
        Assert.That((reels, Player.GetPowerupTotal(ConsumableType.Shifter)), Is.EqualTo((expected, isUsed ? 2 : 3)));
        Assert.That(_game.State, Is.EqualTo(isUsed ? LuStateWaitingForAction.Name : LuStateWaitingForShifter.Name));
        if (!isUsed)
            _game.Go(new LuStateWaitingForAction());
    }

    [TestCase(4, 3, "Purple", TestName = "A superwild takes its neighbour's colour")]
    [TestCase(3, 3, null, TestName = "A second tap on the superwild takes the choice back")]
    public void SuperwildLetsThePlayerChoose(int column, int row, string? color)
    {
        Start();
        using var choice = TestPackage.Switch(LuGameConfig.Instance.ChooseSuperwildColor, isOn: true);
        _game.Tap(3, 3);
        _game.Step(4);
        Assert.That(_game.State, Is.EqualTo(LuStateChoosingSuperwildColor.Name), "the tap that opens the choice decides nothing");
        // Taken before the choice, since a superwild that got its colour leaves this square.
        var superwild = _game.Logic.Board.GetGemAt(3, 3, 0)!.GetTopmostPiece()!;
        _game.Tap(column, row);
        _game.PointAt(0, 0); // before the next frame
        _game.Step(3);
        _game.RunUntil(LuStateWaitingForAction.Name, maxSeconds: 10f);
        // For Purple the tags must contain "SuperwildPurple". A null adds nothing to the text, so
        // it is the next check, that the piece still stands on its square, that decides the case
        // of the second tap.
        Assert.That(superwild.GetAllTags().ToString().Contains("Superwild" + color, StringComparison.Ordinal), Is.True);
        Assert.That(_game.Logic.Board.GetGemAt(3, 3, 0)!.GetTopmostPiece() == superwild, Is.EqualTo(color is null));
    }

    [Test]
    public void BoostsComeBeforeTheFirstTurn()
    {
        Start(() =>
        {
            foreach (var boost in (ConsumableType[])[ConsumableType.StartBomb, ConsumableType.StartRockets, ConsumableType.StartBurst, ConsumableType.StartSuperwild, ConsumableType.DoubleLaser])
                Player.EnableBoost(boost, enabled: true);
        });
        // The groups add up to 1 + 2 + 2 + 2 = 7. The double laser is not among them and is asked
        // for separately.
        int tappable = _game.Logic.Board.CountGemGroups(LuGemFilter.RequireTag(LuGemPiece.Tag.Tappable), onlyGemLevel: true);
        Assert.That((tappable, _game.Logic.HasDoubleLaser()), Is.EqualTo((7, true)), "a bomb, two rockets, a rocket and a bomb, two superwilds");
    }

    private void Start(Action? prepare = null)
    {
        _game = HeadlessGame.Start(TestLevel.Draw(Board), seed: 1, prepare);
        _game.Step(2);
    }
}
