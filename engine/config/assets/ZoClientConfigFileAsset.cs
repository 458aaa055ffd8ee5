/*
 * Supplies the base class with configuration files, which it then caches by GUID. The file is
 * loaded uncached because the base class has already searched the cache by then. A command that
 * creates a file also moves the reference to it.
 */
namespace Zorlane.Engine.Config;

/// <summary>Refers to a configuration file.</summary>
public class ZoClientConfigFileAsset<TConfigType> : ZoClientAsset<TConfigType>, IZoClientConfigFilePointer where TConfigType : ZoConfigFile
{
    public ZoClientConfigFileAsset(string? defaultGuid, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultGuid, checks)
    {
    }

    public ZoClientConfigFileAsset(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoClientConfigFileAsset(string? defaultGuid, ZoValidator? validator) : base(defaultGuid, validator)
    {
    }

    public ZoClientConfigFileAsset(ZoValidator? validator) : base(validator)
    {
    }

    protected override TConfigType? LoadAssetInternal(out string? error) =>
        ZoConfigFile.LoadUncached(Guid, typeof(TConfigType), out error) as TConfigType;

    /// <summary>If a command creates a file for the reference, the reference refers to that file afterwards.</summary>
    protected override void ProcessCommand(ZoDictionary command, ZoValueSource source)
    {
        base.ProcessCommand(command, source);
        // This also looks up the new path and, if that succeeds, loads the file at once. A GUID
        // that the lookup table can't resolve is set but not loaded.
        if (command is ZoCreateConfigFileCommand create)
            SetGuidInternal(create.Guid);
    }
}
