namespace Zorlane.Host;

public sealed class Operation<T> : Operation
{
    private readonly Task<T> _work;

    internal Operation(Task<T> work) : base(work) => _work = work;

    /// <summary>Asked too early, it finishes the work first. It throws what the work threw.</summary>
    public T Result => _work.GetAwaiter().GetResult();
}
