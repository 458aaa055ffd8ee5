using System.Runtime.InteropServices;
using HarfBuzzSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Lumbrel.Content.Fonts;

/// <summary>
/// Finds pairs with another distance than the sum of their widths. This needs a shaper, because the font stores them as rules and
/// not in a table.
/// </summary>
internal static class Kerning
{
    /// <summary>
    /// Returns the first character, the second character, and the change of their distance as a fraction of the font's size.
    /// </summary>
    public static List<(int First, int Second, float Change)> Find(byte[] fontFile, IReadOnlyCollection<int> characters)
    {
        // The library only stores the pointer, so the memory must neither move nor be freed before the font.
        var memory = GCHandle.Alloc(fontFile, GCHandleType.Pinned);
        try
        {
            using var blob = new Blob(memory.AddrOfPinnedObject(), fontFile.Length, MemoryMode.ReadOnly);
            using var face = new Face(blob, 0);
            using var font = new Font(face);
            using var buffer = new Buffer();
            Feature[] kerningOnly = [new(Tag.Parse("kern"), 1), new(Tag.Parse("liga"), 0), new(Tag.Parse("clig"), 0), new(Tag.Parse("calt"), 0)];
            font.GetScale(out int perSize, out _);

            var alone = new Dictionary<int, int>();
            foreach (int character in characters)
                alone[character] = Shape([character]);

            var pairs = new List<(int, int, float)>();
            foreach (int first in characters)
                foreach (int second in characters)
                    if (Shape([first, second]) - alone[first] - alone[second] is var change and not 0)
                        pairs.Add((first, second, (float)change / perSize));
            return pairs;

            int Shape(ReadOnlySpan<int> text)
            {
                buffer.ClearContents();
                buffer.ContentType = ContentType.Unicode;
                foreach (int character in text)
                    buffer.Add((uint)character, 0);
                buffer.Direction = Direction.LeftToRight;
                buffer.Script = Script.Latin;
                font.Shape(buffer, kerningOnly);
                int advance = 0;
                foreach (ref readonly var position in buffer.GetGlyphPositionSpan())
                    advance += position.XAdvance;
                return advance;
            }
        }
        finally
        {
            memory.Free();
        }
    }
}
