using System.Linq;
using System.Runtime.InteropServices;
using System.Runtime.Versioning;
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
    public void InterruptedSavesAreTidiedUpAtTheNextStart()
    {
        using var folder = new PackageFolder().Add("PlayerData/ida.zoconfig", "").Add("PlayerData/ida.zoconfig.next", "new").Add("PlayerData/ida.zoconfig.17-1.new", "").Add("preferences.json.18-1.new", "");
        File.SetLastWriteTimeUtc(Path.Combine(folder.Location, "PlayerData/ida.zoconfig.17-1.new"), DateTime.UtcNow.AddHours(-1));
        string saved = new Files(new HostDevices(null!, null!, null!, folder.Location, folder.Location, folder.Location)).Persistent;
        Assert.That(
            Directory.GetFiles(saved, "*", SearchOption.AllDirectories).Select(Path.GetFileName),
            Is.EquivalentTo(new[] { "ida.zoconfig", "preferences.json.18-1.new" }),
            "the younger may still be written");
        Assert.That(File.ReadAllText(Path.Combine(saved, "PlayerData/ida.zoconfig")), Is.EqualTo("new"));
    }

    [Test]
    [Platform("Linux")]
    [UnsupportedOSPlatform("windows")]
    public void FoldersWithoutPermissionDontStopTheGame()
    {
        using var folder = new PackageFolder().Add("Profile/Locked/a.txt", "").Add("Profile/preferences.json.17-1.new", "").Add("Closed/a.txt", "");
        string At(string path) => Path.Combine(folder.Location, path);
        File.SetLastWriteTimeUtc(At("Profile/preferences.json.17-1.new"), DateTime.UtcNow.AddHours(-1));
        File.SetUnixFileMode(folder.Location, (UnixFileMode)0b111_101_101);
        File.SetUnixFileMode(At("Profile"), (UnixFileMode)0b111_111_111);
        File.SetUnixFileMode(At("Profile/Locked"), UnixFileMode.None);
        File.SetUnixFileMode(At("Closed"), UnixFileMode.None);

        // Root may read everything, so this thread accesses files as "nobody".
        uint self = SetFileUser(65534);
        try
        {
            var files = new Files(new HostDevices(null!, null!, null!, folder.Location, At("Profile"), At("Closed/Cache")));
            Assert.That((files.Persistent, files.Cache), Is.EqualTo((At("Profile"), At("Closed/Cache"))));
        }
        finally
        {
            SetFileUser(self);
            File.SetUnixFileMode(At("Profile/Locked"), UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
            File.SetUnixFileMode(At("Closed"), UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        }
        Assert.That(At("Profile/preferences.json.17-1.new"), Does.Not.Exist);
    }

    [Test]
    public void AFileIsReplacedOnceItIsFree()
    {
        using var folder = new PackageFolder().Add("a.txt/in the way", "");
        string file = Path.Combine(folder.Location, "a.txt");
        int pauses = 0;
        using var busy = new BusyFile(() =>
        {
            if (++pauses == 3)
                Directory.Delete(file, recursive: true);
        });
        Files.Replace(file, "new"u8);
        Assert.That((File.ReadAllText(file), pauses), Is.EqualTo(("new", 3)));
    }

    [Test]
    public void AFileWithoutPermissionFailsAtOnce()
    {
        int pauses = 0;
        using var busy = new BusyFile(() => pauses++);
        Assert.That(() => Files.WhenFree<string>("a.txt", static _ => throw new UnauthorizedAccessException()), Throws.InstanceOf<UnauthorizedAccessException>());
        Assert.That(pauses, Is.Zero);
    }

    [Test]
    public void PreferencesInUseElsewhereAreReadLater()
    {
        using var folder = new PackageFolder().Add("preferences.json", """{ "music": 0, "name": "Ida", "sound": 1, "best": 100, "worst": 100 }""");
        string file = Path.Combine(folder.Location, "preferences.json");
        using (var busy = new BusyFile(file, pauses: 2))
            Assert.That(Open(folder).Get("name", ""), Is.EqualTo("Ida"));

        var preferences = Open(folder);
        string heard = "";
        preferences.ReadLate += () => heard += preferences.Get("name", "");
        using (var busy = new BusyFile(file, pauses: int.MaxValue))
        {
            Assert.That(preferences.Get("name", "nobody"), Is.EqualTo("nobody"));
            preferences.Set("name", "new");
            preferences.Set("id", 7);
            preferences.Choose("sound", 0);
            preferences.SetRecord("best", 5000);
            preferences.SetRecord("worst", 50);
            Files.Pause = static _ => Assert.Fail("Only the first attempt waits.");
            preferences.Save();
        }
        Assert.That((Open(folder).Has("id"), heard, preferences.SaveFailure is null), Is.EqualTo((false, "", false)));
        preferences.Save();
        preferences.Save();
        Assert.That((heard, preferences.SaveFailure), Is.EqualTo(("Ida", (string?)null)));
        preferences = Open(folder);
        Assert.That((preferences.Get("music", 1), preferences.Get("name", ""), preferences.Get("id", 0)), Is.EqualTo((0, "Ida", 7)));
        Assert.That((preferences.Get("sound", 1), preferences.Get("best", 0), preferences.Get("worst", 0)), Is.EqualTo((0, 5000, 100)));
    }

    [Test]
    public void PreferencesComeBack()
    {
        using var folder = new PackageFolder();
        Preferences Open() => FilesTests.Open(folder);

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

    [DllImport("libc", EntryPoint = "setfsuid")]
    private static extern uint SetFileUser(uint user);

    private static Preferences Open(PackageFolder folder) =>
        new(new Files(new HostDevices(null!, null!, null!, folder.Location, folder.Location, folder.Location)), new Log(TextWriter.Null));
}
