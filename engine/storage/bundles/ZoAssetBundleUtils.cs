using System.Linq;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

/// <summary>
/// The platforms for which bundles are built, each with the name of its list of bundles. Also copies and unpacks downloads.
/// </summary>
public static class ZoAssetBundleUtils
{
    public enum AssetBundleCopyMethod { Uncompressed, Gzip }

    public const int AndroidIndex = 0;
    public const int iOSIndex = 1;
    public const int OSXIndex = 2;
    public const int WindowsIndex = 3;
    public const int WebGLIndex = 4;

    public static string[] AllManifestBundleIds { get; } = ["Android", "iOS", "OSX", "Windows", "WebGL"];

    /// <summary>The game's bundles are built for this platform and used on all platforms.</summary>
    public static string GetActiveManifestBundleId() => AllManifestBundleIds[AndroidIndex];

    public static string GetActivePlatformId() => GetActiveManifestBundleId();

    public static bool IsSupportedManifestBundleId(string? value) => AllManifestBundleIds.Contains(value);

    /// <summary>
    /// Copies a bundle in packed or unpacked form, whatever the form of the source. A failure is logged and leaves no file
    /// behind.
    /// </summary>
    public static bool CopyAssetBundle(string srcPath, string dstPath, AssetBundleCopyMethod method) =>
        TryCopy(srcPath, dstPath, method, mostBytes: long.MaxValue) is null;

    /// <summary>Returns the error, or null. A source that unpacks to more than the allowed size is treated as damaged.</summary>
    internal static Exception? TryCopy(string srcPath, string dstPath, AssetBundleCopyMethod method, long mostBytes)
    {
        try
        {
            if (!File.Exists(srcPath))
                throw new FileNotFoundException("AssetBundle not found at path " + srcPath.WrapInQuotes());
            ZoFileUtils.EnsureFolderPathExistsForFile(dstPath);
            using var source = new FileStream(srcPath, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            bool isPacked = SkipToGzip(source);
            using var reader = isPacked ? ZoFileUtils.CreateInputGzipStream(source) : source;
            Stream target = new FileStream(dstPath, FileMode.Create, FileAccess.ReadWrite);
            using var writer = method == AssetBundleCopyMethod.Gzip ? ZoFileUtils.CreateOutputGzipStream(target) : target;

            var sourceForm = isPacked ? AssetBundleCopyMethod.Gzip : AssetBundleCopyMethod.Uncompressed;
            ZoDebug.LogProd($"Copy AssetBundle to: {srcPath.WrapInQuotes()}({sourceForm}) -> {dstPath.WrapInQuotes()}({method})");
            ZoFileUtils.CopyStreamToStream(reader, mostBytes, writer);
            return reader.ReadByte() < 0 ? null : throw new InvalidDataException($"The bundle holds more than {mostBytes} bytes.");
        }
        catch (Exception failure)
        {
            ZoDebug.LogError($"Exception copying asset bundle : {srcPath} to {dstPath}");
            ZoDebug.LogException(failure);
            ZoFileUtils.DeleteFileIfExists(dstPath);
            return failure;
        }
    }

    /// <summary>
    /// Moves the stream to the start of its content, because packed bundles may begin with a mark of four letters. Returns
    /// whether the content is packed.
    /// </summary>
    private static bool SkipToGzip(FileStream source)
    {
        Span<byte> start = stackalloc byte[4];
        int read = source.ReadAtLeast(start, start.Length, throwOnEndOfStream: false);
        if (start.SequenceEqual("gzip"u8))
            return true;
        source.Position = 0;
        return read >= 2 && start is [0x1F, 0x8B, ..];
    }
}
