using System.Linq;
using System.Numerics;
using System.Text.Json;
using Lumbrel.Content.Sounds;

namespace Lumbrel.Content.Tests;

public sealed class SoundTests : TrialTest
{
    private const string Knock = """{ "do": "strike", "what": "card" }""";

    [SetUp]
    public void Begin()
    {
        _trial.Write("Sounds/palette.json", """
            { "materials": { "card": { "hz": 175, "loose": 0, "modes": [[1, 0, 0.07]], "formants": [] } },
              "kinds": { "touch": { "loudness": -33, "longest": 0.4, "room": -26, "echo": 0.1 },
                         "instrument": { "loudness": -20, "longest": 1, "room": 0, "echo": 0 },
                         "music": { "loudness": -23, "longest": 9, "room": 0, "echo": 1 } } }
            """);
    }

    [TestCase("", "Sounds/a.settings: a")]
    [TestCase("\"takes\": 2,", "Sounds/a.settings: a-a a-b")]
    [TestCase("\"family\": [3, 4],", "Sounds/a-3.settings: a-3|Sounds/a-4.settings: a-4")]
    [TestCase("\"family\": [1, 2], \"clip\": { \"usesMelodicNotes\": true },", "Sounds/a.settings: a-1 a-2")]
    public void RecipeBecomesAClipOfItsTakes(string more, string clips)
    {
        _trial.Write("Sounds/a.json", $$"""{ "kind": "touch", {{more}} "layers": [ {{Knock}} ] }""");
        Assert.That(Run(), Is.Empty);
        Assert.That(_trial.MadeIn("Sounds/", ".settings").Select(clip => $"{clip}: {string.Join(' ', SoundsOf(clip))}"), Is.EqualTo(clips.Split('|')));
    }

    [Test]
    public void ScoreBecomesALoopOfItsLength()
    {
        _trial.Write("Music/instruments/keys.json", $$"""{ "kind": "instrument", "layers": [ {{Knock}} ] }""");
        _trial.Write("Music/tune.score", "tempo 120\nloop A\npart keys keys 0 0 0 0\nchord F F2 A3\nsection A\nchords F\nkeys 1 2 1 2");
        Assert.That(Run(), Is.Empty);
        Assert.That(BitConverter.ToInt32(_trial.Made("Music/tune.sound")), Is.EqualTo(2 * 48000), "four beats, to the sample");
    }

    [TestCase("loop", true)]
    [TestCase("once", false)]
    public void OnlyALoopBeginsWithTheEchoOfItsEnd(string form, bool isHeard)
    {
        _trial.Write("Music/instruments/keys.json", $$"""{ "kind": "instrument", "layers": [ {{Knock}} ] }""");
        _trial.Write("Music/tune.score", $"tempo 400\n{form} A\npart keys keys 0 0 0 0\nchord F F2 A3\nsection A\nchords F\nkeys . 12 . .");
        var studio = new Studio(_trial.Assets);
        var piece = studio.ReadScore(studio.PathOf("Music/tune.score")).Play(studio);
        Assert.That(Meter.Peak(piece.Cut(0, Wave.Rate / 20)), isHeard ? Is.GreaterThan(0.001) : Is.Zero);
        Assert.That(Meter.Peak(piece), Is.GreaterThan(0.05));
    }

    [TestCase(0, 3)]
    [TestCase(8, 2)]
    [TestCase(12, 0)]
    public void WhatPassesTheEndIsCutOff(int at, int heard)
    {
        var sound = new Wave(10);
        var knock = new Wave(3);
        for (int i = 0; i < knock.Length; i++)
            knock[i] = Vector2.One;
        sound.Add(knock, at, Vector2.One);
        Assert.That(sound.Samples.Count(Vector2.One), Is.EqualTo(heard));
    }

    [TestCase("a.json", "{ \"kind\": \"touch\",\n\"layers\": [ { \"do\": \"strike\", \"what\": \"card\", \"tuch\": 1 } ] }",
        "Sounds/a.json:2 $.layers[0].tuch no \"tuch\" here, expected one of at, hz, level, ratio, repeat, ring, step, touch, what")]
    [TestCase("a.json", "{ \"kind\": \"touch\", \"layers\": [\n{ \"do\": \"strik\" } ] }", "Sounds/a.json:2 $.layers[0] no layer does \"strik\", expected strike, rustle, tone")]
    [TestCase("a.json", "{ \"kind\": \"touch\", \"layers\": [\n{ \"do\": \"strike\", \"what\": \"glas\" } ] }", "Sounds/a.json:2  the palette has no \"glas\", only card")]
    [TestCase("a.json", "{ \"kind\": \"touch\",\n\"louder\": \"= 3 * \", \"layers\": [] }", "Sounds/a.json:2 \"= 3 * \" ")]
    [TestCase("../Music/a.score", "loop A\nchord F F2\nsection A\nchords F | G", "Music/a.score:4 chords there is no chord \"G\", only F")]
    [TestCase("../Music/a.score", "loop A\npart keys keys 0 0 0 0\nchord F F2\nsection A\nkeys 1 3\nchords F", "Music/a.score:5 keys \"3\" asks for a note that the chord does not have")]
    public void RefusesWithLineAndRemedy(string file, string text, string fault)
    {
        _trial.Write("Sounds/" + file, text);
        Assert.That(Run().Select(Trial.TextOf), Is.EqualTo(new[] { fault }).Using<string>((found, expected) => found.StartsWith(expected, StringComparison.Ordinal)));
    }

    private List<Zorlane.Host.ContentFault> Run() => _trial.Run([new SoundStep(_trial.Assets)]);

    private IEnumerable<string?> SoundsOf(string clip) =>
        JsonDocument.Parse(_trial.Made(clip)).RootElement.GetProperty("_subClips").EnumerateArray().Select(sub => Path.GetFileNameWithoutExtension(sub.GetProperty("Clip").GetString()));
}
