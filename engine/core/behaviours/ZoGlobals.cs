namespace Zorlane.Engine.Core;

/// <summary>Objects that any code can get by their type, such as the controller of the current puzzle.</summary>
public sealed class ZoGlobals
{
    private static readonly ZoOnePerHost<ZoGlobals> One = new(() => new ZoGlobals());

    private readonly Dictionary<Type, object> _globals = [];

    private ZoGlobals() { }

    public static ZoGlobals Instance => One.Instance;

    /// <summary>Throws if there is no such object. Check with <see cref="Contains{T}"/> first where it may be missing.</summary>
    public T Get<T>() where T : class
    {
        if (!_globals.TryGetValue(typeof(T), out object? global))
            throw new InvalidOperationException("Missing global for type=" + typeof(T).FullName);
        return global as T ?? throw new InvalidOperationException(
            "Invalid type for global.  Expected Type=" + typeof(T).FullName + "; Found Type=" + global.GetType().FullName);
    }

    /// <summary>Registers the object for exactly the type argument, not for its own class.</summary>
    public void Set<T>(T obj) where T : class
    {
        ZoAssert.AssertIsNotNull(obj);
        _globals[typeof(T)] = obj;
    }

    public void Remove<T>() where T : class => _globals.Remove(typeof(T));

    public bool Contains<T>() where T : class => _globals.ContainsKey(typeof(T));
}
