/*
 * Keeps the mixes, events and patterns of a level in lists that are searched by name or read by
 * index. MakeFromConfig builds it from the level's file, and MakeCopyForAI makes a copy for
 * simulated play that has its own mixes and events. During play, ProcessTurnStart resets the
 * events' limit per turn, and ProcessMoveResults feeds them the records of a step. Changes of
 * activity wait in QueuedEventChanges until all events have seen the current record.
 */
using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>
/// The level being played: its mixes, events and patterns by name. It also passes the records of each step to the events.
/// </summary>
public sealed class LuLevelDefinition
{
    private static readonly LuGemFilter _spawnerFilter = LuGemFilter.RequireTag(LuGemPiece.Tag.Spawner);

    /// <summary>
    /// The order of the lists is the order of the indices, and for events also the order in which
    /// they receive a record.
    /// </summary>
    private readonly List<LuGemMix> _namedMixTable = [];
    private readonly List<LuGameEvent> _namedEventTable = [];
    /// <summary>
    /// Not read-only, because MakeCopyForAI replaces these three lists in the copy with the
    /// original's.
    /// </summary>
    private List<LuPattern> _namedPatternTable = [];
    private List<string> _boardMixes = [];
    private List<string> _reelMixes = [];

    public readonly record struct EventStatus(string EventName, bool Enabled);

    /// <summary>Changes of events' activity, applied after all events have received the current record.</summary>
    public List<EventStatus> QueuedEventChanges { get; } = [];

    public List<string> BoardMixes => _boardMixes;
    public List<string> ReelMixes => _reelMixes;

    public static LuLevelDefinition MakeFromConfig(LuConfigLevel configLevel)
    {
        var definition = new LuLevelDefinition();
        float wildMultiplier = configLevel.MultiplyWilds.IsNullOrUndefined ? 1f : configLevel.MultiplyWilds.Value;
        foreach (string key in configLevel.GemMixTable.Keys)
            definition.AddNamedMix(LuGemMix.MakeFromConfig(key, configLevel.GemMixTable[key], wildMultiplier));
        foreach (string key in configLevel.EventTable.Keys)
            definition.AddNamedEvent(LuGameEvent.MakeFromConfig(key, configLevel.EventTable[key]));
        foreach (string key in configLevel.PatternTable.Keys)
            definition.AddNamedPattern(LuPattern.MakeFromConfig(key, configLevel.PatternTable[key]));
        foreach (var name in configLevel.BoardMixNames)
            definition._boardMixes.Add(name.Value ?? "");
        foreach (var name in configLevel.ReelMixNames)
            definition._reelMixes.Add(name.Value ?? "");
        return definition;
    }

    /// <summary>
    /// The dictionary maps originals to their copies, so that a second request with the same
    /// dictionary returns the same copy.
    /// </summary>
    public LuLevelDefinition MakeCopyForAI(Dictionary<object, object> originalsAndCopies)
    {
        if (originalsAndCopies.TryGetValue(this, out var known))
            return (LuLevelDefinition)known;
        // The name lists and patterns are shared, so adding a pattern to the copy also adds it to
        // the original. Queued changes aren't taken over: the copy starts with an empty queue.
        var copy = new LuLevelDefinition { _boardMixes = _boardMixes, _reelMixes = _reelMixes, _namedPatternTable = _namedPatternTable };
        foreach (var mix in _namedMixTable)
            copy._namedMixTable.Add(mix.MakeCopyForAI(originalsAndCopies));
        foreach (var gameEvent in _namedEventTable)
            copy._namedEventTable.Add(gameEvent.MakeCopyForAI(originalsAndCopies));
        // Entered only after the mixes and events are copied, so a lookup of this definition
        // during their copying doesn't find it yet.
        originalsAndCopies[this] = copy;
        return copy;
    }

    public void AddNamedMix(LuGemMix mix) => Put(_namedMixTable, GetNamedMix(mix.Name), mix);
    public void AddNamedEvent(LuGameEvent myEvent) => Put(_namedEventTable, GetNamedEvent(myEvent.Name), myEvent);
    public void AddNamedPattern(LuPattern myPattern) => Put(_namedPatternTable, GetNamedPattern(myPattern.Name), myPattern);

    /// <summary>
    /// Searches from the front and returns null for an unknown name, unlike the overload with an
    /// index, which throws if the index is out of range.
    /// </summary>
    public LuGemMix? GetNamedMix(string? name)
    {
        foreach (var mix in _namedMixTable)
        {
            if (mix.Name == name)
                return mix;
        }
        return null;
    }

    public LuGemMix GetNamedMix(int index) => _namedMixTable[index];
    public int GetNamedMixCount() => _namedMixTable.Count;

    public LuGameEvent? GetNamedEvent(string? name)
    {
        foreach (var gameEvent in _namedEventTable)
        {
            if (gameEvent.Name == name)
                return gameEvent;
        }
        return null;
    }

    public LuGameEvent GetEvent(int index) => _namedEventTable[index];
    public int GetNamedEventCount() => _namedEventTable.Count;

    public LuPattern? GetNamedPattern(string? name)
    {
        foreach (var pattern in _namedPatternTable)
        {
            if (pattern.Name == name)
                return pattern;
        }
        return null;
    }

    public LuPattern GetPattern(int index) => _namedPatternTable[index];
    public int GetNamedPatternCount() => _namedPatternTable.Count;

    /// <summary>Starts a new turn, in which events limited to once per turn can fire again.</summary>
    public void ProcessTurnStart()
    {
        foreach (var gameEvent in _namedEventTable)
            gameEvent.FiredThisTurn = false;
    }

    /// <summary>Passes every record of a step to every event, in playback order. Records added meanwhile aren't included.</summary>
    public void ProcessMoveResults(LuMoveResults? results, LuGameLogic logic)
    {
        if (results is null)
            return;
        foreach (var result in results.GetFlattenedResultTree())
        {
            // The obstacle progress and the key count are updated before the events run, so an
            // event that reads them sees the current record included.
            logic.UpdateObstacleProgress(result);
            if (result is LuMoveResultsGemPieceDestroyed destroyed && destroyed.DestroyedGemPiece.HasTag(LuGemPiece.Tag.Key))
                logic.KeysCollected++;
            // Events must not be added to the table during this loop, because changing a list
            // while it is enumerated throws an exception.
            foreach (var gameEvent in _namedEventTable)
                gameEvent.ProcessMoveResults(result, logic);
            // Applied between records: if record 1 makes one event enable another, the other's
            // Active is still unchanged for all of record 1 and is set before record 2.
            ApplyQueuedEventChanges();
        }
    }

    /// <summary>All gem groups that a mix can produce. Spawners are replaced with the contents of their mixes.</summary>
    public List<LuGemGroup> GetAllGemsFromPieceMix(string mixName, bool skipDisabled)
    {
        var gems = new List<LuGemGroup>();
        CollectGems(mixName, skipDisabled, gems, []);
        return gems;
    }

    /// <summary>
    /// A different item with the same name is removed and the new one goes to the end. With A and B
    /// in the table, a new A gives the order B, A, so indices can shift.
    /// </summary>
    private static void Put<T>(List<T> table, T? sameName, T item) where T : class
    {
        if (sameName is not null && !ReferenceEquals(sameName, item))
            table.Remove(sameName);
        table.Add(item);
    }

    private void ApplyQueuedEventChanges()
    {
        if (QueuedEventChanges.Count == 0)
            return;
        foreach (var change in QueuedEventChanges)
        {
            // Unknown names are ignored. Changes apply in the order of the queue, so if one event
            // is enabled and then disabled, it ends up disabled.
            if (GetNamedEvent(change.EventName) is { } gameEvent)
                gameEvent.Active = change.Enabled;
        }
        // Without this, the same changes would be applied again after the next record.
        QueuedEventChanges.Clear();
    }

    private void CollectGems(string mixName, bool skipDisabled, List<LuGemGroup> gems, HashSet<string> visited)
    {
        // Ends the recursion for mixes already expanded and for unknown names. With skipDisabled,
        // an inactive mix also hides whatever can be reached only through it.
        if (visited.Contains(mixName) || GetNamedMix(mixName) is not { } mix || (skipDisabled && !mix.Active))
            return;
        // Marked before its elements are read, so a mix whose spawner names the mix itself doesn't
        // recurse forever.
        visited.Add(mixName);
        for (int i = 0; i < mix.GetElementCount(); i++)
        {
            var gem = mix.GetGemForElement(i);
            bool hasSpawner = false;
            foreach (var piece in gem.Pieces)
            {
                if (!_spawnerFilter.Matches(piece))
                    continue;
                hasSpawner = true;
                foreach (string name in piece.GemMixNames)
                    CollectGems(name, skipDisabled, gems, visited);
            }
            // A group with a spawner is left out as a whole, including its other pieces. If a mix
            // has a red group and a spawner for a mix with a blue group, the result is red and
            // blue.
            if (!hasSpawner)
                gems.Add(gem);
        }
    }
}
