namespace Zorlane.Engine.Core;

/// <summary>Gives each class of instruction a pool of its own, so that yielding allocates nothing.</summary>
/// <typeparam name="T">The class itself.</typeparam>
public abstract class ZoPoolableYieldInstruction<T> : ZoYieldInstruction where T : ZoPoolableYieldInstruction<T>, new()
{
    public static ZoObjectPool<T> Pool { get; } = new(() => new T(), maxSize: int.MaxValue);

    /// <summary>Derived classes clear their own fields before they call this.</summary>
    public override void Dispose()
    {
        base.Dispose();
        Pool.Put((T)this);
    }
}
