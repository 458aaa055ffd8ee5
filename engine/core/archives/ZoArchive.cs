using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Core;

/// <summary>A set of configuration files in one file, plain or compressed with gzip.</summary>
public static class ZoArchive
{
    public const string Name = "ZoArchive";
    public const string FileExtensionNoPeriod = "zoa";
    public const string FileExtension = ".zoa";
    public const int CurrentVersion = 1;

    private static readonly byte[] GzipMark = [0x1F, 0x8B];

    /// <summary>
    /// Writes an archive's files into a folder. Returns the archive's identity, or null after a failure, which the log describes.
    /// </summary>
    /// <param name="extractedFiles">Receives the path of each written file.</param>
    public static string? Extract(
        string configArchiveFilename, string outputFolder, ZoArchiveReaderOptions? extractionOptions = null, List<string>? extractedFiles = null)
    {
        try
        {
            using var file = File.OpenRead(configArchiveFilename);
            byte[] mark = new byte[GzipMark.Length];
            file.ReadAtLeast(mark, mark.Length, throwOnEndOfStream: false);
            file.Position = 0;

            using var unpacked = ZoFileUtils.ByteArrayCompare(mark, GzipMark, GzipMark.Length) ? ZoFileUtils.CreateInputGzipStream(file) : null;
            using var reader = new ZoArchiveReader(unpacked ?? file);
            return reader.Extract(outputFolder, extractionOptions, extractedFiles) ? reader.GetHash() : null;
        }
        catch (Exception e)
        {
            ZoDebug.LogException(e);
            return null;
        }
    }

    public static void Log(string message) => ZoDebug.LogProd(Name + " : " + message);
}
