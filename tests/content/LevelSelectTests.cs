using System.Linq;
using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Presentation;

namespace Lumbrel.Content.Tests;

public sealed class LevelSelectTests : ShippedGameTest
{
    private LuLevelSelectDialogView _view = null!;

    private IEnumerable<string> Shown => _view.LevelButtonPanel.Transform.Children.Where(static it => it.Object.Active).Select(static it => it.Object.Name);

    [SetUp]
    public void Start() => _view = _game.Open<LuLevelSelectDialogView>(LuGameConfig.Dialogs.LevelSelectDialog.ValueNotNull);

    [TestCase(3, 1)]
    [TestCase(14, 9)]
    public void ItShowsTheLevelsAroundThePlayers(int level, int first)
    {
        LuPlayerManager.Data.PuzzlesCompleted.Value = level - 1;
        _view.PopulateLevelNames("Simple");
        Assert.That(Shown, Is.EqualTo(Enumerable.Range(first, 10).Select(static number => $"SimpleLevelButton{number}")));
        Assert.That(_view.LevelButtonsDict[0].Label, Is.EqualTo(_view.CreateLevelButtonString(first, LuLevelSelectDialogView.LevelModes.Simple).ToLowerInvariant()));

        _view.PopulateLevelNames("Test");
        Assert.That((Shown.First(), LuPlayerManager.Data.SelectedLevelSet.Value), Is.EqualTo(("TestLevelButton1", LuProgressSpot.LevelSet.Simple)));
        _view.PopulateLevelNames("Complex");
        Assert.That(LuPlayerManager.Data.SelectedLevelSet.Value, Is.EqualTo(LuProgressSpot.LevelSet.Complex));
    }

    [TestCase("3", "3 13")]
    [TestCase("S1", "10 11 12 13 14 15 16 17 18 19")]
    [TestCase("nowhere", "")]
    public void ItFindsLevels(string wanted, string found)
    {
        _view.PopulateLevelNames("Simple");
        _view.OnLevelSearch(wanted);
        Assert.That(Shown, Is.EqualTo(found.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static number => "SimpleLevelButton" + number)));
        _view.OnLevelSearch("");
        Assert.That((Shown.Count(), _view.SearchCreatedButtons.Count, _view.Buttons.Count(static button => button.Object.Name.StartsWith("Simple", StringComparison.Ordinal))), Is.EqualTo((10, 0, 11)));
    }
}
