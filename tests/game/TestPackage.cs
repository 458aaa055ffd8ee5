using Zorlane.Engine.Config;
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

    /// <summary>Sets a switch of the configuration until the answer is disposed.</summary>
    public static IDisposable Switch(ZoBool value, bool isOn)
    {
        bool before = value;
        value.SetDefault(isOn, applyNow: true);
        return new Reset(() => value.SetDefault(before, applyNow: true));
    }

    [OneTimeTearDown]
    public void Close() => _host?.Dispose();

    private sealed class Reset(Action action) : IDisposable
    {
        public void Dispose() => action();
    }
}
