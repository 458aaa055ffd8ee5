namespace Zorlane.Engine.Config;

/// <summary>Lists the archives and files to download in addition to the shipped configuration.</summary>
public sealed class ZoConfigDownloads : ZoClientConfigFile
{
    public const string SingletonKey = "ConfigDownloads";

    public readonly ZoOrderedSet<ZoConfigDownloadUrl> Configs = new(ZoValidityChecks.Optional);

    public ZoConfigDownloads() : this(SingletonKey, ClientConfigFolderName)
    {
    }

    public ZoConfigDownloads(string fileName, string folder) : base(fileName, folder)
    {
    }

    public ZoConfigDownloads(string fileName, ZoValidityChecks checks, string folder) : base(fileName, checks, folder)
    {
    }
}
