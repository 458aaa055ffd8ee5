/*
 * Writes the JSON that a command carries to a downloaded file chosen by guid, and can delete that
 * file again. Creating and deleting both take the path from FindPath, which prefers the file name
 * in the lookup table.
 */
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Config;

/// <summary>Writes a configuration file into the folder of downloaded files. The next load of that file reads it from there.</summary>
public sealed class ZoCreateConfigFileCommand : ZoCommand
{
    private const int Indent = 3;

    public readonly ZoReadOnlyString Guid = new(ZoValidityChecks.NotEmpty);
    public readonly ZoJsonValue Content = new();

    public ZoCreateConfigFileCommand()
    {
    }

    public ZoCreateConfigFileCommand(string guid, ZoJsonNode content)
    {
        Guid.SetDefault(guid, applyNow: true);
        Content.SetDefault(content, applyNow: true);
    }

    public void CreateFile()
    {
        var path = FindPath(out bool isKnown);
        ZoFileUtils.EnsureFolderPathExistsForFile(path);
        ZoFileUtils.WriteTextFile(path, Content.ToJsonString(Indent), verbose: true);
        // Only a new guid is registered, and only after the write, so an exception while writing
        // leaves no entry behind.
        if (!isKnown)
            ZoAssetDatabaseLookupTable.Instance.AddDynamicallyCreatedFile(Guid.ValueNotNull, path.FileName, path.FileExtension);
    }

    public void DeleteFile() => ZoFileUtils.DeleteFileIfExists(FindPath(out _));

    private ZoHostFilePath FindPath(out bool isKnown)
    {
        // The check comes first because an unknown guid becomes the file name itself.
        string guid = ZoConfigUtils.CheckFileName(Guid.Value);
        var known = ZoAssetDatabaseLookupTable.Instance.GuidToFilePath(guid, allowNone: true, out string? error);
        isKnown = error is null;
        return ZoClientConfigFile.CreateDownloadedFilePath(isKnown ? known.FileName : guid);
    }
}
