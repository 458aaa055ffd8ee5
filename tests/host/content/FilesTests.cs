using System.Linq;
using Zorlane.Host.Headless;

namespace Zorlane.Host.Tests;

public sealed class FilesTests
{
    [Test]
    public void ThePackageIsKnownByExactPaths()
    {
        using var package = new PackageFolder().Add("Config/Levels/a.zoconfig", "\uFEFFöl").Add("Resources/Texts/hello.json", "{}");
        using var test = new HeadlessHost(package.Location);
        var files = test.Host.Files;
        Assert.That((files.Has("Config/Levels/a.zoconfig"), files.Has("config/levels/a.zoconfig"), files.Has("Config/../Config/Levels/a.zoconfig")), Is.EqualTo((true, false, false)));
        Assert.That((files.HasFolder("Config/Levels"), files.HasFolder("Config/Levels/"), files.HasFolder("Levels")), Is.EqualTo((true, true, false)));
        Assert.That((files.ReadText("Config/Levels/a.zoconfig"), files.FindResource("Texts/hello")), Is.EqualTo(("öl", "Resources/Texts/hello.json")));
        Assert.That(() => files.ReadText("../secret"), Throws.TypeOf<FileNotFoundException>());

        package.Add("new.txt", "");
        Assert.That(files.Has("new.txt"), Is.False);
        files.Rescan();
        Assert.That(files.Has("new.txt"));
    }

    [Test]
    public void WhatAKilledSaveLeftIsRemovedAtTheNextStart()
    {
        using var folder = new PackageFolder().Add("PlayerData/ida.zoconfig", "").Add("PlayerData/ida.zoconfig.17-1.new", "").Add("preferences.json.18-1.new", "");
        File.SetLastWriteTimeUtc(Path.Combine(folder.Location, "PlayerData/ida.zoconfig.17-1.new"), DateTime.UtcNow.AddHours(-1));
        string saved = new Files(new HostDevices(null!, null!, null!, folder.Location, folder.Location, folder.Location)).Persistent;
        Assert.That(
            Directory.GetFiles(saved, "*", SearchOption.AllDirectories).Select(Path.GetFileName),
            Is.EquivalentTo(new[] { "ida.zoconfig", "preferences.json.18-1.new" }),
            "the younger may still be written");
    }

    [Test]
    public void PreferencesComeBack()
    {
        using var folder = new PackageFolder();
        var log = new Log(TextWriter.Null);
        Preferences Open() => new(new Files(new HostDevices(null!, null!, null!, folder.Location, folder.Location, folder.Location)), log);

        var preferences = Open();
        preferences.Set("count", 3);
        preferences.Set("volume", 1f);
        preferences.Set("share", 0.25f);
        preferences.Set("name", "\"Zoë\"");
        Assert.That(Open().Has("count"), Is.False);
        preferences.Save();

        preferences = Open();
        Assert.That((preferences.Get("count", 0), preferences.Get("volume", 0f), preferences.Get("share", 0f), preferences.Get("name", "")), Is.EqualTo((3, 1f, 0.25f, "\"Zoë\"")));
        Assert.That((preferences.Get("volume", 7), preferences.Get("missing", "none")), Is.EqualTo((7, "none")));

        string file = Path.Combine(folder.Location, "preferences.json");
        File.WriteAllText(file, "{ broken");
        preferences = Open();
        preferences.Set("count", 4);
        preferences.Save();
        Assert.That((Open().Get("count", 0), File.ReadAllText(file + ".unreadable")), Is.EqualTo((4, "{ broken")));
    }
}
