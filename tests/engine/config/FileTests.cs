using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;

namespace Zorlane.Engine.Tests.Config;

public sealed class FileTests
{
    private sealed class Level(string fileName, string folder) : ZoClientConfigFile(fileName, folder)
    {
        public readonly ZoReadonlyInt Moves = new(1);
        public readonly ZoReadOnlyString Name = new("none");
        public readonly ZoOrderedSet<Part> Parts = new(ZoValidityChecks.Optional);
        public readonly ZoClientConfigFileAsset<Level> Next = new(ZoValidityChecks.Optional);
    }

    private const string LevelA = "Config/Puzzles/LevelA";

    private static Level Load()
    {
        ZoAssetDatabase.UnloadAllAssets();
        var level = ZoAssetDatabase.GetConfigFileForKey<Level>("First");
        Assert.That(ZoAssetDatabase.GetConfigFileForKey<Level>("First"), Is.SameAs(level));
        return level;
    }

    [Test]
    public void CopiesLieOverEachOther()
    {
        using var package = new TestPackage((LevelA, """{"Moves":10,"Name":"package"}"""));
        Assert.That((Load().Moves.Value, Load().Name.Value), Is.EqualTo((10, "package")));

        TestPackage.WriteLocal("Config/LevelA", """{"Moves":20}""");
        Assert.That(Load().Moves.Value, Is.EqualTo(20), "a download by file name");

        TestPackage.WriteLocal("Config/config-puzzles-levela", "{ broken");
        Assert.That((Load().Moves.Value, Load().DecodeException is null), Is.EqualTo((10, false)), "one by GUID hides it, broken or not");

        TestPackage.WriteLocal("Config/PuzzlesTest/LevelA", """{"Name":"test"}""");
        var level = Load();
        Assert.That((level.Moves.Value, level.Name.Value, level.DecodeException), Is.EqualTo((10, "test", (Exception?)null)));

        TestPackage.WriteLocal("Config/PuzzlesTest/LevelA", "");
        Assert.That(Load().Name.Value, Is.EqualTo("package"), "an empty file changes nothing");
    }

    [Test]
    public void VariantsOfTestsLieOnTop()
    {
        const string tests = """{"Tests":["config-testa","config-testb","config-testc","config-testd","config-missing","/rooted"]}""";
        using var package = new TestPackage(
            (LevelA, """{"Moves":10,"Name":"package"}"""),
            ("BuildArtifacts/EnabledABTests", tests),
            ("Config/TestA", Test("A", "v1", """{"Moves":11,"Name":"first"}""")),
            ("Config/TestB", Test("B", "v2", """{"Moves":12}""")),
            ("Config/TestC", Test("B", "v3", """{"Moves":13}""")),
            ("Config/TestD", Test("D", "/rooted", "null")));
        TestPackage.WriteLocal("Config/PuzzlesTest/LevelA", """{"Moves":5}""");

        var level = Load();
        Assert.That((level.Moves.Value, level.Name.Value, level.Moves.Source), Is.EqualTo((12, "first", ZoValueSource.Downloaded)));
        Assert.That(ZoEnabledABTests.Instance.SegmentIdsAsCsv, Is.EqualTo("A,B,D"));
        Assert.That(package.Lines, Has.Some.Contains("A/B segment is repeated: B"));
    }

    private static string Test(string segment, string variant, string data) =>
        $$"""{"SegmentId":"{{segment}}","Variants":[{"VariantGuid":"{{variant}}","MapsToGuid":"config-puzzles-levela","VariantData":{{data}}}]}""";

    [Test]
    public void ConditionOnTheBuildNumberMayStandInTheApplicationsOwnFile()
    {
        using var package = new TestPackage(("Config/AppConfig", """
            {"BuildNumber": 7, "BundleVersion": {"_classId":"CommandSet","Commands":[{"_type":"IfBuildNumber","_value":{"BuildNumber":7,"Operator":"Equals",
              "IfBlock":{"Commands":[{"_type":"ApplyValue","_value":{"Content":"seven"}}]}}}]}}
            """));
        Assert.That(ZoAppConfig.Instance.GetLongBundleVersion(), Is.EqualTo("seven (7)"));
    }

    [Test]
    public void CommandsCreateFilesOnlyWhereFilesBelong()
    {
        using var package = new TestPackage((LevelA, "{}"));
        var reference = new ZoClientConfigFileAsset<Level>();
        reference.Take(Create("brandnew", """{"Moves":3}"""));
        Assert.That((reference.Guid, reference.ValueNotNull.Moves.Value), Is.EqualTo(("brandnew", 3)));
        Assert.That(File.Exists(TestPackage.LocalPath("Config/brandnew")));

        reference.Take(Create("config-puzzles-levela", """{"Moves":4}"""));
        Assert.That(File.Exists(TestPackage.LocalPath("Config/LevelA")), "a known GUID keeps its file's name");

        reference.Take(Create("../PlayerData/local", "{}"));
        Assert.That(reference.DecodeException?.Message, Does.Contain("Not a file name"));
        Assert.That(File.Exists(TestPackage.LocalPath("PlayerData/local")), Is.False);
    }

    [Test]
    public void FileThatLeadsBackToItselfIsRefused()
    {
        using var package = new TestPackage((LevelA, "{}"));
        TestPackage.WriteLocal("Config/PuzzlesTest/LevelA", $$"""{"Next":{{Create("config-puzzles-levela", "{}")}},"Moves":6}""");
        Assert.That(Load().Moves.Value, Is.EqualTo(6));
    }

    [Test]
    public void SetsOfReferencesReadWhatTheyWrite()
    {
        using var package = new TestPackage((LevelA, "{}"));
        var levels = new ZoOrderedSet<ZoClientConfigFileAsset<Level>>().Take("""{"brandnew":{"Moves":3}}""", ZoValueSource.Downloaded);
        string written = levels.ToJsonString(0, ZoValueSource.Downloaded);
        Assert.That((levels["brandnew"].ValueNotNull.Moves.Value, written), Is.EqualTo((3, """{"brandnew":"brandnew"}""")));

        levels.Clear();
        levels.Take(written);
        ZoAssetDatabase.UnloadAsset("brandnew");
        Assert.That(levels["brandnew"].ValueNotNull.Moves.Value, Is.EqualTo(3), "the file is still what it was");
    }

    private static string Create(string guid, string content) =>
        $$$"""{"_classId":"CommandSet","Commands":[{"_type":"CreateConfigFile","_value":{"Guid":"{{{guid}}}","Content":{{{content}}}}}]}""";

    [Test]
    public void ReferencesShareWhatTheyLoad()
    {
        using var package = new TestPackage((LevelA, """{"Next":"config-puzzles-levelb"}"""), ("Config/Puzzles/LevelB", """{"Moves":2}"""));
        var next = Load().Next;
        var again = new ZoClientConfigFileAsset<Level>("config-puzzles-levelb");
        Assert.That(next.Value, Is.SameAs(again.Value).And.Not.Null);

        ZoAssetDatabase.AutoUnloadAllAssets();
        Assert.That(next.Loaded, "configuration stays");
        var before = next.Value;
        again.UnloadAsset();
        Assert.That(next.Value, Is.Not.SameAs(before));

        Assert.That(() => new ZoClientConfigFileAsset<ZoRefreshRate>("config-puzzles-levelb").Value, Throws.TypeOf<InvalidCastException>());
        var nowhere = new ZoClientConfigFileAsset<Level>("nowhere");
        Assert.That((nowhere.Value, nowhere.LoadError), Is.EqualTo(((Level?)null, "Asset doesn't exist in Zorlane asset database for GUID: \"nowhere\"")));
    }

    [TestCase("Art:Assets/Prefabs/Gem.prefab", "ScenePath|Assets/Prefabs|Gem|.prefab|Art|")]
    [TestCase("Assets/Resources/Sub/Thing.asset", "Resources|Sub|Thing|.asset||")]
    [TestCase("Assets/StreamingAssets/Config/A.zoconfig", "StreamingAssets|Config|A|.zoconfig||")]
    [TestCase("Elsewhere/A.x", "Resources|||||Invalid path: Must be relative to the project folder.  Could not find folder StreamingAssets, Resources, or Assets; Path=Elsewhere/A.x; guid=g")]
    [TestCase("", "Resources|||||Invalid assetPath=\"\"")]
    public void LookupPathsLeadToFiles(string lookupPath, string expected)
    {
        var path = ZoAssetDatabaseLookupTable.CreateFilePath(lookupPath, "g", isEditorTool: false, out string? error);
        Assert.That(string.Join('|', path.FolderType, path.RelativeFolders, path.FileName, path.FileExtension, path.AssetBundleName, error), Is.EqualTo(expected));
    }

    [Test]
    public void TextsFollowThePlayersLanguage()
    {
        using var package = new TestPackage(
            ("Config/AppConfig", """{"LocalizationConfig":"config-localizationconfig"}"""),
            ("Config/LocalizationConfig", """{"Languages":[{"LanguageId":"en-US"},{"LangaugeCode":"hu","Language":18,"LanguageId":"hu-HU"}]}"""),
            ("Config/DisplayText_en-US", """{"Text":{"play":"Play"}}"""),
            ("Config/DisplayText_hu-HU", """{"Text":{"play":"Játék\\nmost"}}"""));
        var texts = ZoLocalizationManager.Instance;
        var text = new ZoDisplayString().Take("\"Play\"");
        Assert.That(text.LocalizedText, Is.EqualTo("Play"));
        Assert.That(text.GetLocalizedText(fallbackToEnglish: false), Is.Null);
        Assert.That(text.ToJsonString(0), Does.Match("""\{"LocalizationFlags":"Localize","_englishText":"Play","_fieldKey":"tf-[0-9a-f]{16}"\}"""));

        texts.CurrentLanguageInfo = ZoLocalizationConfig.Instance.Languages[1];
        texts.ResetCachedText();
        Assert.That(text.LocalizedText, Is.EqualTo("Játék\nmost"), "found by its English wording");
        Assert.That((texts.FormatInt(1234).Length, new ZoDisplayString("Stop").LocalizedText), Is.EqualTo((5, "Stop")));
    }
}
