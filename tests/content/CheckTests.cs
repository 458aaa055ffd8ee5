using System.Linq;
using System.Text;
using Lumbrel.Content.Bundles;
using Lumbrel.Content.Check;
using Lumbrel.Content.Files;
using Lumbrel.Content.Fonts;

namespace Lumbrel.Content.Tests;

public sealed class CheckTests : TrialTest
{
    private static readonly IStep[][] _steps = [[new CopyStep()], [new BundleStep()], [new ListStep()], [new CheckStep()]];

    [Test]
    public void RefusesWhatTheGameCouldNotRead()
    {
        _trial.Write("Pieces/Gem.prefab", """{ "name": "Gem", "Picture": { "Order": 3 } }""");
        _trial.Write("StreamingAssets/BuildArtifacts/Server.zoconfig", """{ "Env": "PROD" }""");
        Assert.That(_trial.Run(_steps).Select(Trial.TextOf), Is.Empty);

        _trial.Write("Pieces/Gem.prefab", "{ \"name\": \"Gem\",\n  \"Picture\": { \"Odrer\": 3 },\n  \"children\": [ { \"name\": \"Art\", \"Picture\": { \"Sprite\": \"Art/gem.svg\" } } ] }");
        _trial.Write("StreamingAssets/BuildArtifacts/Server.zoconfig", "{\n  \"Enf\": \"PROD\" }");
        var faults = _trial.Run(_steps);
        Assert.That(faults.Select(fault => (fault.File, fault.Line)), Is.EqualTo(new[]
        {
            ("Pieces/Gem.prefab", 2), ("Pieces/Gem.prefab", 3), ("StreamingAssets/BuildArtifacts/Server.zoconfig", 1), ("StreamingAssets/BuildArtifacts/Server.zoconfig", 2),
        }));
        Assert.That(faults.Select(fault => fault.Message), Has.Some.Contains("Order").And.Some.Contains("Art/gem.svg").And.Some.Contains("Env"));
        Assert.That(File.ReadAllText(Path.Combine(_trial.Package, "BuildArtifacts/Server.zoconfig")), Does.Contain("Env"), "the last good package stays");
    }

    [TestCase("Clips/turn.clip", "{ \"play\": [\n { \"fade\": [0, 1], \"for\": 1, \"on\": \"./Tür\" } ] }")]
    [TestCase("Pieces/Gem.prefab", "{ \"children\": [\n { \"name\": \"Tür\" } ] }")]
    [TestCase("Pieces/Main.settings", "{ \"class\":\n \"Tür\" }")]
    [TestCase("Scenes/Menu.host", "[\n { \"Tür\": {} } ]")]
    [TestCase("StreamingAssets/BuildArtifacts/Server.zoconfig", "{ \"Env\":\n \"Tür\" }")]
    public void NamesTheLineOfATextInAnOldEncoding(string file, string text)
    {
        _trial.Write(file, text, Encoding.Latin1);
        var faults = _trial.Run(_steps);
        Assert.That(faults.Select(fault => (fault.File, fault.Line)), Is.EqualTo(new[] { (file, 2) }));
        Assert.That(faults[0].Message, Does.Contain("aren't stored as UTF-8"));
    }

    [Test]
    public void RefusesWhatOnlyShowsInPlay()
    {
        _trial.Write("Pieces/Red.prefab", """{ "ZoPoolablePrefab": { "_tag": "Gem" } }""");
        _trial.Write("Pieces/Stone.prefab", """{ "ZoPoolablePrefab": { "_tag": "Gem" } }""");
        _trial.Write("Clips/once.clip", """{ "play": [ { "fade": [0, 1], "for": 0.2 } ] }""");
        _trial.Write("Clips/turn.clip", """{ "loops": true, "play": [ { "turn": [0, 360], "for": 2 } ] }""");
        _trial.Write("Scenes/Menu.host", """[ { "name": "Card", "ZoTransitionAnimator": { "InAnimation": "Clips/once.clip", "OutAnimation": "Clips/turn.clip" } } ]""");
        Assert.That(_trial.Run(_steps).Select(Trial.TextOf), Is.EqualTo(new[]
        {
            "Pieces/Stone.prefab:1 ZoPoolablePrefab._tag \"Gem\" is the tag of Assets/Pieces/Red.prefab, too; the pool would mix them up",
            "Scenes/Menu.host:1 Card ZoTransitionAnimator.OutAnimation the clip \"turn\" loops, but the game waits for its end; use one that doesn't loop",
        }));
    }

    [Test]
    public void RefusesPiecesThatTheirTemplatesCannotShow()
    {
        _trial.Write("Pieces/Stone.prefab", """
            { "LuGemPieceView": { "_animators": ["./Hit0"], "GroupedVisuals": ["./Hit0"], "ChildRoot": "." }, "children": [ { "name": "Hit0", "LuGemPieceAnimator": {}, "Group": {} } ] }
            """);
        _trial.Write("StreamingAssets/Config/LumbrelConfig.zoconfig", """
            { "LevelTable": { "S01": "config-puzzles-s01" }, "MasterViewTable": { "FallbackAsset": "pieces-fallback", "Entries": [
              { "RequiredTags": ["Ice"], "DimensionsX": 1, "DimensionsY": 1, "Prefab": "pieces-stone" }, { "RequiredTags": ["Totem"], "DimensionsX": 1, "DimensionsY": 1, "Prefab": "pieces-stone" } ] } }
            """);
        _trial.Write("StreamingAssets/Config/Puzzles/S01.zoconfig", """
            { "PatternTable": { "Board": { "SymbolDefinitions": { "i": [
              { "GemGroup": { "Pieces": [ { "Prototype": "Ice" } ] } },
              { "GemGroup": { "Pieces": [ { "Prototype": "Ice", "ExtraHits": 1 } ] } },
              { "GemGroup": { "Pieces": [ { "Prototype": "IceMaker", "ExtraHits": 2 } ] } },
              { "Z": -5, "GemGroup": { "Pieces": [ { "Prototype": "Totem" } ], "GroupSize": { "X": 3, "Y": 1 } } } ] } } } }
            """);
        Assert.That(_trial.Run(_steps).Where(fault => fault.Place.StartsWith("PatternTable.Board.SymbolDefinitions.i", StringComparison.Ordinal)).Select(fault => $"{fault.Line} {fault.Message}"), Is.EqualTo(new[]
        {
            "3 Ice would take 2 hits, but Assets/Pieces/Stone.prefab has looks for 1; expected ExtraHits of at most 0",
            "4 Ice would take 3 hits, but Assets/Pieces/Stone.prefab has looks for 1; expected ExtraHits of at most 0",
            "5 no template shows Totem at 3 by 1; take another size, or add it to the MasterViewTable",
        }));
    }

    [Test]
    public void RefusesCaptionsWithoutWords()
    {
        _trial.Write("StreamingAssets/Config/DisplayText_en-US.zoconfig", """{ "Text": { "Menu.Play": "Play" } }""");
        _trial.Write("Scenes/Menu.host", "[ { \"ZoTextField\": { \"_displayText\": { \"_textKey\": \"Menu.Play\" } } },\n{ \"ZoTextField\": { \"_displayText\": { \"_textKey\": \"Menu.Plai\" } } },\n{ \"Name\": { \"_textKey\": \"Level.1\", \"_englishText\": \"One\" } } ]");
        Assert.That(_trial.Run([new CaptionStep()]).Select(Trial.TextOf), Is.EqualTo(new[]
        {
            "Scenes/Menu.host:2  the caption \"Menu.Plai\" has no text; write it into StreamingAssets/Config/DisplayText_en-US.zoconfig",
        }));
    }

    [Test]
    public void WarnsOfTextsThatALanguageLacks()
    {
        _trial.Write("StreamingAssets/Config/DisplayText_en-US.zoconfig", "{ \"Text\": { \"Menu.Play\": \"Play\",\n\"Menu.Quit\": \"Quit\" } }");
        _trial.Write("StreamingAssets/Config/DisplayText_de-DE.zoconfig", """{ "Text": { "Menu.Play": "Spielen", "Level.1": "Eins" } }""");
        _trial.Write("StreamingAssets/Config/Level.zoconfig", """[ { "_textKey": "Level.1", "_englishText": "One" }, { "_textKey": "Level.2", "_englishText": "Two" } ]""");
        var workshop = _trial.Open();
        Assert.That(workshop.Prepare(new CaptionStep()), Is.Empty);
        Assert.That(CaptionStep.Find(workshop).Select(Trial.TextOf), Is.EqualTo(new[]
        {
            "StreamingAssets/Config/DisplayText_en-US.zoconfig:2  the text \"Menu.Quit\" is shown in English; translate it in StreamingAssets/Config/DisplayText_de-DE.zoconfig",
            "StreamingAssets/Config/Level.zoconfig:1  the text \"Level.2\" is shown in English; translate it in StreamingAssets/Config/DisplayText_de-DE.zoconfig",
        }));
    }

    /// <summary>A missing translation doesn't stop the build, so it has to fail here.</summary>
    [Test]
    public void EachLanguageHasAllTexts()
    {
        var workshop = new Workshop((string)AppContext.GetData("Lumbrel.Assets")!, _trial.Package, _trial.Package + ".cache");
        Assert.That(workshop.Prepare(new CaptionStep()), Is.Empty);
        Assert.That(CaptionStep.Find(workshop), Is.Empty);
    }

    [Test]
    public void RefusesTextsThatNoFontCanShow()
    {
        _trial.Write("Fonts/a.font", """{ "file": "Roboto-Black.ttf", "characters": [" -~"] }""");
        _trial.Write("Scenes/Menu.host", "[ {\n\"Label\": { \"Text\": \"Go \\u2192\" } } ] // für später");
        Assert.That(_trial.Run([new TextStep()]).Select(Trial.TextOf), Is.EqualTo(new[]
        {
            "Scenes/Menu.host:2  Fonts/a.font has no \"→\" (U+2192); add it there or write something else",
        }));
    }
}
