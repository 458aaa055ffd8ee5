namespace Zorlane.Engine.Core;

/// <summary>
/// What a loop's body answers to say when it wants to be called again. a + b + c waits for one after the other.
/// Instructions come from pools: make a new one each time and forget it once it was yielded.
/// </summary>
public abstract class ZoYieldInstruction : IDisposable, IZoPooled
{
    public ZoYieldInstruction? Next { get; set; }
    public ZoYieldInstruction? Prev { get; set; }

    /// <summary>Whether nothing may follow this instruction in a chain.</summary>
    public virtual bool EndsChain => false;

    bool IZoPooled.IsPooled { get; set; }

    /// <summary>
    /// Chains <paramref name="y2"/> after <paramref name="y1"/> and answers y2. A chain that is already made has to stand on
    /// the left: a + (b + c) would lose b.
    /// </summary>
    public static ZoYieldInstruction operator +(ZoYieldInstruction y1, ZoYieldInstruction y2)
    {
        ZoAssert.AssertIsNotNull(y1);
        ZoAssert.AssertIsNotNull(y2);
        ZoAssert.AssertIsFalse(
            y1.EndsChain,
            "Yield Instruction type {0} cannot have another yield instruction added to it.  It can only be the last instruction in a yield chain.",
            y1);
        y1.Next = y2;
        y2.Prev = y1;
        return y2;
    }

    /// <summary>Lets a whole chain follow this one and answers its end; + would keep only its last instruction.</summary>
    public ZoYieldInstruction Then(ZoYieldInstruction chain)
    {
        _ = this + chain.Peek();
        return chain;
    }

    /// <summary>The first instruction of the chain.</summary>
    public ZoYieldInstruction Peek()
    {
        var first = this;
        while (first.Prev is not null)
            first = first.Prev;
        return first;
    }

    /// <summary>Puts another instruction in this one's place and releases this one.</summary>
    public ZoYieldInstruction ReplaceAndDispose(ZoYieldInstruction replacement)
    {
        ZoAssert.AssertIsNotNull(replacement);
        replacement.Prev = Prev;
        replacement.Next = Next;
        Prev?.Next = replacement;
        Next?.Prev = replacement;
        Dispose();
        return replacement;
    }

    /// <summary>
    /// Releases an instruction that the caller doesn't wait for. The animation or loop behind it goes on, except a body that
    /// <see cref="ZoYield.WaitForLoop(ZoCoroutine, string, bool)"/> plays: without a waiting loop it stops.
    /// </summary>
    public void Forget() => Dispose();

    public virtual void Dispose()
    {
        Next = null;
        Prev = null;
    }

    /// <summary>Whether the instruction still holds its loop back.</summary>
    /// <param name="immediateStep">True right after it was yielded, false at each later step.</param>
    public virtual bool Step(bool immediateStep) => false;

    /// <summary>Called when the instruction comes into force right after another one was done.</summary>
    public virtual void Start(ZoYieldInstructionStartData prevData) { }

    /// <summary>Releases the instruction; what follows it in the chain stays. The answer is for its successor.</summary>
    public virtual ZoYieldInstructionStartData Finished()
    {
        Prev = null;
        Next?.Prev = null;
        Next = null;
        Dispose();
        return default;
    }
}
