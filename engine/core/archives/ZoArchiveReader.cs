/*
 * Unpacks an archive in one forward pass. Extract checks the main header, then alternates between
 * ReadFileHeader and ExtractFile until the data ends cleanly or a step fails. The reads go through
 * one ZoHashStream, whose byte count shows where the data ended and whether a file was complete,
 * and whose digest becomes the archive's identity. GetHash therefore belongs after Extract, and
 * even skipped files must be read in full.
 */
using System.Security.Cryptography;
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Core;

/// <summary>Extracts the files of one archive from a stream, which stays open.</summary>
public sealed class ZoArchiveReader(Stream inStream) : IDisposable
{
    public const string Name = "ZoArchiveReader";

    private readonly ZoHashStream _inStream = new(inStream, HashAlgorithmName.MD5);

    /// <summary>Returns true if the archive was complete. Files written before a failure stay.</summary>
    public bool Extract(string outputFolder, ZoArchiveReaderOptions? options = null, List<string>? extractedFiles = null)
    {
        options ??= new ZoArchiveReaderOptions();
        try
        {
            if (!ReadHeader())
                return false;
            while (_inStream.CanRead)
            {
                // A null header means either a clean end, which is success, or a bad header, which
                // has already been logged.
                if (ReadFileHeader(out bool isAtEnd) is not { } header)
                    return isAtEnd;
                if (!ExtractFile(header, outputFolder, options, extractedFiles))
                    return false;
            }
            return true;
        }
        catch (EndOfStreamException)
        {
            return false;
        }
        catch (Exception e)
        {
            ZoDebug.LogException(e);
            return false;
        }
    }

    /// <summary>The identity of the data read: the MD5 digest of the uncompressed bytes. Call it once, at the end.</summary>
    public string GetHash() => _inStream.GetStringHash(ZoHashStream.StringFormat.Hexadecimal);

    public void Close() { }

    public void Dispose() { }

    public static void Log(string message) => ZoDebug.LogProd(Name + " : " + message);

    public static void LogWarning(string message) => ZoDebug.WarnProd(Name + " : " + message);

    public static void LogError(string message) => ZoDebug.LogError(Name + " : " + message);

    /// <summary>
    /// Returns false in every case, so that callers can log and fail in one expression; after || it
    /// runs only if the check before it failed.
    /// </summary>
    private static bool Fail(string message)
    {
        LogError(message);
        return false;
    }

    private bool ReadHeader()
    {
        if (ZoArchiveMessage.Read(_inStream) is not ZoArchiveBlobHeader { Id: ZoArchiveBlobHeader.ZoArchiveId })
            return Fail("Failed to read main header or wrapper Id incorrect");
        if (ZoArchiveMessage.Read(_inStream) is not ZoArchiveHeader header)
            return Fail("Failed to read archive header");
        return header.Version == ZoArchive.CurrentVersion || Fail("Archive version newer - not handled");
    }

    /// <param name="isAtEnd">Whether the archive ends here, as it should, and not in the middle of a file.</param>
    private ZoArchiveFileHeader? ReadFileHeader(out bool isAtEnd)
    {
        // Tells a clean end from a cut-off one. If the data ends with the count still at start,
        // say 500, no further file has begun and the archive is complete. If it ends at 510, the
        // filter below doesn't match, and the exception reaches Extract, which returns false.
        long start = _inStream.BytesRead;
        isAtEnd = false;
        try
        {
            if (ZoArchiveMessage.Read(_inStream) is not ZoArchiveBlobHeader { Id: ZoArchiveBlobHeader.ZoArchiveFileId })
            {
                LogError("File blob header Id incorrect");
                return null;
            }
        }
        catch (EndOfStreamException) when (_inStream.BytesRead == start)
        {
            isAtEnd = true;
            return null;
        }

        // A negative size is refused here, before it can reach the space check or the copy.
        if (ZoArchiveMessage.Read(_inStream) is ZoArchiveFileHeader { DataSize: >= 0 } header)
            return header;
        LogError("Failed to read file header");
        return null;
    }

    private bool ExtractFile(ZoArchiveFileHeader header, string outputFolder, ZoArchiveReaderOptions options, List<string>? extractedFiles)
    {
        string destination = Path.Combine(outputFolder, ZoFileUtils.PlatformPath(ChooseName(header, options)));
        // Path.Combine drops the folder if the name is rooted, and a name may contain "..", so the
        // resolved path is checked. With the folder /data/out, the name ../outer/a.txt resolves to
        // /data/outer/a.txt, which doesn't start with /data/out/ and ends the extraction.
        if (!IsBelow(outputFolder, destination))
            return Fail("Refused to extract a file outside the output folder: " + destination);

        bool exists = File.Exists(destination);
        if (exists && !options.OverwriteDestination)
        {
            Log("Skipped extracting file (destination exists): " + destination);
            // The bytes are still read, so that the stream arrives at the next file header and the
            // digest covers the whole archive.
            return CopyData(header, Stream.Null, destination);
        }

        // The exception ends up in Extract, which logs it and returns false. Skipped files have
        // returned before this and need no space.
        if (ZoDiskUtils.GetAvailableSpace() < header.DataSize)
            throw new IOException("Insufficient free space to extract file : " + destination);
        ZoFileUtils.EnsureFolderPathExistsForFile(destination);

        // Written to a temporary file first, so that an old copy is only replaced by a complete new one.
        string unfinished = destination + ".part";
        try
        {
            using (var file = File.Create(unfinished))
            {
                if (!CopyData(header, file, destination))
                    return false;
            }
            if (exists)
                Log("Overwriting existing file: " + destination);
            // The using block above has closed the file by now, so that it can be moved.
            File.Move(unfinished, destination, overwrite: true);
        }
        finally
        {
            // Removes the partial file after a failed copy. After a successful move there is
            // nothing left at this path, and File.Delete ignores a missing file.
            File.Delete(unfinished);
        }

        extractedFiles?.Add(destination);
        if (options.Verbose)
            Log("Extracted file: " + destination);
        return true;
    }

    /// <summary>
    /// With GuidAsFilename, the GUID 12ab and the name configs/a.json give 12ab.json, directly in
    /// the output folder. Without a GUID the name is used with its subfolders.
    /// </summary>
    private static string ChooseName(ZoArchiveFileHeader header, ZoArchiveReaderOptions options)
    {
        if (!options.GuidAsFilename)
            return header.FileName;
        if (!string.IsNullOrEmpty(header.Guid))
            return header.Guid + Path.GetExtension(header.FileName);
        LogWarning("No GUID for file (using filename): " + header.FileName);
        return header.FileName;
    }

    /// <summary>Names come from outside and must not lead out of the folder.</summary>
    private static bool IsBelow(string folder, string file) =>
        Path.GetFullPath(file).StartsWith(
            Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar,
            StringComparison.Ordinal);

    /// <summary>
    /// Judges the copy by the bytes that were consumed: if DataSize is 100 and the count grew by
    /// only 60, the file is incomplete.
    /// </summary>
    private bool CopyData(ZoArchiveFileHeader header, Stream target, string destination)
    {
        long start = _inStream.BytesRead;
        ZoFileUtils.CopyStreamToStream(_inStream, header.DataSize, target);
        return _inStream.BytesRead - start == header.DataSize || Fail("Archive ends in the middle of file: " + destination);
    }
}
