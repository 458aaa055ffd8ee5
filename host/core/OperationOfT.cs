namespace Zorlane.Host;

public sealed class Operation<T> : Operation
{
    private readonly Task<T> _work;

    internal Operation(Task<T> work) : base(work) => _work = work;

    /// <summary>The result. Reading it too early waits for the work. Any exception of the work is thrown here.</summary>
    public T Result => _work.GetAwaiter().GetResult();
}
