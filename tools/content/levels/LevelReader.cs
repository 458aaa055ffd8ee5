using Lumbrel.Data;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Host.Headless;

namespace Lumbrel.Content.Levels;

/// <summary>A host with the game's configuration, without which no level can be read or played.</summary>
internal sealed class LevelReader : IDisposable
{
    private readonly Lock _reading = new();
    private readonly IZoLogSink _log = ZoDebug.Sink;
    private readonly HeadlessHost _host;

    public LevelReader(string package)
    {
        _host = new HeadlessHost(package);
        ZoDebug.Sink = new ZoHostLogSink(_host.Host);
        ZoAssetDatabase.UnloadAllAssets();

        // Made here and not by whichever game comes first.
        _ = LuGameConfig.Instance;
        _ = LuDefinitionTableGems.Instance;
    }

    /// <summary>Levels are read one after another and played side by side.</summary>
    public LuConfigLevel Read(string name, string text)
    {
        lock (_reading)
        {
            var level = new LuConfigLevel(name, "Config/Puzzles");
            level.Decode(ZoJsonNode.Parse(text) ?? new ZoJsonObject(), ZoValueSource.AppBundle);
            return level;
        }
    }

    public void Dispose()
    {
        ZoDebug.Sink = _log;
        ZoAssetDatabase.UnloadAllAssets();
        _host.Dispose();
    }
}
