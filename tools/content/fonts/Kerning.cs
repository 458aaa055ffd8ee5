using System.Runtime.InteropServices;
using HarfBuzzSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Lumbrel.Content.Fonts;

/// <summary>Finds the pairs that stand closer or wider than their widths say. Only a shaper knows: the font keeps them in rules, not in a table.</summary>
internal static class Kerning
{
    /// <summary>First character, second character, change of their distance in parts of the font's size.</summary>
    public static List<(int First, int Second, float Change)> Find(byte[] fontFile, IReadOnlyCollection<int> characters)
    {
        // The library keeps the pointer only, so the memory must neither move nor go before the font does.
        GCHandle memory = GCHandle.Alloc(fontFile, GCHandleType.Pinned);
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
                foreach (ref readonly GlyphPosition position in buffer.GetGlyphPositionSpan())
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
