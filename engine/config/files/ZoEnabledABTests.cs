namespace Zorlane.Engine.Config;

/// <summary>Marks the file that manages A/B tests: no variants are laid over it.</summary>
public interface IZoABTestManager;

/// <summary>The enabled A/B tests, and which variants they lay over which files.</summary>
public sealed class ZoEnabledABTests : ZoSingletonClientConfigFile<ZoEnabledABTests>, IZoABTestManager
{
    public const string SaveFileName = "EnabledABTests";

    public ZoEnabledABTests() : base(SaveFileName, ZoValidityChecks.Optional, "BuildArtifacts")
    {
    }

    /// <summary>The GUIDs of the variants laid over a configuration file, or none.</summary>
    public List<string>? VariantForGuid(string guid) => null;
}
