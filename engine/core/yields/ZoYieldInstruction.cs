namespace Zorlane.Engine.Core;

/// <summary>
/// Returned by a loop's body to say when it is to be called again. a + b + c waits for each in turn. Instructions come from
/// pools, so create a new one each time and don't use it after yielding it.
/// </summary>
public abstract class ZoYieldInstruction : IDisposable, IZoPooled
{
    public ZoYieldInstruction? Next { get; set; }
    public ZoYieldInstruction? Prev { get; set; }

    /// <summary>Whether nothing may follow this instruction in a chain.</summary>
    public virtual bool EndsChain => false;

    bool IZoPooled.IsPooled { get; set; }

    /// <summary>
    /// Appends <paramref name="y2"/> to <paramref name="y1"/> and returns y2. An existing chain has to be on the left: a + (b +
    /// c) loses b, which is reported. Use <see cref="Then"/> instead.
    /// </summary>
    public static ZoYieldInstruction operator +(ZoYieldInstruction y1, ZoYieldInstruction y2)
    {
        ZoAssert.AssertIsNotNull(y1);
        ZoAssert.AssertIsNotNull(y2);
        ZoAssert.AssertIsFalse(
            y1.EndsChain,
            "Yield Instruction type {0} cannot have another yield instruction added to it.  It can only be the last instruction in a yield chain.",
            y1);
        ZoAssert.AssertIsNull(y2.Prev, "The instructions before {0} in its chain are lost. Append the whole chain with Then.", y2);
        y1.Next = y2;
        y2.Prev = y1;
        return y2;
    }

    /// <summary>
    /// Appends a whole chain to this instruction and returns its end. The operator + would keep only the chain's last
    /// instruction.
    /// </summary>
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

    /// <summary>Replaces this instruction with another one and releases it.</summary>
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
    /// Releases an instruction that the caller doesn't wait for. The animation or loop behind it continues, except for a body run
    /// by <see cref="ZoYield.WaitForLoop(ZoCoroutine, string, bool)"/>, which stops without a waiting loop.
    /// </summary>
    public void Forget() => Dispose();

    public virtual void Dispose()
    {
        Next = null;
        Prev = null;
    }

    /// <summary>Whether the loop still has to wait.</summary>
    /// <param name="immediateStep">True right after the instruction was yielded, false at each later step.</param>
    public virtual bool Step(bool immediateStep) => false;

    /// <summary>Called if the instruction becomes the current one right after another one was done.</summary>
    public virtual void Start(ZoYieldInstructionStartData prevData) { }

    /// <summary>Releases the instruction without the rest of its chain. Returns the start data for the next instruction.</summary>
    public virtual ZoYieldInstructionStartData Finished()
    {
        Prev = null;
        Next?.Prev = null;
        Next = null;
        Dispose();
        return default;
    }
}
