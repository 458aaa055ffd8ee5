using System.Security.Cryptography;
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Core;

/// <summary>Writes an uncompressed archive to a stream and closes the stream at the end.</summary>
public sealed class ZoArchiveWriter(Stream outStream) : IDisposable
{
    private readonly ZoHashStream _outStream = new(outStream, HashAlgorithmName.MD5);
    private bool _headerWritten;
    private bool _closed;

    /// <summary>Appends a file.</summary>
    /// <param name="path">The file's path below the archive's root.</param>
    public void Write(Stream srcDataStream, long size, string path, string? guid)
    {
        if (!_headerWritten)
        {
            ZoArchiveMessage.Write(_outStream, new ZoArchiveBlobHeader { Id = ZoArchiveBlobHeader.ZoArchiveId });
            ZoArchiveMessage.Write(_outStream, new ZoArchiveHeader { Version = ZoArchive.CurrentVersion });
            _headerWritten = true;
        }

        // The header contains the size of the data after it, so all data is buffered first.
        using var buffer = new MemoryStream();
        ZoArchiveMessage.Write(buffer, new ZoArchiveFileHeader { FileName = ZoFileUtils.UnixPath(path), Guid = guid ?? "", DataSize = size });
        ZoFileUtils.CopyStreamToStream(srcDataStream, size, buffer);
        buffer.Position = 0;
        WriteBlob(buffer, buffer.Length, ZoArchiveBlobHeader.ZoArchiveFileId);
    }

    public void WriteBlob(Stream srcDataStream, long size, string id)
    {
        ZoArchiveMessage.Write(_outStream, new ZoArchiveBlobHeader { Id = id, ContentSize = size });
        ZoFileUtils.CopyStreamToStream(srcDataStream, size, _outStream);
    }

    /// <summary>The identity of the data written. Call it once, after the last file.</summary>
    public string GetHash() => _outStream.GetStringHash(ZoHashStream.StringFormat.Hexadecimal);

    public void Close()
    {
        if (_closed)
            return;
        _closed = true;
        _outStream.Dispose();
    }

    public void Dispose() => Close();
}
