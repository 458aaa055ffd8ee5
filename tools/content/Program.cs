using System.Diagnostics;
using System.Globalization;
using Lumbrel.Content;
using Lumbrel.Content.Bundles;
using Lumbrel.Content.Check;
using Lumbrel.Content.Files;
using Lumbrel.Content.Fonts;
using Lumbrel.Content.Levels;
using Lumbrel.Content.Listen;
using Lumbrel.Content.Pictures;
using Lumbrel.Content.Play;
using Lumbrel.Content.Sounds;
using Zorlane.Host;

// Figures look the same on every system.
CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;

string assets = Setting("Assets"), package = Setting("Package"), cache = package + ".cache";
using var temporary = new TemporaryFolder(Path.Combine(cache, "temporary"));
foreach (string variable in new[] { "TMPDIR", "TMP" }) // on Unix and on Windows
    Environment.SetEnvironmentVariable(variable, temporary.Location);
switch (args)
{
    case []:
        return MakePackage();
    case ["sheet", string target, .. string[] words]:
        ContactSheet.Draw(assets, Setting("Fonts"), target, words);
        return 0;
    case ["listen", string folder, .. string[] words]:
        return Listening.To(assets, Setting("Scenes"), folder, words.Length > 0 ? words[0] : "") ? 0 : 1;
    case ["mix", string folder, .. string[] matches]:
        foreach (string match in matches)
            RecordedMatch.Mix(assets, folder, match);
        return 0;
    case ["levels", .. string[] words]:
        return LevelReport.Print(new Workshop(assets, package, cache), words, Console.Out) ? 0 : 1;
    default:
        Console.Error.WriteLine("""
            Without arguments: makes the package of all that changed.
            sheet FILE.png [WORD …]    draws all pictures whose names hold a word, also small and in grey
            levels [WORD …]            plays all levels whose names hold a word, and says how it went
            listen FOLDER [WORD]       writes, draws and measures all sounds, pieces and scenes whose names hold it
            mix FOLDER FILE.plays …    mixes recorded matches again from the recipes, and measures them
            """);
        return 2;
}

int MakePackage()
{
    const int MostRuns = 20;
    long started = Stopwatch.GetTimestamp();
    Workshop workshop;
    List<ContentFault> faults;
    int runs = 0, madeAnew = 0;
    do
    {
        workshop = new Workshop(assets, package, cache);
        using var reader = new LevelReader(workshop.Authored);
        faults = workshop.Run(
            [new SoundStep(assets), new PictureStep(), new IconStep(), new FontStep(Setting("Fonts")), new TextStep(), new CaptionStep(), new CopyStep()],
            [new AtlasStep()],
            [new BundleStep()],
            [new ListStep()],
            [new CheckStep()],
            [new LevelStep(reader)],
            [new EndStep(reader)]);
        madeAnew += workshop.MadeAnew;
    }
    while (workshop.Outdated is not null && ++runs < MostRuns);
    if (workshop.Outdated is { } file)
        faults = [new ContentFault(file, 0, "", "something saves this file again and again, so the package never equals the sources")];

    // The format that builds and editors recognise, so that an error can be clicked.
    foreach (var fault in faults)
        Tell("error CONTENT", fault);
    if (faults.Count > 0)
        return 1;
    foreach (var fault in EndStep.Find(workshop))
        Tell("warning LEVEL", fault);
    foreach (var fault in CaptionStep.Find(workshop))
        Tell("warning TEXT", fault);
    Console.WriteLine($"Package: {madeAnew} jobs, {Stopwatch.GetElapsedTime(started).TotalSeconds:0.0} s");
    return 0;
}

void Tell(string kind, ContentFault fault) =>
    Console.WriteLine($"{Path.Combine(assets, fault.File)}({fault.Line}): {kind}: {fault.Place}{(fault.Place == "" ? "" : ": ")}{fault.Message}");

// The project file contains the folders, see Lumbrel.Content.csproj.
static string Setting(string name) => Path.TrimEndingDirectorySeparator(Path.GetFullPath((string)AppContext.GetData("Lumbrel." + name)!));
