namespace Zorlane.Host;

public sealed class Operation<T> : Operation
{
    private readonly Task<T> _work;

    internal Operation(Task<T> work) : base(work) => _work = work;

    /// <summary>Blocks until the work is done. Rethrows its exception.</summary>
    public T Result => _work.GetAwaiter().GetResult();
}
