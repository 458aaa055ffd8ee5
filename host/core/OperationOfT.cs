namespace Zorlane.Host;

public sealed class Operation<T> : Operation
{
    public T Result { get; } = default!;
}
