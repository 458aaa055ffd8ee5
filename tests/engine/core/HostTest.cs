using Zorlane.Host.Headless;
using Zorlane.Host.Tests;

namespace Zorlane.Engine.Tests;

/// <summary>Each test has a host of its own, with its own package and a recorded log.</summary>
public abstract class HostTest
{
    private protected PackageFolder _package = null!;
    private protected HeadlessHost _host = null!;
    private protected RecordedLog _log = null!;

    [SetUp]
    public void StartHost()
    {
        _package = Fill(new PackageFolder());
        _host = new HeadlessHost(_package.Location);
        _log = new RecordedLog();
    }

    [TearDown]
    public void EndHost()
    {
        _log.Dispose();
        _host.Dispose();
        _package.Dispose();
    }

    /// <summary>Adds the files that the host finds in its package. A test that adds others later has to call Files.Rescan.</summary>
    private protected virtual PackageFolder Fill(PackageFolder package) => package;
}
