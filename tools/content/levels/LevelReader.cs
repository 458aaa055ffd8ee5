using System.Linq;
using Lumbrel.Content.Bundles;
using Lumbrel.Data;
using Zorlane.Engine.Config;
using Zorlane.Host;

namespace Lumbrel.Content.Levels;

/// <summary>
/// Reads levels like the game, which is necessary to check and play them. It reads the authored configuration, so an unfinished
/// level needs no package. Reading the first level opens it.
/// </summary>
internal sealed class LevelReader : IDisposable
{
    public const string Levels = Shipped + "Config/Puzzles/";
    private const string Shipped = "StreamingAssets/";

    private readonly Lock _reading = new();
    private readonly Lazy<OpenedPackage> _package;

    public LevelReader(IEnumerable<ContentFile> authored)
    {
        ContentFile[] configuration = [.. authored.Where(file => file.Path.StartsWith(Shipped, StringComparison.Ordinal) && file.Path.EndsWith(".zoconfig", StringComparison.Ordinal))];
        _package = new Lazy<OpenedPackage>(() => Open(configuration));
    }

    /// <summary>Levels are read one after another and played in parallel.</summary>
    public LuConfigLevel Read(ContentFile file)
    {
        lock (_reading)
        {
            _ = _package.Value;
            var level = new LuConfigLevel(file.Name, "Config/Puzzles");
            level.Decode(ZoJsonNode.Parse(file.ReadText()) ?? new ZoJsonObject(), ZoValueSource.AppBundle);
            return level;
        }
    }

    /// <summary>Returns everything that the game couldn't read or would ignore.</summary>
    public List<ContentFault> Check(ContentFile file)
    {
        lock (_reading)
        {
            _ = _package.Value;
            return [.. ZoConfigChecker.CheckFile(file.Path[Shipped.Length..], typeof(LuConfigLevel)).Select(fault => fault with { File = file.Path })];
        }
    }

    public void Dispose()
    {
        if (_package.IsValueCreated)
            _package.Value.Dispose();
    }

    private static OpenedPackage Open(ContentFile[] configuration)
    {
        var package = new OpenedPackage([
            .. configuration.Select(file => (file.Path[Shipped.Length..], file.ReadBytes())),
            (ListStep.AssetsFile, ListStep.ListAssets([], configuration, new JobOutput())),
        ]);

        // Created here, so that several games don't create it at the same time.
        _ = LuGameConfig.Instance;
        _ = LuDefinitionTableGems.Instance;
        return package;
    }
}
