using System.Text;
using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>
/// Steps loops in the order in which they were started, then its child controllers. While it does, bodies may do anything: start,
/// pause, stop or restart loops, release handles, dispose the controller itself.
/// </summary>
public class ZoLoopController : IDisposable
{
    protected const string Tabs = "   ";
    private const int PassesOfAnInfiniteLoop = 10_000;

    private readonly bool _raisesFailures;
    private bool _pausedSelf;
    private bool _stoppedSelf;

    // The last loop that was left waiting, and the child loop it waits for. Only used by statistics and dumps.
    private ZoYield.ZoRunChildLoop? _yieldRunningLoop;
    private ZoLoopNode? _yieldRunningLoopParent;

    private string _name;

    public ZoLoopController(string name, bool stopOnEmpty) : this(name, stopOnEmpty, raisesFailures: false) { }

    /// <param name="raisesFailures">Whether an exception in a body ends its loop and is thrown to the code that steps the controller.
    /// Otherwise it is logged and the other loops continue.</param>
    internal ZoLoopController(string name, bool stopOnEmpty, bool raisesFailures)
    {
        ZoAssert.AssertIsNotNull(name);
        _name = name;
        StopOnEmpty = stopOnEmpty;
        _raisesFailures = raisesFailures;
        Id = ZoLoopHandle.GetNextId();
    }

    public string Name
    {
        get => _name;
        set
        {
            ZoAssert.AssertIsNotNull(value);
            _name = value;
        }
    }

    public int Id { get; }
    public IZoLoopRemoteControl? RemoteControl { get; set; }
    public IZoCustomYieldInstructionProcessor? YieldProcessor { get; set; }

    /// <summary>Whether the controller disposes itself after a step that leaves it without loops.</summary>
    public bool StopOnEmpty { get; }

    public string DeepName => ParentController is null ? Name : ParentController.DeepName + "->" + Name;

    public bool Paused
    {
        get => _pausedSelf
            || (ParentController is not null && ParentController.Paused)
            || (RemoteControl is not null && RemoteControl.IsPausingLoop());
        set => _pausedSelf = value;
    }

    public bool Stopped =>
        _stoppedSelf
        || (ParentController is not null && ParentController.Stopped)
        || (RemoteControl is not null && RemoteControl.IsStoppingLoop());

    public bool Playing => !Paused && !Stopped;
    public int Count => Loops.Count;

    protected LinkedList<ZoLoopNode> Loops { get; } = new();
    protected List<ZoLoopController> ChildContainers { get; } = [];
    protected ZoLoopController? ParentController { get; private set; }

    public int GetCountIncludingChildren()
    {
        int count = Count;
        foreach (var child in ChildContainers)
            count += child.Count;
        return count;
    }

    public void AddChild(ZoLoopController controller)
    {
        ZoAssert.AssertIsNotNull(controller);
        ZoAssert.AssertIsFalse(ChildContainers.Contains(controller));
        ChildContainers.Add(controller);
        controller.ParentController = this;
    }

    public ZoLoopHandleCreator AddLoop(ZoCoroutine action, string loopName) => AddLoop(ZoLoopNode.GetFromPool(action, loopName));

    public ZoLoopHandleCreator AddLoop(ZoSwitchLoop action, string loopName) => AddLoop(ZoLoopNode.GetFromPool(action, loopName));

    public ZoLoopHandleCreator AddLoop(ZoUpdateLoop action, string loopName) => AddLoop(ZoLoopNode.GetFromPool(action, loopName));

    public bool IsLoopActive(ZoLoopNode loop) => Playing && loop.Playing;

    /// <summary>Performs one step: steps each loop and each child, then removes the stopped ones.</summary>
    public void StepLoops()
    {
        // The next loop is read after each step, so that loops started meanwhile still run in this pass. The pass ends if the
        // stepped loop was removed from the list.
        for (var entry = Loops.First; entry is not null && Playing; entry = entry.List == Loops ? entry.Next : null)
            StepLoopInternal(entry.Value);

        for (int i = 0; i < ChildContainers.Count && Playing; i++)
            ChildContainers[i].StepLoops();

        RemoveStopped();
        if (StopOnEmpty && Count == 0)
            Dispose();
    }

    /// <summary>Sets the stop flag of each loop and each child; the next step removes them.</summary>
    public void StopAllLoops()
    {
        foreach (var loop in Loops)
            loop.Stop();
        foreach (var child in ChildContainers)
            child._stoppedSelf = true;
    }

    /// <summary>Ends all loops and child controllers. The controller can't be started again.</summary>
    public virtual void Dispose()
    {
        while (Loops.First is { } first)
        {
            first.Value.Dispose();
            if (first.List == Loops) // kept because a handle refers to it
                Loops.Remove(first);
        }

        for (int i = 0; i < ChildContainers.Count; i++)
            ChildContainers[i].Dispose();
        ChildContainers.Clear();

        YieldProcessor = null;
        ParentController = null;
        _pausedSelf = false;
        _stoppedSelf = true;
        SetWaiting(null, null);
    }

    public virtual ZoLoopStats GetLoopStats(ZoLoopStats stats)
    {
        stats.Controllers++;
        if (Paused)
            stats.Paused++;
        if (!Stopped)
            stats.Playing++;

        foreach (var loop in Loops)
        {
            if (loop == _yieldRunningLoopParent && _yieldRunningLoop is not null)
            {
                stats.Waiting++;
                _yieldRunningLoop.GetLoopStats(stats);
            }
            else if (loop.Stopped && loop.HasHandle)
            {
                stats.Limbo++;
            }
            else if (loop.Paused)
            {
                stats.Paused++;
            }
            else
            {
                stats.Playing++;
            }
        }

        foreach (var child in ChildContainers)
            child.GetLoopStats(stats);
        return stats;
    }

    /// <summary>Lists the loops that match the filter, with everything below them. Paused loops are never listed.</summary>
    public virtual string ToLogString(string tabs, ZoLoopStats.StatsFilter statsFilter, string? nameFilter)
    {
        var text = new StringBuilder();
        string indent = tabs;
        if (statsFilter.HasFlag(ZoLoopStats.StatsFilter.Controllers))
        {
            text.Append(tabs).Append('[').Append(Name).Append(']').Append(Paused ? " (paused)" : " (playing)");
            indent += Tabs;
        }

        foreach (var loop in Loops)
        {
            bool isWaiting = loop == _yieldRunningLoopParent && _yieldRunningLoop is not null;
            if (isWaiting)
                AppendPart(_yieldRunningLoop!.ToLogString(indent + Tabs, statsFilter, nameFilter));

            string line = loop.ToLogString(indent);
            if (line.Trim().Length == 0)
                line += ZoLoopNode.DefaultName;
            if (!string.IsNullOrEmpty(nameFilter) && !line.Contains(nameFilter, StringComparison.Ordinal))
                continue;

            if (loop.Stopped && loop.HasHandle && statsFilter.HasFlag(ZoLoopStats.StatsFilter.Limbo))
                AppendPart(line);
            else if (isWaiting && statsFilter.HasFlag(ZoLoopStats.StatsFilter.Waiting))
                AppendPart(line + " (waiting)");
            else if (loop.Playing && statsFilter.HasFlag(ZoLoopStats.StatsFilter.Playing))
                AppendPart(line);
        }

        foreach (var child in ChildContainers)
            AppendPart(child.ToLogString(indent, statsFilter, nameFilter));
        return text.ToString();

        void AppendPart(string part)
        {
            if (part.Length > 0)
                text.Append('\n').Append(part);
        }
    }

    internal ZoLoopHandleCreator AddLoop(object action, string loopName)
    {
        ZoAssert.AssertIsNotNull(action);
        ZoAssert.AssertIsNotNull(loopName);
        return action switch
        {
            ZoCoroutine routine => AddLoop(routine, loopName),
            ZoSwitchLoop switchLoop => AddLoop(switchLoop, loopName),
            ZoUpdateLoop updateLoop => AddLoop(updateLoop, loopName),
            ZoLoopNode node => AddLoop(node),
            _ => throw new ArgumentException("Attempt to add loop with invalid type: " + action?.GetType().Name),
        };
    }

    /// <summary>Steps one loop. If it throws, the other loops continue, unless the controller passes exceptions on.</summary>
    internal void StepLoopInternal(ZoLoopNode loop)
    {
        int id = loop.Id;
        try
        {
            StepLoop(loop, id);
        }
        catch (Exception e)
        {
            string name = loop.Name;
            var owner = loop.RemoteControl as HostObject;
            if (loop.Id == id)
            {
                // The instruction that it waited for is dropped. An update or switch loop is called again in the next frame.
                loop.Enumerator.ClearCurrent();
                if (_raisesFailures || loop.Enumerator.IsRoutine)
                    loop.Stop();
            }
            if (_raisesFailures)
                throw;
            ZoDebug.LogError("Loop {0}->{1} failed in frame {2}.", DeepName, name, IZoLoopClock.Current.Frame, owner);
            ZoDebug.LogException(e, owner);
        }
    }

    private ZoLoopHandleCreator AddLoop(ZoLoopNode node)
    {
        ZoAssert.AssertIsFalse(Stopped);
        if (node.CachedNode.List != Loops)
        {
            ZoAssert.AssertIsNull(node.CachedNode.List, node.Name);
            Loops.AddLast(node.CachedNode);
        }
        return new ZoLoopHandleCreator(this, node);
    }

    private void StepLoop(ZoLoopNode loop, int id)
    {
        var enumerator = loop.Enumerator;
        if (!IsLoopActive(loop) || enumerator.IsSkipMove())
            return;

        for (int pass = 1; ; pass++)
        {
            var current = enumerator.Current;
            if (pass % PassesOfAnInfiniteLoop == 0)
                ZoDebug.LogError("Infinite Loop Detected in Loop " + loop.Name + "; YieldInstruction=" + current);

            if (!IsLoopActive(loop) || (current is not null && current.Step(immediateStep: false)))
            {
                SetWaiting(current, loop);
                return;
            }

            SetWaiting(null, null);
            if (loop.Id != id) // disposed by the instruction that it waited for
                return;
            bool goesOn = enumerator.MoveNext();
            if (loop.Id != id) // disposed by its own body
                return;
            if (!goesOn)
            {
                loop.Stop();
                return;
            }

            var next = enumerator.Current;
            if (IsLoopActive(loop))
            {
                next = Process(next, enumerator);
                if (next is ZoYield.ZoRestartYieldInstruction)
                {
                    enumerator.Restart();
                    continue;
                }
                if (next is not null && !next.Step(immediateStep: true))
                    continue;
            }

            if (next is null or ZoYield.ZoStopYieldInstruction)
            {
                enumerator.ClearCurrent();
                loop.Stop();
            }
            return;
        }
    }

    /// <summary>Carries out the instructions that concern the loop itself and lets the processor handle the others.</summary>
    private ZoYieldInstruction? Process(ZoYieldInstruction? next, ZoEnumerator enumerator)
    {
        next = next switch
        {
            ZoYield.ZoReplaceLoopAction replaceLoop => enumerator.ProcessReplaceLoop(replaceLoop),
            ZoYield.ZoSwitchCase switchCase => enumerator.ProcessSwitchCase(switchCase),
            _ => next,
        };
        if (YieldProcessor is not null)
            next = YieldProcessor.ProcessYieldInstruction(next);
        enumerator.Current = next;
        return next;
    }

    private void RemoveStopped()
    {
        for (var entry = Loops.Last; entry is not null;)
        {
            var previous = entry.Previous;
            if (entry.Value.Stopped && !entry.Value.HasHandle)
                entry.Value.Dispose();
            entry = previous;
        }

        for (int i = ChildContainers.Count - 1; i >= 0; i--)
        {
            // Disposing a child may end others that its loops waited for.
            if (i < ChildContainers.Count && ChildContainers[i] is { Stopped: true } child)
            {
                ChildContainers.RemoveAt(i);
                child.Dispose();
            }
        }
    }

    private void SetWaiting(ZoYieldInstruction? instruction, ZoLoopNode? loop)
    {
        _yieldRunningLoop = instruction as ZoYield.ZoRunChildLoop;
        _yieldRunningLoopParent = loop;
    }
}
