using System.Text;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Host.Headless;

namespace Lumbrel.Content.Tests;

/// <summary>The shipped game with a package in which one file is missing or damaged.</summary>
public sealed class DamagedPackageTests
{
    private const string Bundles = "BuildArtifacts/AssetBundles/Android/";

    private string _package = "";

    public enum Damage { Deleted, CutOff, Overwritten, Empty }

    [SetUp]
    public void CopyPackage()
    {
        _package = Directory.CreateTempSubdirectory("damaged-").FullName;
        foreach (string file in Directory.EnumerateFiles(ShippedGame.Package, "*", SearchOption.AllDirectories))
        {
            string copy = Path.Combine(_package, Path.GetRelativePath(ShippedGame.Package, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    [TearDown]
    public void DeletePackage() => Directory.Delete(_package, recursive: true);

    [TestCase("BuildArtifacts/AssetBundleManifest.zoconfig", Damage.Deleted)]
    [TestCase("Config/LumbrelScreens.zoconfig", Damage.Empty)]
    [TestCase(Bundles + "art.uab", Damage.CutOff)]
    [TestCase(Bundles + "interface.uab", Damage.Deleted)]
    [TestCase(Bundles + "scenes-menu.uab", Damage.Overwritten)]
    public void TheGameEndsWithoutWhatItNeeds(string file, Damage damage)
    {
        Spoil(file, damage);
        Assert.That(PlayUntilItEnds(), Does.Contain(Path.GetFileNameWithoutExtension(file)).IgnoreCase);
    }

    /// <summary>Whatever goes wrong between two screens, the player must not wait for ever.</summary>
    [Test]
    public void TheGameEndsIfItCantShowTheNextScreen()
    {
        File.WriteAllText(Path.Combine(_package, "Config/Screens/GameScreen.zoconfig"), """{ "Scenes": ["scenes-unknown"] }""");
        Assert.That(PlayUntilItEnds(), Does.Contain("the next screen"));
    }

    [TestCase(Bundles + "scenes-optionsdialog.uab", "Scenes/OptionsDialog.host", "Scenes/OptionsDialof.host", TestName = "The scene of a dialog is missing")]
    [TestCase("Config/DialogScenes.zoconfig", "scenes-optionsdialog", "scenes-optionsdialof", TestName = "Nothing says which scene a dialog has")]
    public void TheGameEndsIfItCantShowADialog(string file, string content, string damaged)
    {
        string path = Path.Combine(_package, file);
        string text = Encoding.Latin1.GetString(File.ReadAllBytes(path));
        File.WriteAllBytes(path, Encoding.Latin1.GetBytes(text.Replace(content, damaged, StringComparison.Ordinal)));
        using var game = new ShippedGame(package: _package);
        game.Test.Tap(ShippedGame.View<LuStartDialogView>().OptionsButton.Object);
        Assert.That(game.Test.StepUntil(() => game.Test.Host.ExitCode == 1, atMost: 3));
    }

    [TestCase(Bundles + "sounds.uab", Damage.Deleted)]
    [TestCase(Bundles + "music.uab", Damage.CutOff)]
    public void TheGameIsPlayedWithoutSound(string file, Damage damage)
    {
        Spoil(file, damage);
        using var game = new ShippedGame(package: _package);
        game.BeginLevel("S01");
        game.PlayMove(new ZoRandomGenerator(1));
        game.FinishMatch();
    }

    /// <summary>Returns the log.</summary>
    private string PlayUntilItEnds()
    {
        using var test = new HeadlessHost(_package);
        test.Host.Start(ZoApplication.Launch, "Assets/Start/Start.host");
        Assert.That(test.StepUntil(() => test.Host.ExitCode == 1, atMost: 10));
        Assert.That(test.Host.Step(0), Is.False);
        return string.Join('\n', test.Lines);
    }

    private void Spoil(string file, Damage damage)
    {
        string path = Path.Combine(_package, file);
        byte[] content = File.ReadAllBytes(path);
        File.Delete(path);
        if (damage == Damage.Overwritten)
            content.AsSpan(content.Length / 2, 100).Clear();
        if (damage != Damage.Deleted)
            File.WriteAllBytes(path, damage == Damage.Empty ? [] : damage == Damage.CutOff ? content[..(content.Length / 2)] : content);
    }
}
