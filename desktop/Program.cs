using System.Runtime.ExceptionServices;
using System.Runtime.InteropServices;
using Lumbrel.Desktop;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Host;

const int CannotStart = 1, NotUnderstood = 2, NotArrived = 3, NotSaved = 4;
const int MostMillisecondsToClose = 10000;
const string Title = "Lumbrel", FirstScene = "Assets/Start/Start.host";

bool isAskedToEnd = false, isPlaying = false;
Options options;
try
{
    options = Options.Read(args);
}
catch (ArgumentException e)
{
    return End(NotUnderstood, e.Message);
}
if (options.WantsHelp)
{
    Notice.ShowHelp(Title, Options.Help);
    return 0;
}

// The close button, Alt+F4, Ctrl+C, closing the terminal and the system's shutdown all end the game in the same way. While no game
// runs that could save, a signal ends the program at once.
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, AskToEnd);
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, AskToEnd);
using var leftAlone = PosixSignalRegistration.Create(PosixSignal.SIGHUP, AskToEnd);

string folder = DataFolder.Choose(options.Data, Title);
DataFolder data;
try
{
    data = new DataFolder(folder);
}
catch (Exception e) when (Files.IsUnavailable(e))
{
    return End(CannotStart, $"{Title} can't keep its data in {folder}: {Shorten(e.Message)}.");
}
if (!data.TryTake())
    return End(CannotStart, $"{Title} is already running.");

// While the window is created, another thread gets to know the classes that scenes are made of.
_ = Task.Run(static () => ContentClasses.Learn(typeof(GameHost).Assembly, typeof(ZoApplication).Assembly, typeof(LuStartDialogView).Assembly));
SdlWindow window;
try
{
    window = new SdlWindow(Title, options.Size.Width > 0 ? options.Size : WindowPlace.Read(data.WindowPlace));
}
catch (InvalidOperationException e)
{
    data.Dispose();
    return End(CannotStart, $"{Title} needs a display with OpenGL 3.3 for its window: {e.Message}.");
}

int exitCode;
string? logFile = null, notSaved = null;
Timer? patience = null;
using (data) // the player may start the game again while a last message is shown
using (window)
    exitCode = PlayGame();
patience?.Dispose();
if (notSaved is not null)
    return End(NotSaved, $"{Title} couldn't save all that you played in {folder}: {Shorten(notSaved)}.");
if (exitCode is not (0 or NotArrived))
    End(exitCode, logFile is null ? $"{Title} had to stop, and couldn't write a log in {folder}." : $"{Title} had to stop; the reason is in {logFile}.");
return exitCode;

// The system's reasons may end with the name of a temporary file: "There is not enough space on the disk. : 'C:\…'".
static string Shorten(string reason) => reason.Split(" : '")[0].TrimEnd('.');

// A message box would keep the system from shutting down.
int End(int code, string reason)
{
    Notice.ShowError(Title, reason, hasPlayer: !isAskedToEnd && !Options.RunsByItself(args));
    return code;
}

int PlayGame()
{
    Volatile.Write(ref isPlaying, true);
    using var log = LogFile.Open(data.Location, out logFile);
    try
    {
        return PlayLogged(log);
    }
    catch (Exception e)
    {
        log.WriteLine(e);
        return CannotStart;
    }
    finally
    {
        Volatile.Write(ref isPlaying, false);
    }
}

int PlayLogged(TextWriter log)
{
    string package = options.Package ?? FindPackage();
    window.ShowIcon(Path.Combine(package, "icon.png"));
    var card = new GlRenderer(window.Gl, window.Pacer.Show);
    IRenderer renderer = options.Picture is null
        ? new ShownFrames(card, () => window.Pacer.IsPictureDue, window.Pacer.Skip)
        : new PictureTaker(card, options.Picture, options.After);
    using var host = new GameHost(new HostDevices(window, renderer, new SoundDevice(), package, data.Profile, data.Cache)
    {
        Facts = new Facts { Product = Title, Company = "Zorlane", Identifier = "com.zorlane.lumbrel" },
        Services = new OutsideServices { Tournament = new LocalTournament(), Platform = new LocalPlatform() },
        Log = log,
    });

    // An exception on another thread is logged, and the game goes on.
    ExceptionHandling.SetUnhandledExceptionHandler(e =>
    {
        host.Log.Write(e);
        return true;
    });
    TaskScheduler.UnobservedTaskException += (_, failure) => host.Log.Write(failure.Exception.InnerException);
    if (options.Scene is null)
        host.Start(ZoApplication.Launch, FirstScene);
    else
        host.Start(OpenAllBundles, options.Scene);

    var playTest = options.IsPlayTest ? new PlayTest(host, Console.Out) : null;
    var startTest = options.IsStartTest ? new StartTest(host, Console.Out) : null;
    var place = window.Place;
    window.Frame = seconds =>
    {
        startTest?.Look();
        playTest?.Look();
        if (Volatile.Read(ref isAskedToEnd))
            host.Quit();
        return Step(seconds);
    };
    try
    {
        do
            window.Pump();
        while (window.Play());
    }
    catch
    {
        // The game can't go on, but its last step still saves.
        host.Quit();
        Step(0);
        throw;
    }
    finally
    {
        Volatile.Write(ref isPlaying, false);
        notSaved = (ZoApplication.HasInstance() ? ZoApplication.Instance.SaveFailure : null) ?? host.Preferences.SaveFailure;
    }
    window.Frame = null;

    int code = host.ExitCode == 0 && playTest is { HasSucceeded: false } ? NotArrived : host.ExitCode;

    // All is saved. A driver or a disk that doesn't respond any more must not keep the program open.
    patience = new Timer(_ => Environment.Exit(code), null, MostMillisecondsToClose, Timeout.Infinite);
    window.Hide();
    return code;

    // The last step also saves the window's size, because a system that shuts down ends the program right after it.
    bool Step(double seconds)
    {
        bool isPlayed = host.Step(seconds);
        if (!host.IsMinimised) // a minimised window has forgotten that it was maximised
            place = window.Place;
        if (!isPlayed && options.Size.Width == 0)
            place.Write(data.WindowPlace);
        return isPlayed;
    }
}

// A published program has its package beside it; a build uses that of the repository.
static string FindPackage()
{
    string own = Path.Combine(AppContext.BaseDirectory, "package");
    return Directory.Exists(own) ? own : Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, (string)AppContext.GetData("Lumbrel.Package")!));
}

// --scene runs without the game, which would open the bundles.
static void OpenAllBundles()
{
    foreach (string bundle in Directory.EnumerateFiles(GameHost.Current.Files.Package, "*.uab", SearchOption.AllDirectories))
        GameHost.Current.Assets.Open(bundle);
}

void AskToEnd(PosixSignalContext signal)
{
    signal.Cancel = Volatile.Read(ref isPlaying);
    Volatile.Write(ref isAskedToEnd, true);
}
