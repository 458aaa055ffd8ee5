/*
 * Checks how patterns change a board, how they wait in queues, and how the work that follows a
 * move is put in order. Some tests apply a LuPattern directly. Others add it to the level under a
 * name and queue that name, or write level events as JSON whose payloads do the queueing, and then
 * count the stones that were laid. A queue entry holds only the name, so the pattern has to be in
 * the level by the time the entry is taken out.
 */
using System.Linq;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Operation = Lumbrel.Rules.LuPattern.Operation;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Tests.Rules;

/// <summary>The pattern has a green gem in the left square and nothing in the right one.</summary>
public sealed class PatternTests
{
    /// <summary>
    /// What the empty right square of the pattern does depends on the operation: Overwrite clears B
    /// there, Replace leaves it. With the filter Blue, Overwrite skips the red square and clears
    /// only the blue one, so "R B" becomes "R .". In a picture the topmost piece of a square is
    /// written first.
    /// </summary>
    [TestCase(Operation.Overwrite, "iR B", null, "G .", TestName = "Overwrite leaves only the pattern")]
    [TestCase(Operation.Replace, "iR B", null, "G B", TestName = "Replace leaves the rest")]
    [TestCase(Operation.AddPieces, "R B", null, "GR B", TestName = "AddPieces puts it on top")]
    [TestCase(Operation.Delete, "iR B", null, ". B", TestName = "Delete takes all pieces")]
    [TestCase(Operation.DeletePieces, "iR B", Tag.Ice, "R B", TestName = "DeletePieces takes what the filter wants")]
    [TestCase(Operation.DeletePieces, "iR B", null, "iR B", TestName = "DeletePieces without a filter takes nothing")]
    [TestCase(Operation.Overwrite, "R B", Tag.Blue, "R .", TestName = "A filter spares the other squares")]
    public void PatternsChangeTheBoard(Operation operation, string picture, Tag? filter, string expected)
    {
        var board = new TestBoard(picture);
        var pattern = new LuPattern(new ZoPointInt2d(2, 1)) { ApplyOperation = operation, Filter = filter is { } tag ? LuGemFilter.RequireTag(tag) : null };
        pattern.Gems.InsertGemAt(new LuGemGroup { Pieces = { TestBoard.MakePiece('G') } }, 0, 0, 0);
        pattern.Apply(board.Board, ZoPointInt2d.Zero, ZoPointInt2d.Zero, 0f, false, false, board.Logic).Dispose();
        Assert.That(board.ToString(), Is.EqualTo(expected));
    }

    [Test]
    public void ABigObjectSurvivesItsOwnPattern()
    {
        var board = new TestBoard("R R R / R R R");
        var pattern = new LuPattern(new ZoPointInt2d(3, 2));
        // The object is inserted at one square but covers four. The pattern of 3 by 2 passes over
        // the other three as well, and they must not take away its parts.
        pattern.Gems.InsertGemAt(new LuGemGroup { GroupSize = new ZoPointInt2d(2, 2), Pieces = { TestBoard.MakePiece('T') } }, 0, 0, -5);
        pattern.Apply(board.Board, ZoPointInt2d.Zero, ZoPointInt2d.Zero, 0f, false, false, board.Logic).Dispose();
        // Looks at all six squares of the pattern on layer -5: i / 2 is the column and i % 2 the
        // row.
        var parts = Enumerable.Range(0, 6).Count(i => board.Board.GetGemAt(i / 2, i % 2, -5) is not null);
        Assert.That(parts, Is.EqualTo(4));
    }

    /// <summary>New gems that a pattern changes before their fall still arrive at the same place and time.</summary>
    [TestCase("Nothing", TestName = "A fall without a pattern")]
    [TestCase("Stone", TestName = "Another piece falls in the place of a new gem")]
    [TestCase("Ice Thaw", TestName = "A new gem falls that gets ice and loses it again")]
    public void PatternsBeforeTheFallStayUnseen(string names)
    {
        var logic = new PlayedGame(PlayedGame.Load("Plain"), seed: 1).Logic;
        AddPattern("Stone", 's', Operation.Replace, null);
        AddPattern("Ice", 'i', Operation.AddPieces, null);
        AddPattern("Thaw", 'i', Operation.DeletePieces, LuGemFilter.RequireTag(Tag.Ice));
        // No pattern is called "Nothing", so that case shows the plain fall with which the others
        // must agree. "Ice Thaw" queues two patterns for the same square, and Thaw has to come
        // second to find the ice.
        foreach (string name in names.Split(' '))
            logic.QueuedPatterns_BeforePieceDrop.Add(new(name, new ZoPointInt2d(2, 1), default, logic.Board, 0f, false, false));
        // Two holes are left in column 2. The gem for (2,1) starts at (2,0) and travels one
        // square, while the one for (2,0) is already in place, so there is a single record of a
        // move.
        logic.Board.RemoveGemAt(2, 0, 0);
        logic.Board.RemoveGemAt(2, 1, 0);

        using var drop = logic.DropPieces();
        var gem = logic.Board.GetGemAt(2, 1, 0);
        // Single also fails if the ice that came and went left a second record for this group.
        var created = drop.GetResultingActions<LuMoveResultsGemPieceCreated>().Single(record => record.OwnerGroup == gem);
        var moved = drop.GetResultingActions<LuMoveResultsGemGroupMoved>().Single();
        Assert.That((created.DeltaTime, created.InitialPosition), Is.EqualTo((0f, new ZoPointInt3d(2, 0, 0))));
        Assert.That((moved.MovedGem, moved.FinalPosition), Is.EqualTo((gem, new ZoPointInt3d(2, 1, 0))));
        Assert.That(gem!.GetPieceAt(0).HasTag(Tag.Stone), Is.EqualTo(names == "Stone"));

        void AddPattern(string name, char piece, Operation operation, LuGemFilter? filter)
        {
            var pattern = new LuPattern(new ZoPointInt2d(1, 1)) { Name = name, ApplyOperation = operation, Filter = filter };
            pattern.Gems.InsertGemAt(new LuGemGroup { Pieces = { TestBoard.MakePiece(piece) } }, 0, 0, 0);
            logic.LevelDefinition.AddNamedPattern(pattern);
        }
    }

    [Test]
    public void WaitingPatternsComeOneByOne()
    {
        var logic = new PlayedGame(PlayedGame.Load("Plain"), seed: 1).Logic;
        logic.LevelDefinition.AddNamedPattern(new LuPattern(new ZoPointInt2d(1, 1)) { Name = "Hole" });
        // The order matters: the unknown name stands first and the pattern for the reels before
        // the one for the board, so the search has to get past both.
        foreach (var (name, board) in new[] { ("Nowhere", logic.Board), ("Hole", logic.Reels), ("Hole", logic.Board) })
            logic.QueuedPatterns_WaitForAction.Add(new(name, default, default, board, 0f, false, false));
        var queue = logic.QueuedPatterns_WaitForAction;
        using var first = logic.DequeueOnePattern(queue, boardPattern: true) as LuMoveResultsApplyPattern;
        // Of three entries the unknown one is dropped and the one for the board is taken. The one
        // for the reels keeps its place, and only a call with boardPattern: false gets it.
        Assert.That((first?.WhichBoard, queue.Count), Is.EqualTo((logic.Board, 1)), "a name that the level doesn't know is passed over");
        Assert.That(logic.DequeueOnePattern(queue, boardPattern: true), Is.Null);
        Assert.That(logic.DequeueOnePattern(queue, boardPattern: false), Is.Not.Null);
    }

    /// <summary>
    /// Fourteen patterns are queued at the start of the level, and each of the next fourteen is queued by the previous one.
    /// </summary>
    [Test]
    public void ALevelLaysAsManyPatternsAsItQueues()
    {
        var numbers = Enumerable.Range(0, 14);
        // "Many" lays stones 0 to 13. "Next0" waits for 14 stones and lays number 14, which makes
        // 15 and wakes "Next1", and so on until "Next13" finds 27 and lays the last of the 28.
        string events = $$"""
            "Many": { "Conditions": [ { "_type": "LevelStart", "_value": {} } ], "Payloads": [ {{string.Join(", ", numbers.Select(i => LayStone("LevelStart", i)))}} ] },
            {{string.Join(", ", numbers.Select(i => $$""" "Next{{i}}": { "Conditions": [ {{HasStones(14 + i)}} ], "Payloads": [ {{LayStone("WaitForAction", 14 + i)}} ] }"""))}}
            """;
        Assert.That(CountStones(new PlayedGame(TestLevel.Draw(".", events), seed: 1)), Is.EqualTo(28));
    }

    [Test]
    public void AnEventThatQueuesPatternsForEverWaitsForThePlayer()
    {
        var host = TestPackage.Restart();
        // A requirement of 0 stones is met from the start, and LimitFiring is off, so nothing in
        // the event itself ends the chain.
        string events = $$""" "Ever": { "LimitFiring": false, "Conditions": [ {{HasStones(0)}} ], "Payloads": [ {{LayStone("WaitForAction", 0)}} ] }""";
        var played = new PlayedGame(TestLevel.Draw(".", events), seed: 1);
        Assert.That((CountStones(played), played.Logic.QueuedPatterns_WaitForAction.Count), Is.EqualTo((1, 0)));
        Assert.That(host.Lines.Count(static line => line.Contains("event \"Ever\" queues a pattern again and again", StringComparison.Ordinal)), Is.EqualTo(1));
        // An action of the player lets the event queue once more, and that pattern is now waiting.
        played.Logic.OnUIAction(LuMoveResultsUIAction.Reason.ContinueButton, default).Dispose();
        Assert.That(played.Logic.QueuedPatterns_WaitForAction, Has.Count.EqualTo(1));
    }

    /// <summary>
    /// Squares are numbered along rows of seven: 15 gives the offsets 1 and 2. The level must know
    /// a pattern called "Stone", because an unknown name is passed over.
    /// </summary>
    private static string LayStone(string phase, int square) =>
        $$"""{ "_type": "QueuePattern", "_value": { "PatternName": "Stone", "Phase": "{{phase}}", "OffsetX": {{square % 7}}, "OffsetY": {{square / 7}} } }""";

    private static string HasStones(int atLeast) => $$"""
        { "_type": "Population", "_value": { "Requirement": {{atLeast}}, "Filter": { "RootNode": { "LeftOperand": { "_type": "Tag", "_value": "Stone" } } } } }
        """;

    private static int CountStones(PlayedGame game) => game.Logic.Board.CountGemGroups(LuGemFilter.RequireTag(Tag.Stone), onlyGemLevel: true);

    /// <summary>Stages run in their order, with a drop between the first one and the others.</summary>
    [Test]
    public void ObstaclesActInStages()
    {
        var board = new TestBoard("R");
        var told = new List<string>();
        LuGameLogic.PostMoveAction Act(string name) => (parameters, _) =>
        {
            // The count tells how many scheduled sources one call receives. Two ices were
            // scheduled and one was eaten, so "ice1" is right and "ice2" would mean that the lost
            // source still acts.
            told.Add(name + parameters.Count);
            return LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.PlaceHolder);
        };
        var eaten = new LuGemPiece();
        board.ShootOnly('R', 3, 3).Dispose();
        board.Logic.SchedulePostMoveAction(LuGameLogic.PostMoveStage.SpreadIce, Act("ice"), new LuGemPiece(), "a");
        board.Logic.SchedulePostMoveAction(LuGameLogic.PostMoveStage.SpreadIce, Act("ice"), eaten, "b");
        board.Logic.SchedulePostMoveAction(LuGameLogic.PostMoveStage.Chomp, Act("chomp"), new LuGemPiece(), "c");
        board.Logic.PostMoveSourceDestroyed(eaten);

        // Tuples are evaluated from left to right, so needsDrop is read after the call that sets
        // it. Chomp was scheduled last but runs first, and it alone asks for a drop.
        Assert.That((board.Logic.CheckPostMoveActions(out bool needsDrop) is not null, needsDrop), Is.EqualTo((true, true)));
        Assert.That((board.Logic.CheckPostMoveActions(out needsDrop) is not null, needsDrop), Is.EqualTo((true, false)));
        Assert.That(board.Logic.CheckPostMoveActions(out needsDrop), Is.Null);
        Assert.That(told, Is.EqualTo(new[] { "chomp1", "ice1" }));
    }
}
