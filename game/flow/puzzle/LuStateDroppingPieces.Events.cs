using System.Numerics;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Flow;

/// <summary>Converts the rules' single steps into falls, each with its start time.</summary>
public partial class LuStateDroppingPieces
{
    /// <summary>In squares per second.</summary>
    private const float SpeedOfNewPieces = 10f;

    /// <summary>The rules add many short durations, so two equal moments may differ by this much.</summary>
    private const float SameMoment = 0.0001f;

    /// <summary>The end of the fall described by a record, in seconds after the drop began.</summary>
    public float GetEndTime(LuMoveResults? moveResults)
    {
        if (moveResults is not (LuMoveResultsGemGroupMoved or LuMoveResultsGemPieceCreated))
            return 0f;
        var (from, to, speed) = GetWay(moveResults);
        return moveResults.TotalTime + Vector3.Distance(_puzzleBoardView.GetAlignerForPoint(from), _puzzleBoardView.GetAlignerForPoint(to)) / speed;
    }

    /// <summary>
    /// The index of the event whose fall the record continues, in the same direction and without a pause. −1 if there is none.
    /// </summary>
    public int GetIndexOfPredecessorEvent(List<TimingEvent> eventQueue, LuMoveResults moveResults) =>
        moveResults is LuMoveResultsGemGroupMoved moved ? eventQueue.FindIndex(planned => GoesOn(planned, moved)) : -1;

    private static (ZoPointInt3d From, ZoPointInt3d To, float Speed) GetWay(LuMoveResults record) => record switch
    {
        LuMoveResultsGemGroupMoved moved => (moved.InitialPosition, moved.FinalPosition, moved.Speed),
        LuMoveResultsGemPieceCreated created => (
            created.MakerPosition == LuBoard.NoSquare ? created.InitialPosition + ZoPointInt3d.Up : created.MakerPosition,
            created.InitialPosition,
            SpeedOfNewPieces),
        _ => throw new ArgumentException($"Nothing falls here: {record}", nameof(record)),
    };

    private static LuGemGroup GetGem(LuMoveResults record) =>
        record is LuMoveResultsGemGroupMoved moved ? moved.MovedGem : ((LuMoveResultsGemPieceCreated)record).OwnerGroup;

    private static ZoPointInt3d GetDirection(LuMoveResults record)
    {
        var (from, to, _) = GetWay(record);
        var way = to - from;

        // Falls over missing squares are treated like any other fall.
        return way is { X: 0, Y: >= 2 } ? ZoPointInt3d.Down : way;
    }

    private bool GoesOn(TimingEvent planned, LuMoveResultsGemGroupMoved moved) =>
        planned.LastActionToAnimate is { } last && GetGem(last) == moved.MovedGem
        && MathF.Abs(GetEndTime(last) - moved.DeltaTime) < SameMoment
        && GetDirection(last) == GetDirection(moved);

    private List<TimingEvent> BuildEventQueue()
    {
        var queue = new List<TimingEvent>();
        var lastOfMaker = new Dictionary<ZoPointInt3d, TimingEvent>();
        for (int i = 0; i < _dropResults.GetNumberOfResultingActions(); i++)
        {
            var record = _dropResults.ResultingAction(i);
            if (record is not (LuMoveResultsGemGroupMoved or LuMoveResultsGemPieceCreated))
                continue;
            if (GetIndexOfPredecessorEvent(queue, record) is >= 0 and var predecessor)
            {
                queue[predecessor].LastActionToAnimate = record;
                queue[predecessor].EndTime = GetEndTime(record);
                continue;
            }

            var planned = new TimingEvent(record.DeltaTime, GetEndTime(record), GetGem(record)) { FirstActionToAnimate = record, LastActionToAnimate = record };
            if (record is LuMoveResultsGemGroupMoved moved)
            {
                planned.GemView = _puzzleBoardView.GetViewForGemAt(moved.InitialPosition, planned.Gem) ?? _puzzleBoardView.GetViewForGem(planned.Gem);
            }
            else if (record is LuMoveResultsGemPieceCreated { MakerPosition: var maker })
            {
                // All pieces of a group arrive with the first one.
                if (queue.Exists(other => other.Gem == planned.Gem))
                    continue;
                if (maker != LuBoard.NoSquare)
                {
                    planned.MakerStart = !lastOfMaker.ContainsKey(maker);
                    lastOfMaker[maker] = planned;
                }
            }
            queue.Add(planned);
        }
        foreach (var last in lastOfMaker.Values)
            last.MakerStop = true;
        return queue;
    }

    /// <summary>Lets the group land, unless it continues to fall in another direction.</summary>
    private static void PlanLanding(List<TimingEvent> events, int index, float time)
    {
        var fall = events[index];
        if (events.FindIndex(index + 1, later => later.Gem == fall.Gem) >= 0)
            return;
        int place = events.FindIndex(index + 1, later => later.Time > time);
        events.Insert(place < 0 ? events.Count : place, new TimingEvent(time, time, fall.Gem) { GemView = fall.GemView, Diagonal = fall.Diagonal, Left = fall.Left });
    }

    /// <summary>An event of the drop: a group starts to fall, or it lands.</summary>
    public sealed class TimingEvent(float time, float endTime, LuGemGroup gem)
    {
        /// <summary>In seconds after the drop began, like <see cref="EndTime"/>.</summary>
        public float Time { get; } = time;

        /// <summary>The end of the fall that begins here.</summary>
        public float EndTime { get; set; } = endTime;

        public LuGemGroup Gem { get; } = gem;

        /// <summary>The group's view. A new group gets it on arrival.</summary>
        public LuGemGroupView? GemView { get; set; }

        /// <summary>The first step of the fall, or null if the group lands here.</summary>
        public LuMoveResults? FirstActionToAnimate { get; init; }

        public LuMoveResults? LastActionToAnimate { get; set; }

        /// <summary>Whether the fall ends in another column.</summary>
        public bool Diagonal { get; set; }

        public bool Left { get; set; }

        /// <summary>Whether this is the first piece of its maker.</summary>
        public bool MakerStart { get; set; }

        /// <summary>Whether this is the last piece of its maker.</summary>
        public bool MakerStop { get; set; }
    }
}
