using System.IO.Compression;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Host;
using Zorlane.Host.Headless;

namespace Lumbrel.Tests;

/// <summary>
/// Creates a host for all tests, with a small package: the main configuration with its scores, levels made for tests, and plain
/// templates in a separate bundle.
/// </summary>
[SetUpFixture]
public sealed class TestPackage
{
    private static HeadlessHost? _host;

    public static string Folder => Path.Combine(AppContext.BaseDirectory, "package");

    [OneTimeSetUp]
    public void Open()
    {
        File.WriteAllBytes(Path.Combine(Folder, "Assets/Test/Silence.sound"), SoundFile.Write(new float[SoundFile.Rate], channels: 1));
        Flow.PuzzleScene.Write();
        string bundle = Path.Combine(Folder, "BuildArtifacts/AssetBundles/Android/test.uab");
        Directory.CreateDirectory(Path.GetDirectoryName(bundle)!);
        File.Delete(bundle);
        ZipFile.CreateFromDirectory(Path.Combine(Folder, "Assets"), bundle, CompressionLevel.NoCompression, includeBaseDirectory: true);
        Restart();
    }

    [OneTimeTearDown]
    public void Close() => _host?.Dispose();

    /// <summary>Replaces the host with an empty one, for tests that create objects and step frames.</summary>
    public static HeadlessHost Restart()
    {
        _host?.Dispose();
        _host = new HeadlessHost(Folder);
        ZoDebug.Sink = new ZoHostLogSink(_host.Host) { IsDevelopmentBuild = true };
        return _host;
    }

    /// <summary>Changes a switch of the configuration until the returned object is disposed.</summary>
    public static IDisposable Switch(ZoBool value, bool isOn)
    {
        bool before = value;
        value.SetDefault(isOn, applyNow: true);
        return new Reset(() => value.SetDefault(before, applyNow: true));
    }

    private sealed class Reset(Action action) : IDisposable
    {
        public void Dispose() => action();
    }
}
