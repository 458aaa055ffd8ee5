using System.Buffers.Binary;
using System.IO.Compression;

namespace Zorlane.Host.Tests;

/// <summary>Creates small pictures as files.</summary>
internal static class PngSamples
{
    /// <summary>A plain area of 8 x 8 pixels.</summary>
    public static byte[] Grey8 => Make(8, 8, 1, new byte[64], 0);

    /// <summary>A transparent page.</summary>
    public static byte[] MakePage(int width, int height) => Make(width, height, 4, new byte[width * height * 4], 0);

    /// <param name="width">In pixels.</param>
    /// <param name="height">In pixels.</param>
    /// <param name="channels">1 or 4.</param>
    /// <param name="pixels">The upper row first.</param>
    /// <param name="filters">How each row is stored, in turn.</param>
    public static byte[] Make(int width, int height, int channels, byte[] pixels, params byte[] filters)
    {
        using var rows = new MemoryStream();
        using (var packer = new ZLibStream(rows, CompressionLevel.Fastest, leaveOpen: true))
        {
            int length = width * channels;
            for (int y = 0; y < height; y++)
            {
                byte filter = filters[y % filters.Length];
                packer.WriteByte(filter);
                for (int x = 0; x < length; x++)
                    packer.WriteByte((byte)(At(x, y) - Guess(filter, At(x - channels, y), At(x, y - 1), At(x - channels, y - 1))));
            }

            int At(int x, int y) => x < 0 || y < 0 ? 0 : pixels[y * length + x];
        }

        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), height);
        (header[8], header[9]) = (8, (byte)(channels == 1 ? 0 : 6));

        // The data is split into two parts, as in many tools. The checksums of the chunks aren't checked.
        var packed = rows.ToArray();
        return [0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A, .. Chunk("IHDR"u8, header), .. Chunk("tEXt"u8, "note"u8), .. Chunk("IDAT"u8, packed.AsSpan(0, 5)),
            .. Chunk("IDAT"u8, packed.AsSpan(5)), .. Chunk("IEND"u8, [])];
    }

    private static int Guess(byte filter, int left, int above, int corner)
    {
        int guess = left + above - corner;
        return filter switch
        {
            1 => left,
            2 => above,
            3 => (left + above) / 2,
            4 => Math.Abs(guess - left) <= Math.Abs(guess - above) && Math.Abs(guess - left) <= Math.Abs(guess - corner) ? left
                : Math.Abs(guess - above) <= Math.Abs(guess - corner) ? above : corner,
            _ => 0,
        };
    }

    private static byte[] Chunk(ReadOnlySpan<byte> kind, ReadOnlySpan<byte> content)
    {
        var length = new byte[4];
        BinaryPrimitives.WriteInt32BigEndian(length, content.Length);
        return [.. length, .. kind, .. content, 0, 0, 0, 0];
    }
}
