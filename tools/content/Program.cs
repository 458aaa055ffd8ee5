using System.Diagnostics;
using Lumbrel.Content;
using Lumbrel.Content.Bundles;
using Lumbrel.Content.Check;
using Lumbrel.Content.Files;
using Lumbrel.Content.Fonts;
using Lumbrel.Content.Levels;
using Lumbrel.Content.Pictures;
using Lumbrel.Content.Sounds;

string assets = Setting("Assets"), package = Setting("Package");
switch (args)
{
    case []:
        return MakePackage();
    case ["sheet", string target, .. string[] words]:
        ContactSheet.Draw(assets, Setting("Fonts"), target, words);
        return 0;
    case ["listen", string folder, .. string[] words]:
        return Listening.To(assets, Setting("Scenes"), folder, words.Length > 0 ? words[0] : "") ? 0 : 1;
    case ["levels", .. string[] words]:
        LevelReport.Print(assets, package, words);
        return 0;
    default:
        Console.Error.WriteLine("""
            Without arguments: makes the package of all that changed.
            sheet FILE.png [WORD …]    draws all pictures whose names hold a word, also small and in grey
            levels [WORD …]            plays all levels whose names hold a word, and says in a line each how it went
            listen FOLDER [WORD]       writes, draws and measures all sounds, pieces and scenes whose names hold it
            """);
        return 2;
}

int MakePackage()
{
    long started = Stopwatch.GetTimestamp();
    var workshop = new Workshop(assets, package, cache: package + ".cache");
    using var levels = new LevelStep();
    var faults = workshop.Run(
        [new SoundStep(assets), new PictureStep(), new IconStep(), new FontStep(Setting("Fonts")), new TextStep(), new CaptionStep(), new CopyStep()],
        [new AtlasStep()],
        [new BundleStep()],
        [new ListStep()],
        [new CheckStep()],
        [levels]);

    // The form that builds and editors know, so that a fault can be clicked.
    foreach (var fault in faults)
        Console.WriteLine($"{Path.Combine(assets, fault.File)}({fault.Line}): error CONTENT: {fault.Place}{(fault.Place == "" ? "" : ": ")}{fault.Message}");
    if (faults.Count == 0)
        Console.WriteLine($"Package: {workshop.MadeAnew} jobs, {Stopwatch.GetElapsedTime(started).TotalSeconds:0.0} s");
    return faults.Count == 0 ? 0 : 1;
}

// The project knows its folders; see Lumbrel.Content.csproj.
static string Setting(string name) => Path.TrimEndingDirectorySeparator(Path.GetFullPath((string)AppContext.GetData("Lumbrel." + name)!));
