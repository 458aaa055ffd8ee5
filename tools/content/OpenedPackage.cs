using Zorlane.Engine.Core;
using Zorlane.Host;
using Zorlane.Host.Headless;

namespace Lumbrel.Content;

/// <summary>
/// A temporary package that the game's own classes can read. Their log is silent, because the errors that a step reports are clearer.
/// </summary>
internal sealed class OpenedPackage : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("package").FullName;
    private readonly IZoLogSink _log = ZoDebug.Sink;
    private readonly HeadlessHost _host;

    public OpenedPackage(IEnumerable<(string Path, byte[] Content)> files)
    {
        foreach (var (path, content) in files)
        {
            string target = Path.Combine(_folder, path);
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.WriteAllBytes(target, content);
        }
        _host = new HeadlessHost(_folder);
        ZoDebug.Sink = new ZoHostLogSink(_host.Host);
    }

    public GameHost Host => _host.Host;

    public void Dispose()
    {
        _host.Dispose();
        ZoDebug.Sink = _log;
        Directory.Delete(_folder, recursive: true);
    }
}
