namespace Zorlane.Engine.Core;

/// <summary>One loop: a named body with its flags. Nodes are reused together with their list entry and enumerator.</summary>
public sealed class ZoLoopNode : IDisposable, IZoPooled
{
    public const string DefaultName = "unnamed";

    private static readonly ZoSwitchLoop DefaultAction = _ => ZoYield.Continue;
    private static readonly ZoObjectPool<ZoLoopNode> LoopPool = new(CreateLoopNode, maxSize: 1000);

    private string _name = DefaultName;

    private ZoLoopNode()
    {
        CachedNode = new LinkedListNode<ZoLoopNode>(this);
        Enumerator = new ZoEnumerator(DefaultAction);
    }

    public LinkedListNode<ZoLoopNode> CachedNode { get; }
    public ZoEnumerator Enumerator { get; }
    public IZoLoopRemoteControl? RemoteControl { get; set; }

    /// <summary>Changes with each use of the node; −1 while the node is free.</summary>
    public int Id { get; private set; } = ZoLoopHandle.UnassignedId;

    public string Name
    {
        get => _name;
        set
        {
            ZoAssert.AssertIsNotNull(value);
            _name = value ?? DefaultName;
        }
    }

    public bool PausedSelf { get; set; }
    public bool StoppedSelf { get; set; }

    /// <summary>While a handle refers to the loop, it is neither removed from its controller nor reused.</summary>
    public bool HasHandle { get; set; }

    public bool Paused
    {
        get => PausedSelf || (RemoteControl is not null && RemoteControl.IsPausingLoop());
        set => PausedSelf = value;
    }

    public bool Stopped => StoppedSelf || (RemoteControl is not null && RemoteControl.IsStoppingLoop());
    public bool Playing => !Paused && !Stopped;
    public bool PlayingSelf => !PausedSelf && !StoppedSelf;

    bool IZoPooled.IsPooled { get; set; }

    public static ZoLoopNode CreateLoopNode() => new();

    public static ZoLoopNode GetFromPool(ZoCoroutine action, string name) => GetFromPool().Reset(action, name);

    public static ZoLoopNode GetFromPool(ZoSwitchLoop action, string name) => GetFromPool().Reset(action, name);

    public static ZoLoopNode GetFromPool(ZoUpdateLoop action, string name) => GetFromPool().Reset(action, name);

    public ZoLoopNode Reset(ZoCoroutine action, string name)
    {
        Reset(name);
        Enumerator.SetAction(action, ZoYield.ContinueImmediately);
        return this;
    }

    public ZoLoopNode Reset(ZoSwitchLoop action, string name)
    {
        Reset(name);
        Enumerator.SetAction(action, ZoYield.ContinueImmediately);
        return this;
    }

    public ZoLoopNode Reset(ZoUpdateLoop action, string name)
    {
        Reset(name);
        Enumerator.SetAction(action, ZoYield.ContinueImmediately);
        return this;
    }

    public void Reset(string name)
    {
        ClearFlags();
        RemoteControl = null;
        Name = name;
    }

    /// <summary>Starts the body from its beginning, even if the loop had stopped.</summary>
    public void Restart()
    {
        ClearFlags();
        Enumerator.Restart();
    }

    public void Stop() => StoppedSelf = true;

    public string GetStatusString() =>
        Stopped ? HasHandle ? "(limbo)" : "(destroyed)"
        : Paused ? "(paused)"
        : "(playing)";

    public string ToLogString(string? tabs) => tabs + Name + " " + GetStatusString();

    /// <summary>Frees the loop for reuse, unless a handle refers to it.</summary>
    public void Dispose()
    {
        if (HasHandle)
            return;

        CachedNode.List?.Remove(CachedNode);
        Id = ZoLoopHandle.UnassignedId;
        _name = DefaultName;
        RemoteControl = null;
        ClearFlags();
        Enumerator.Dispose();
        LoopPool.Put(this);
    }

    private static ZoLoopNode GetFromPool()
    {
        var node = LoopPool.Get();
        node.Id = ZoLoopHandle.GetNextId();
        return node;
    }

    private void ClearFlags()
    {
        PausedSelf = false;
        StoppedSelf = false;
    }
}
