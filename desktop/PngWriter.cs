/*
 * Encodes a picture as PNG with three bytes per pixel. Write first packs the rows in memory,
 * because a chunk begins with its content's length, then creates the file and writes the signature
 * and three chunks. WriteChunk frames each with its length and a checksum from Check.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace Lumbrel.Desktop;

/// <summary>Writes a picture without transparency.</summary>
internal static class PngWriter
{
    /// <param name="file">Is replaced.</param>
    /// <param name="width">In pixels.</param>
    /// <param name="height">In pixels.</param>
    /// <param name="pixels">Red, green, blue and a fourth byte that is left out; the upper row first.</param>
    public static void Write(string file, int width, int height, ReadOnlySpan<byte> pixels)
    {
        // Each row begins with a filter byte, left at 0 for none: a width of 2 and a height of 3
        // take 3 * 7 = 21 bytes.
        var rows = new byte[height * (width * 3 + 1)];
        for (int from = 0, to = 0; from < pixels.Length; from += 4)
        {
            if (from % (width * 4) == 0)
                to++;
            pixels.Slice(from, 3).CopyTo(rows.AsSpan(to));
            to += 3;
        }
        using var packed = new MemoryStream();
        // Closing the packer writes the end of the compressed data, so ToArray must come later.
        using (var packer = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            packer.Write(rows);

        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), height);
        (header[8], header[9]) = (8, 2);
        using var stream = File.Create(file);
        stream.Write([0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A]);
        WriteChunk(stream, "IHDR"u8, header);
        WriteChunk(stream, "IDAT"u8, packed.ToArray());
        WriteChunk(stream, "IEND"u8, []);
    }

    private static void WriteChunk(FileStream stream, ReadOnlySpan<byte> kind, ReadOnlySpan<byte> content)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, content.Length);
        stream.Write(number);
        stream.Write(kind);
        stream.Write(content);
        // The checksum covers kind and content but not the length. Check takes the running sum, so
        // the second call continues the first.
        BinaryPrimitives.WriteUInt32BigEndian(number, ~Check(Check(uint.MaxValue, kind), content));
        stream.Write(number);
    }

    private static uint Check(uint sum, ReadOnlySpan<byte> bytes)
    {
        foreach (byte b in bytes)
        {
            sum ^= b;
            for (int bit = 0; bit < 8; bit++)
                sum = (sum & 1) != 0 ? 0xEDB88320 ^ sum >> 1 : sum >> 1;
        }
        return sum;
    }
}
