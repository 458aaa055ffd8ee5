/*
 * Packs tags into two 64-bit words, so that testing and combining sets takes a few bit operations.
 * With, Without and Intersect leave the set they are called on unchanged and return a new one, so
 * a caller must store the result. The default value is the empty set, from which Of adds tag by
 * tag.
 */
using System.Collections;
using System.Numerics;

namespace Lumbrel.Rules;

/// <summary>A set of piece tags as a value: a copy doesn't change when the piece does.</summary>
public readonly record struct LuTagSet : IEnumerable<LuGemPiece.Tag>
{
    private readonly ulong _low;
    private readonly ulong _high;

    private LuTagSet(ulong low, ulong high)
    {
        _low = low;
        _high = high;
    }

    public int Count => BitOperations.PopCount(_low) + BitOperations.PopCount(_high);

    public static LuTagSet Of(params ReadOnlySpan<LuGemPiece.Tag> tags)
    {
        var set = default(LuTagSet);
        foreach (var tag in tags)
            set = set.With(tag);
        return set;
    }

    /// <summary>
    /// Stone (24) is bit 24 of _low; Wall (72) is bit 72 &amp; 63 = 8 of _high.
    /// </summary>
    public bool Contains(LuGemPiece.Tag tag)
        => ((tag < (LuGemPiece.Tag)64 ? _low : _high) >> ((int)tag & 63) & 1) != 0;

    public LuTagSet With(LuGemPiece.Tag tag)
        => tag < (LuGemPiece.Tag)64 ? new(_low | 1UL << (int)tag, _high) : new(_low, _high | 1UL << ((int)tag & 63));

    /// <summary>
    /// The inverted mask keeps the other bits, so removing an absent tag gives an equal set.
    /// </summary>
    public LuTagSet Without(LuGemPiece.Tag tag)
        => tag < (LuGemPiece.Tag)64 ? new(_low & ~(1UL << (int)tag), _high) : new(_low, _high & ~(1UL << ((int)tag & 63)));

    public LuTagSet Without(LuTagSet tags) => new(_low & ~tags._low, _high & ~tags._high);

    public LuTagSet Intersect(LuTagSet tags) => new(_low & tags._low, _high & tags._high);

    /// <summary>The tags in the order of their numbers.</summary>
    public IEnumerator<LuGemPiece.Tag> GetEnumerator()
    {
        // Runs over both words, 64 bits each, and skips numbers that aren't set.
        for (int number = 0; number < 128; number++)
        {
            if (Contains((LuGemPiece.Tag)number))
                yield return (LuGemPiece.Tag)number;
        }
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public override string ToString() => string.Join(" ", this);
}
