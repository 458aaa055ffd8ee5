using System.IO.Compression;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

public static partial class ZoFileUtils
{
    private const int CopyBufferSize = 0x40000;

    public static void CopyStreamToStream(Stream inStream, Stream outStream) => inStream.CopyTo(outStream, CopyBufferSize);

    /// <summary>Copies this number of bytes, or fewer if the stream ends earlier.</summary>
    public static void CopyStreamToStream(Stream inStream, long bytesToCopy, Stream outStream)
    {
        if (bytesToCopy <= 0)
            return;
        byte[] buffer = new byte[CopyBufferSize];
        while (bytesToCopy > 0)
        {
            int read = inStream.Read(buffer, 0, (int)Math.Min(bytesToCopy, CopyBufferSize));
            if (read == 0)
                return;
            outStream.Write(buffer, 0, read);
            bytesToCopy -= read;
        }
    }

    /// <summary>Compares this number of bytes, or the whole arrays for -1.</summary>
    public static bool ByteArrayCompare(byte[] a1, byte[] a2, long length)
    {
        ZoAssert.AssertIsTrue(length >= -1);
        if (length < 0)
            return a1.AsSpan().SequenceEqual(a2);
        return a1.Length >= length && a2.Length >= length && a1.AsSpan(0, (int)length).SequenceEqual(a2.AsSpan(0, (int)length));
    }

    /// <summary>Unpacks the stream. Closing the result also closes the underlying stream.</summary>
    public static Stream CreateInputGzipStream(Stream inputStream) => new GZipStream(inputStream, CompressionMode.Decompress);

    /// <summary>Packs all written data. Closing the result also closes the underlying stream.</summary>
    public static Stream CreateOutputGzipStream(Stream outputStream) => new GZipStream(outputStream, CompressionMode.Compress);
}
