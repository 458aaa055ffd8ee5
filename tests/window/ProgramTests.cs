using System.Buffers.Binary;
using System.Diagnostics;
using System.Globalization;
using System.Linq;
using System.Runtime.InteropServices;
using Lumbrel.Desktop;

namespace Lumbrel.Window.Tests;

/// <summary>Tests how the program is started and ended from outside.</summary>
public sealed partial class ProgramTests
{
    private const int Terminate = 15, Interrupt = 2, HangUp = 1;

    /// <summary>Takes about a minute, in which any program opens its window.</summary>
    private const int MostQuestions = 5000;

    private string _folder = null!;

    [SetUp]
    public void SetUp()
    {
        _folder = Directory.CreateTempSubdirectory("program-").FullName;
        string scene = Path.Combine(_folder, "package", "Assets", "Start");
        Directory.CreateDirectory(scene);
        File.WriteAllText(Path.Combine(scene, "Test.host"), """[ { "name": "camera", "Camera": { "IsMain": true, "Background": "#102030" } } ]""");
    }

    [TearDown]
    public void TearDown() => Directory.Delete(_folder, recursive: true);

    [Test]
    public void ItShowsASceneAndWritesItsPicture()
    {
        string picture = Path.Combine(_folder, "frame.png");
        var (code, said) = End(Begin("--scene Assets/Start/Test.host --size 300x500 --after 0.2 --picture " + picture));
        Assert.That((code, said), Is.EqualTo((0, "")));
        var header = File.ReadAllBytes(picture).AsSpan(16);
        Assert.That((BinaryPrimitives.ReadInt32BigEndian(header), BinaryPrimitives.ReadInt32BigEndian(header[4..])), Is.EqualTo((300, 500)));
    }

    [Test]
    public void APlayTestThatEndsBeforeTheTallyFails()
    {
        var (code, _) = End(Begin("--play-test --scene Assets/Start/Test.host --after 0.2 --picture " + Path.Combine(_folder, "frame.png")));
        Assert.That(code, Is.EqualTo(3));
    }

    [Platform("Linux")]
    [TestCase(Terminate)]
    [TestCase(Interrupt)]
    [TestCase(HangUp)]
    public void ASignalEndsItProperly(int signal)
    {
        Assume.That(IsIgnored(signal), Is.False, "Programs that a script starts in the background, or with nohup, ignore it.");
        var game = BeginAndWaitForLog();
        Kill(game.Id, signal);
        Assert.That(End(game), Is.EqualTo((0, "")));
        Assert.That(Path.Combine(_folder, "data", "window.json"), Does.Exist, "the game saves as on any other exit");
    }

    /// <summary>As when the player logs off.</summary>
    [Test]
    [Platform("Linux")]
    public void ItSavesAndEndsWhenTheWaylandSessionEndsFirst()
    {
        const string socket = "session";
        var folder = ("XDG_RUNTIME_DIR", _folder); // where the socket is
        using var session = Display.TryStart("weston", "--backend=headless-backend.so --socket=" + socket, folder);
        while (!File.Exists(Path.Combine(_folder, socket)) && !session.HasExited)
            session.WaitForExit(10);
        var game = BeginAndWaitForLog(folder, ("WAYLAND_DISPLAY", socket), ("SDL_VIDEO_DRIVER", "wayland"));
        session.Kill();
        Assert.That(End(game), Is.EqualTo((0, "")));
        Assert.That(Path.Combine(_folder, "data", "window.json"), Does.Exist);
    }

    [Test]
    public void ASecondGameWithTheSameDataSaysSoAndEnds()
    {
        const string other = "--play-test --scene Assets/Start/Test.host";
        using var first = BeginAndWaitForLog();
        var second = End(Begin(other));
        first.Kill();
        first.WaitForExit();
        Assert.That(second, Is.EqualTo((1, "Lumbrel is already running." + Environment.NewLine)));
        Assert.That(Path.Combine(_folder, "data", "log-before.txt"), Does.Not.Exist, "the running game keeps its log");
        Assert.That(End(Begin($"{other} --after 0 --picture {Path.Combine(_folder, "frame.png")}")).Said, Is.Empty, "a game that was killed leaves no lock");
    }

    [Test]
    [Platform("Linux")]
    public void WithoutADisplayItSaysSo()
    {
        var (code, said) = End(Begin("--play-test", ("DISPLAY", ":999")));
        Assert.That(code, Is.EqualTo(1));
        Assert.That(said.Trim().Split('\n'), Has.Length.EqualTo(1).And.Some.StartsWith("Lumbrel needs a display"));
    }

    [Test]
    public void ADataFolderThatCannotBeWrittenIsNamed()
    {
        BlockDataFolder();
        var (code, said) = End(Begin("--play-test --scene Assets/Start/Test.host"));
        Assert.That(code, Is.EqualTo(1));
        Assert.That(said.Trim().Split('\n'), Has.Length.EqualTo(1).And.Some.StartsWith($"Lumbrel can't keep its data in {Path.Combine(_folder, "data")}: "));
    }

    [Test]
    public void AGameThatCannotStartNamesItsLog()
    {
        var (code, said) = End(Begin($"--scene Assets/Start/None.host --picture {Path.Combine(_folder, "frame.png")}"));
        Assert.That((code, said.Trim()), Is.EqualTo((1, $"Lumbrel had to stop; the reason is in {Path.Combine(_folder, "data", "log.txt")}.")));
        Assert.That(File.ReadAllText(Path.Combine(_folder, "data", "log.txt")), Does.Contain("Assets/Start/None.host"));
    }

    [Test]
    public void AnUnknownWordIsNamed()
    {
        var (code, said) = End(Begin("--play-test --colour blue"));
        Assert.That((code, said.Trim()), Is.EqualTo((2, "\"--colour blue\" isn't a valid option; --help lists them.")));
    }

    /// <summary>A program that was started by a double click has no terminal either. The box must not keep the system from shutting down.</summary>
    [Test]
    [Platform("Linux")]
    public void WithoutATerminalAMessageBoxOpensUntilASignal()
    {
        BlockDataFolder();
        int[] screen = Array.ConvertAll(Ask("getdisplaygeometry").Split(' '), static size => int.Parse(size, CultureInfo.InvariantCulture));
        int middle = screen[0] / 2;

        // The second place is for systems with a program of their own for such boxes.
        string inTheBox = string.Create(CultureInfo.InvariantCulture, $"mousemove {middle} {screen[1] / 3 + 10} getmouselocation mousemove {middle} {screen[1] / 2} getmouselocation");
        string before = Ask(inTheBox);
        using var program = Begin("");
        bool isOpen = false;
        for (int asked = 0; asked < MostQuestions && !isOpen && !program.HasExited; asked++)
            isOpen = Ask(inTheBox) != before;
        Kill(program.Id, Terminate);
        bool hasEnded = program.WaitForExit(TimeSpan.FromMinutes(1));
        program.Kill();
        Assert.That((isOpen, hasEnded), Is.EqualTo((true, true)));
    }

    [Test]
    [Platform("Linux")]
    public void AFullDiskIsNoticedAtTheStart()
    {
        string profile = Directory.CreateDirectory(Path.Combine(_folder, "Profile")).FullName;
        File.CreateSymbolicLink(Path.Combine(profile, $".{Environment.ProcessId}"), "/dev/full");
        Assert.That(() => new DataFolder(_folder), Throws.InstanceOf<IOException>());
    }

    [Test]
    public void WhileAnotherProgramHoldsTheOldLogTheNewOneHasAnotherName()
    {
        File.WriteAllText(Path.Combine(_folder, "log.txt"), "old");
        Directory.CreateDirectory(Path.Combine(_folder, "log-before.txt", "in the way"));
        using (var log = LogFile.Open(_folder, out string? file))
        {
            log.Write("new");
            Assert.That(file, Is.EqualTo(Path.Combine(_folder, "log-2.txt")));
        }
        Assert.That((File.ReadAllText(Path.Combine(_folder, "log.txt")), File.ReadAllText(Path.Combine(_folder, "log-2.txt"))), Is.EqualTo(("old", "new")));
    }

    [Test]
    [Platform("Linux")]
    public void AFullDiskOnlyCostsTheLog()
    {
        using var log = LogFile.Create("/dev/full");
        Assert.That(() => log.WriteLine("a line"), Throws.Nothing);
        Assert.That(log.Dispose, Throws.Nothing);
    }

    /// <summary>Programs inherit which signals to ignore from the one that starts them.</summary>
    private static bool IsIgnored(int signal)
    {
        string ignored = File.ReadLines("/proc/self/status").Single(static line => line.StartsWith("SigIgn:", StringComparison.Ordinal));
        return (ulong.Parse(ignored.AsSpan(ignored.IndexOf('\t') + 1), NumberStyles.HexNumber, CultureInfo.InvariantCulture) >> (signal - 1) & 1) != 0;
    }

    private static string Ask(string commands)
    {
        using var tool = Display.TryStart("xdotool", commands);
        return tool.StandardOutput.ReadToEnd().Trim();
    }

    private static (int Code, string Said) End(Process program)
    {
        using (program)
        {
            // Both texts are short, so neither pipe fills up while the other is read.
            string said = program.StandardOutput.ReadToEnd() + program.StandardError.ReadToEnd();
            program.WaitForExit();
            return (program.ExitCode, said);
        }
    }

    /// <summary>The game would write its picture in an hour. A game with this task opens no message box, which would stop the test.</summary>
    private Process BeginAndWaitForLog(params (string Name, string Value)[] variables)
    {
        var game = Begin("--scene Assets/Start/Test.host --picture none.png --after 3600", variables);
        while (!File.Exists(Path.Combine(_folder, "data", "log.txt")) && !game.HasExited)
            game.WaitForExit(10);
        return game;
    }

    private void BlockDataFolder()
    {
        Directory.CreateDirectory(Path.Combine(_folder, "data"));
        File.WriteAllText(Path.Combine(_folder, "data", "Profile"), "a file in the folder's place");
    }

    private Process Begin(string words, params (string Name, string Value)[] variables)
    {
        string file = Path.Combine(AppContext.BaseDirectory, "Lumbrel.dll");

        // The system's sound libraries write warnings of their own.
        return Display.TryStart("dotnet", $"\"{file}\" --data \"{Path.Combine(_folder, "data")}\" --package \"{Path.Combine(_folder, "package")}\" {words}", [("SDL_AUDIO_DRIVER", "dummy"), .. variables]);
    }

    [LibraryImport("libc", EntryPoint = "kill")]
    private static partial int Kill(int process, int signal);
}
