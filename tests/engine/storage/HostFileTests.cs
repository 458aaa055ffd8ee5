using System.Linq;
using Zorlane.Engine.Config;
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Tests;

/// <summary>Checks files by folder type, and the classes that read their settings from them, in a running host.</summary>
public sealed class HostFileTests : HostTest
{
    [SetUp]
    public void ForgetSettings() => ZoServerSettingsManager.Clear();

    [Test]
    public void TextsBeginWithAMarkThatReadersSkip()
    {
        ZoHostFilePath path = new(ZoHostFolderTypes.PersistentDataPath, "PlayerData", "local", ".zoconfig");
        ZoFileUtils.EnsureFolderPathExistsForFile(path);
        ZoFileUtils.WriteTextFile(path, "{ä}");
        Assert.That(File.ReadAllBytes(path.GetPath())[..3], Is.EqualTo(new byte[] { 0xEF, 0xBB, 0xBF }));
        Assert.That(ZoFileUtils.LoadTextFile(path), Is.EqualTo("{ä}"));

        ZoFileUtils.WriteTextFileWithoutBom(path.GetPath(), "{ö}");
        Assert.That((File.ReadAllBytes(path.GetPath())[0], ZoFileUtils.LoadTextFile(path)), Is.EqualTo(((byte)'{', "{ö}")));

        Assert.That((ZoFileUtils.DeleteFileIfExists(path, verbose: true), ZoFileUtils.DeleteFileIfExists(path, verbose: true)), Is.EqualTo((true, false)));
        Assert.That(_log.Lines.Count(line => line.Text.Contains("Deleting file at path=")), Is.EqualTo(1));
        Assert.That(() => ZoFileUtils.LoadTextFile(path), Throws.Exception.With.Message.EqualTo("Could not load file at path: " + path.GetPath()));
    }

    [Test]
    public void MissingResourceIsNamedAsOne()
    {
        ZoHostFilePath path = new(ZoHostFolderTypes.Resources, "Texts", "a", ".txt");
        Assert.That(ZoFileUtils.FileExists(path), Is.False);
        Assert.That(() => ZoFileUtils.LoadTextFile(path), Throws.Exception.With.Message.EqualTo("Could not load file at path: [Resources]/Texts/a.txt"));
        Assert.That(() => ZoFileUtils.LoadAssetBundle(path), Throws.Exception.With.Message.EqualTo("Could not load Asset Bundle at path: [Resources]/Texts/a.txt"));
    }

    [TestCase("", "../local")]
    [TestCase("PlayerData", "a/../../../local")]
    [TestCase("../cache", "local")]
    public void NoNameLeadsOutOfTheSavedData(string folders, string name) =>
        Assert.That(new ZoHostFilePath(ZoHostFolderTypes.PersistentDataPath, folders, name, ".zoconfig").GetPath, Throws.InstanceOf<UnauthorizedAccessException>());

    [Test]
    public void EnvironmentIsFixedInThePackage()
    {
        ZoServerEnvConfig.CreateConfig("DEV");
        ZoServerEnvConfig.CreateConfig("QA");
        Assert.That(ZoServerEnvConfig.LoadFromFile(ZoValidationMode.ThrowErrors, verbose: false).GetEnv(), Is.EqualTo("QA"));
        Assert.That(ZoServerSettingsManager.HasCurrentSettings(), Is.False);

        var settings = new ZoServerSettings { ServerUrl = "http://qa.invalid" };
        ZoServerSettingsManager.AddSetting(ZoServerEnv.QA, settings);
        Assert.That(ZoServerSettingsManager.GetCurrentSettings(), Is.SameAs(settings).And.SameAs(ZoServerSettingsManager.GetSettings("QA")));
        Assert.That(() => ZoServerSettingsManager.AddSetting("QA", settings), Throws.ArgumentException);
    }

    [Test]
    public void WithoutAnEnvironmentThereAreNoSettings()
    {
        Assert.That((ZoServerSettingsManager.HasCurrentSettings(), ZoServerSettingsManager.GetCurrentSettings()), Is.EqualTo((false, (IZoServerSettings?)null)));
    }
}
