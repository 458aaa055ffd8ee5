using Zorlane.Host.Headless;

namespace Lumbrel.Tests;

/// <summary>Gives all tests a host with a small package: the main configuration with its scores, and levels made for tests.</summary>
[SetUpFixture]
public sealed class TestPackage
{
    private HeadlessHost? _host;

    public static string Folder => Path.Combine(AppContext.BaseDirectory, "package");

    [OneTimeSetUp]
    public void Open() => _host = new HeadlessHost(Folder);

    [OneTimeTearDown]
    public void Close() => _host?.Dispose();
}
