using System.IO.Compression;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

public static partial class ZoFileUtils
{
    private const int CopyBufferSize = 0x40000;

    public static void CopyStreamToStream(Stream inStream, Stream outStream) => inStream.CopyTo(outStream, CopyBufferSize);

    /// <summary>Copies so many bytes, or as many as there are.</summary>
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

    /// <summary>Compares the first bytes, or with -1 the whole arrays.</summary>
    public static bool ByteArrayCompare(byte[] a1, byte[] a2, long length)
    {
        ZoAssert.AssertIsTrue(length >= -1);
        if (length < 0)
            return a1.AsSpan().SequenceEqual(a2);
        return a1.Length >= length && a2.Length >= length && a1.AsSpan(0, (int)length).SequenceEqual(a2.AsSpan(0, (int)length));
    }

    /// <summary>Reads what was packed; closing it closes the stream below.</summary>
    public static Stream CreateInputGzipStream(Stream inputStream) => new GZipStream(inputStream, CompressionMode.Decompress);

    /// <summary>Packs what is written; closing it closes the stream below.</summary>
    public static Stream CreateOutputGzipStream(Stream outputStream) => new GZipStream(outputStream, CompressionMode.Compress);
}
