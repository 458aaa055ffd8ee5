using System.Runtime.InteropServices;
using Lumbrel.Desktop;
using Zorlane.Engine.Core;
using Zorlane.Host;

const int NoDisplay = 1, NotUnderstood = 2, NotArrived = 3;
const string Title = "Lumbrel", FirstScene = "Assets/Start/Start.host";

Options options;
try
{
    options = Options.Read(args);
}
catch (ArgumentException e)
{
    Console.Error.WriteLine(e.Message);
    return NotUnderstood;
}
if (options.WantsHelp)
{
    Console.WriteLine(Options.Help);
    return 0;
}

// Close button, Alt+F4, Ctrl+C and the system's wish to end all take the same way out.
bool isAskedToEnd = false;
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, AskToEnd);
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, AskToEnd);

string data = options.Data ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), Title);
string package = options.Package ?? FindPackage();
Directory.CreateDirectory(data);
string placeFile = Path.Combine(data, "window.json");

SdlWindow window;
try
{
    window = new SdlWindow(Title, options.Size.Width > 0 ? options.Size : WindowPlace.Read(placeFile));
}
catch (InvalidOperationException e)
{
    Console.Error.WriteLine($"{Title} needs a display with OpenGL 3.3 for its window: {e.Message}.");
    return NoDisplay;
}

using (window)
{
    window.ShowIcon(Path.Combine(package, "icon.png"));
    using var log = LogFile.Open(data);
    var card = new GlRenderer(window.Gl, window.Pacer.Show);
    IRenderer renderer = options.Picture is null ? card : new PictureTaker(card, options.Picture, options.After);
    using var host = new GameHost(new HostDevices(window, renderer, new SoundDevice(), package, Path.Combine(data, "Profile"), Path.Combine(data, "Cache"))
    {
        Facts = new Facts { Product = Title, Company = "Zorlane", Identifier = "com.zorlane.lumbrel" },
        Services = new OutsideServices { Tournament = new LocalTournament(), Platform = new LocalPlatform() },
        Log = log,
    });
    if (options.Scene is null)
        host.Start(ZoApplication.Launch, FirstScene);
    else
        host.Start(OpenAllBundles, options.Scene);

    var guide = options.WantsGuide ? new Guide(host, Console.Out) : null;
    do
    {
        guide?.Look();
        if (Volatile.Read(ref isAskedToEnd))
            host.Quit();
    }
    while (host.Step(window.Pacer.Measure()));

    if (options.Size.Width == 0)
        window.Place.Write(placeFile);
    if (host.ExitCode != 0)
        Console.Error.WriteLine($"{Title} couldn't go on; the reason stands in {Path.Combine(data, LogFile.Name)}.");
    return guide is { HasSucceeded: false } ? NotArrived : host.ExitCode;
}

// Beside a published program; a built one uses that of the repository.
static string FindPackage()
{
    string own = Path.Combine(AppContext.BaseDirectory, "package");
    return Directory.Exists(own) ? own : Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, (string)AppContext.GetData("Lumbrel.Package")!));
}

// Without the game nobody else does.
static void OpenAllBundles()
{
    foreach (string bundle in Directory.EnumerateFiles(GameHost.Current.Files.Package, "*.uab", SearchOption.AllDirectories))
        GameHost.Current.Assets.Open(bundle);
}

void AskToEnd(PosixSignalContext signal)
{
    signal.Cancel = true;
    Volatile.Write(ref isAskedToEnd, true);
}
