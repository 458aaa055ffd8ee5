using System.Linq;
using Lumbrel.Content.Bundles;
using Lumbrel.Data;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Host;
using Zorlane.Host.Headless;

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
    private readonly IZoLogSink _log = ZoDebug.Sink;
    private readonly string _package = Directory.CreateTempSubdirectory("levels").FullName;
    private readonly Lazy<HeadlessHost> _host;

    public LevelReader(IEnumerable<ContentFile> authored)
    {
        ContentFile[] configuration = [.. authored.Where(file => file.Path.StartsWith(Shipped, StringComparison.Ordinal) && file.Path.EndsWith(".zoconfig", StringComparison.Ordinal))];
        _host = new Lazy<HeadlessHost>(() => Open(configuration));
    }

    /// <summary>Levels are read one after another and played in parallel.</summary>
    public LuConfigLevel Read(ContentFile file)
    {
        lock (_reading)
        {
            _ = _host.Value;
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
            _ = _host.Value;
            return [.. ZoConfigChecker.CheckFile(file.Path[Shipped.Length..], typeof(LuConfigLevel)).Select(fault => fault with { File = file.Path })];
        }
    }

    public void Dispose()
    {
        if (_host.IsValueCreated)
        {
            ZoDebug.Sink = _log;
            _host.Value.Dispose();
        }
        Directory.Delete(_package, recursive: true);
    }

    private HeadlessHost Open(ContentFile[] configuration)
    {
        foreach (var file in configuration)
            Write(file.Path[Shipped.Length..], file.ReadBytes());
        Write(ListStep.AssetsFile, ListStep.ListAssets([], configuration, new JobOutput()));

        var host = new HeadlessHost(_package);
        ZoDebug.Sink = new ZoHostLogSink(host.Host);

        // Created here, so that several games don't create it at the same time.
        _ = LuGameConfig.Instance;
        _ = LuDefinitionTableGems.Instance;
        return host;
    }

    private void Write(string path, byte[] content)
    {
        string target = Path.Combine(_package, path);
        Directory.CreateDirectory(Path.GetDirectoryName(target)!);
        File.WriteAllBytes(target, content);
    }
}
