namespace Zorlane.Host;

/// <summary>Work that continues while frames are played; check <see cref="IsDone"/> once per frame.</summary>
public class Operation
{
    private readonly Task _work;

    internal Operation(Task work) => _work = work;

    public virtual bool IsDone => _work.IsCompleted;
}
