using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.Intrinsics;

namespace Zorlane.Host;

/// <summary>
/// Reads the pictures that the content build writes: 8 bits per channel, grey or colour with alpha, not interlaced. The game has
/// its own reader because the library that draws the pictures isn't shipped with it.
/// </summary>
internal static class PngReader
{
    /// <summary>The greatest width and height. A damaged header can't ask for more memory than the largest page needs.</summary>
    public const int MostPixels = 4096;

    public const int HeaderEnd = 33;

    /// <summary>The highest possible ratio of deflate.</summary>
    private const int MostFromOneByte = 1032;

    private static ReadOnlySpan<byte> Signature => [0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A];

    /// <summary>Returns width, height and bytes per pixel without decoding the picture.</summary>
    /// <param name="file">The file, or its beginning up to <see cref="HeaderEnd"/>.</param>
    /// <param name="isWhole">Whether the file must also be long enough for this size.</param>
    public static (int Width, int Height, int Channels) ReadSize(ReadOnlySpan<byte> file, bool isWhole = true)
    {
        if (file.Length < HeaderEnd || !file.StartsWith(Signature))
            throw new InvalidDataException("It is no PNG picture.");
        int width = BinaryPrimitives.ReadInt32BigEndian(file[16..]), height = BinaryPrimitives.ReadInt32BigEndian(file[20..]);
        if (width is < 1 or > MostPixels || height is < 1 or > MostPixels)
            throw new InvalidDataException($"It has {width} x {height} pixels; {MostPixels} each way is the most.");
        int channels = (Bits: file[24], Kind: file[25], Interlaced: file[28]) switch
        {
            (8, 0, 0) => 1,
            (8, 6, 0) => 4,
            var other => throw new InvalidDataException($"It is {other}; 8 bits, kind 0 (grey) or 6 (colour with alpha) and no interlacing can be read."),
        };
        if (isWhole && (long)width * height * channels > (long)file.Length * MostFromOneByte)
            throw new InvalidDataException($"It is too short to hold {width} x {height} pixels.");
        return (width, height, channels);
    }

    /// <summary>Decodes the pixels, top row first.</summary>
    public static void ReadPixels(ReadOnlyMemory<byte> file, Span<byte> pixels)
    {
        var (width, height, channels) = ReadSize(file.Span);
        int rowLength = width * channels;
        using var unpacked = new ZLibStream(JoinData(file), CompressionMode.Decompress);
        Span<byte> filter = [0];
        ReadOnlySpan<byte> above = new byte[rowLength];
        for (int y = 0; y < height; y++)
        {
            var row = pixels.Slice(y * rowLength, rowLength);
            unpacked.ReadExactly(filter);
            unpacked.ReadExactly(row);
            Restore(row, above, channels, filter[0]);
            above = row;
        }
    }

    private static MemoryStream JoinData(ReadOnlyMemory<byte> file)
    {
        var joined = new MemoryStream(file.Length);
        for (int at = Signature.Length; at + 12 <= file.Length;)
        {
            var chunk = file.Span[at..];
            int length = BinaryPrimitives.ReadInt32BigEndian(chunk);
            if (length < 0 || length > chunk.Length - 12)
                throw new InvalidDataException("It ends too early.");
            if (chunk[4..8].SequenceEqual("IDAT"u8))
                joined.Write(chunk.Slice(8, length));
            at += length + 12;
        }
        joined.Position = 0;
        return joined;
    }

    /// <summary>Undoes a row's filter: pixels are stored as differences from their neighbours.</summary>
    private static void Restore(Span<byte> row, ReadOnlySpan<byte> above, int step, byte filter)
    {
        switch (filter)
        {
            case 0:
                break;
            case 1:
                for (int i = step; i < row.Length; i++)
                    row[i] += row[i - step];
                break;
            case 2:
                AddAll(row, above);
                break;
            case 3:
                for (int i = 0; i < row.Length; i++)
                    row[i] += (byte)((above[i] + (i < step ? 0 : row[i - step])) / 2);
                break;
            case 4:
                for (int i = 0; i < row.Length; i++)
                    row[i] += i < step ? above[i] : Nearest(row[i - step], above[i], above[i - step]);
                break;
            default:
                throw new InvalidDataException($"A row has the unknown filter {filter}.");
        }
    }

    private static void AddAll(Span<byte> row, ReadOnlySpan<byte> above)
    {
        int i = 0;
        for (; i <= row.Length - Vector128<byte>.Count; i += Vector128<byte>.Count)
            (Vector128.Create<byte>(row[i..]) + Vector128.Create<byte>(above[i..])).CopyTo(row[i..]);
        for (; i < row.Length; i++)
            row[i] += above[i];
    }

    /// <summary>Returns the neighbour that is nearest to left + above − corner.</summary>
    private static byte Nearest(byte left, byte above, byte corner)
    {
        int toLeft = Math.Abs(above - corner), toAbove = Math.Abs(left - corner), toCorner = Math.Abs(left + above - 2 * corner);
        return toLeft <= toAbove && toLeft <= toCorner ? left : toAbove <= toCorner ? above : corner;
    }
}
