using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>The name of the server task that unlocks content.</summary>
[InjectDocumentation(nameof(InjectDelegate))]
public sealed class LuServerLockedContent : ZoClientConfigFile
{
    public readonly ZoReadOnlyString LockedTaskId = new(ZoValidityChecks.Optional);

    public LuServerLockedContent() : this("LockedContent", ClientConfigFolderName)
    {
    }

    public LuServerLockedContent(string fileName, string folderName) : base(fileName, ZoValidityChecks.Optional, folderName)
    {
    }

    /// <summary>Replaces the marked place in this class's documentation with nothing.</summary>
    public static string InjectDelegate(string id) => "";
}
