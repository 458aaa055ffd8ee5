using Zorlane.Host.Headless;

namespace Zorlane.Host.Tests;

/// <summary>Each test has a host of its own, with its own package. A window without a camera shows 100 pixels per square.</summary>
public abstract class HostTest
{
    private protected PackageFolder _package = null!;
    private protected HeadlessHost _test = null!;

    [SetUp]
    public void StartHost()
    {
        _package = Fill(new PackageFolder());
        _test = new HeadlessHost(_package.Location, width: 1360, height: 1360);
    }

    [TearDown]
    public void EndHost()
    {
        _test.Dispose();
        _package.Dispose();
    }

    /// <summary>Adds the files that the host finds in its package. A test that adds others later has to call Files.Rescan.</summary>
    private protected virtual PackageFolder Fill(PackageFolder package) => package;
}
