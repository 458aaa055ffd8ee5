/*
 * Wraps a stream so that its user gets a digest as a by-product of reading or writing. Read and
 * Write feed the same hasher, so one instance should serve one direction. Seek and Position move
 * the inner stream without touching the digest or BytesRead, so both reflect the bytes passed, not
 * the place in the stream.
 */
using System.Security.Cryptography;

namespace Zorlane.Engine.Core;

/// <summary>Forwards all calls to another stream and computes a digest of the bytes that pass through.</summary>
public sealed class ZoHashStream(Stream stream, HashAlgorithmName hashAlgorithmType) : Stream
{
    private readonly Stream _containedStream = stream;
    private readonly IncrementalHash _hasher = IncrementalHash.CreateHash(hashAlgorithmType);

    public enum StringFormat { Hexadecimal, Base64 }

    public override bool CanRead => _containedStream.CanRead;
    public override bool CanSeek => _containedStream.CanSeek;
    public override bool CanWrite => _containedStream.CanWrite;
    public override long Length => _containedStream.Length;

    public override long Position
    {
        get => _containedStream.Position;
        set => _containedStream.Position = value;
    }

    /// <summary>The number of bytes read so far.</summary>
    internal long BytesRead { get; private set; }

    public override void Flush() => _containedStream.Flush();

    public override long Seek(long offset, SeekOrigin origin) => _containedStream.Seek(offset, origin);

    public override void SetLength(long value) => _containedStream.SetLength(value);

    public override int Read(byte[] buffer, int offset, int count)
    {
        int read = _containedStream.Read(buffer, offset, count);
        // Only the bytes received are hashed, as a read may fill less than count: with 100 of 4096
        // bytes, the rest of the buffer is stale. At the end read is 0 and nothing changes.
        _hasher.AppendData(buffer, offset, read);
        BytesRead += read;
        return read;
    }

    public override void Write(byte[] buffer, int offset, int count)
    {
        _hasher.AppendData(buffer, offset, count);
        _containedStream.Write(buffer, offset, count);
    }

    /// <summary>Ends the digest and returns it.</summary>
    public byte[] GetHash() => _hasher.GetHashAndReset();

    /// <summary>
    /// GetHash also resets the hasher, so a second call covers only bytes that passed after the
    /// first. An MD5 digest of 16 bytes gives 32 hexadecimal or 24 Base64 characters.
    /// </summary>
    public string GetStringHash(StringFormat format) => format switch
    {
        StringFormat.Hexadecimal => Convert.ToHexStringLower(GetHash()),
        StringFormat.Base64 => Convert.ToBase64String(GetHash()),
        _ => throw new NotSupportedException("Unknown format of a digest: " + format),
    };

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            // Closes the inner stream too, which ZoArchiveWriter.Close relies on.
            _containedStream.Dispose();
            _hasher.Dispose();
        }
        base.Dispose(disposing);
    }
}
