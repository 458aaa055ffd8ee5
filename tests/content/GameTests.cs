using System.Linq;
using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>Tests the way of every player through the shipped scenes.</summary>
public sealed class GameTests : ShippedGameTest
{
    [Test]
    public void FromTheMenuThroughTwoMatchesAndBack()
    {
        Assert.That(_game.Test.Host.Scenes.Loaded.Select(static scene => scene.Name), Is.EquivalentTo(["Game", "Hud", "Lessons", "Menu"]), "nothing is left of start and loading");
        Assert.That(_game.Test.Host.Screen.Pacing.Rate, Is.EqualTo(60), "only loading needs more frames");
        Assert.That(FindMusic(), Is.EqualTo("menu"));
        _game.Click(ShippedGame.View<LuStartDialogView>().PlayButton);
        _game.Click(ShippedGame.View<LuStartDialogView>().OptionsButton, next: "Skillz UI"); // too late
        Assert.That(FindMusic(), Is.Empty, "the tournament's screen has its own music");

        // The first match begins with the tutorial. Skipping it counts as having seen it.
        _game.BeginMatch();
        _game.RunUntil(LuStateTutorialDialog.Name);
        _game.Click(ShippedGame.View<LuTutorialDialogView>().CancelButton!, next: LuStateShowingLevelRules.Name);
        PlayUntilTally();
        var rollup = ShippedGame.View<LuRollupDialog>();
        int score = ShippedGame.Logic.Board.Score;
        Assert.That(score, Is.GreaterThan(0), "the time that is left counts");
        _game.Click(rollup.OKButton, next: "Skillz UI");
        Assert.That(_game.Test.Asked, Does.Contain($"ReportFinalScore {score}"));

        // Nothing left over from the first match may block the second.
        _game.BeginMatch();
        _game.RunUntil(LuStateShowingLevelRules.Name);
        PlayUntilTally();
        _game.Wait(11f);
        Assert.That(FindMusic(), Is.EqualTo("menu"), "the ending's music is short, the player may stay");
        _game.Test.Tap(Key.Escape);
        _game.RunUntil("Skillz UI");
        Assert.That(FindMusic(), Is.Empty);

        _game.Test.Host.Services.Tournament.Launch(LuSkillzMatchDelegate.Instance);
        LuSkillzMatchDelegate.Instance.OnSkillzWillExit();
        _game.RunUntil("Main Menu");
        Assert.That(LuPlayerManager.Data.PuzzlesStarted.Value, Is.EqualTo(2));

        void PlayUntilTally()
        {
            var hud = ShippedGame.View<LuPuzzleHudView>();
            _game.Click(ShippedGame.View<LuPuzzleRulesDialog>().PlayButton, next: LuStateWaitingForAction.Name);
            _game.Spin();
            Assert.That(FindMusic(), Does.Match("^puzzle-.$"));
            Assert.That(ShippedGame.Logic.SpinsMade, Is.EqualTo(1));
            _game.Click(hud.PauseButton, next: "Pause Dialog");
            _game.Click(ShippedGame.View<LuPauseDialogView>().QuitButton, next: "LuStateShowingFinalTally");
            _game.Wait(6f);
            Assert.That(FindMusic(), Is.EqualTo("ending"));
        }
    }

    [Test]
    public void TheTournamentIsSilentWithTheGameWhoseVolumesStay()
    {
        var sounds = ZoSoundManager.Instance;
        var tournament = _game.Test.Host.Services.Tournament;
        var volumes = (sounds.GetMusicVolume(), sounds.GetSfxVolume());
        sounds.MuteMusic(true);
        sounds.MuteSfx(true);
        _game.Click(ShippedGame.View<LuStartDialogView>().PlayButton, next: "Skillz UI");
        Assert.That((tournament.MusicVolume, tournament.EffectsVolume), Is.EqualTo((0f, 0f)));
        LuSkillzMatchDelegate.Instance.OnSkillzWillExit();
        _game.RunUntil("Main Menu");
        Assert.That((sounds.GetMusicVolume(), sounds.GetSfxVolume()), Is.EqualTo(volumes), "for the time when they are switched on again");
    }

    /// <summary>The music that is currently audible.</summary>
    private string FindMusic() => string.Join(", ", _game.Test.Played
        .Where(static it => it.Voice is { IsPlaying: true } && it.Voice.Sound == it.Sound && (it.Sound.Name is "menu" or "ending" || it.Sound.Name.StartsWith("puzzle", StringComparison.Ordinal)))
        .Select(static it => it.Sound.Name).Distinct());

    private static string FindSwitchedOff()
    {
        var sounds = ZoSoundManager.Instance;
        (string Name, bool IsOff)[] switches = [("music", sounds.IsMusicMuted()), ("sound", sounds.IsSfxMuted()), ("vibration", sounds.IsVibrationDisabled())];
        return string.Join(' ', switches.Where(static it => it.IsOff).Select(static it => it.Name));
    }

    [Test]
    public void OptionsAreKeptAndTheMenuOpensEachDialog()
    {
        var menu = ShippedGame.View<LuStartDialogView>();
        _game.Click(menu.OptionsButton, next: "Options Dialog");
        var options = ShippedGame.View<LuOptionsDialogView>();
        Assert.That((options.ToggleMusicButton.IsOn, options.DebugOptionsButton.Object.Active, options.VersionText.Text), Is.EqualTo((true, false, "Version " + ZoAppConfig.Instance.GetLongBundleVersion())));
        _game.Click(options.ToggleMusicButton);
        Assert.That((FindSwitchedOff(), _game.State), Is.EqualTo(("music", "Options Dialog")));
        _game.Click(options.ToggleSoundButton);
        Assert.That(FindSwitchedOff(), Is.EqualTo("music sound"));
        _game.Click(options.ToggleVibrationButton);
        Assert.That(FindSwitchedOff(), Is.EqualTo("music sound vibration"));
        _game.Test.Tap(Key.Escape);
        _game.RunUntil("Main Menu");
        Assert.That(File.ReadAllText(Path.Combine(_game.Test.Host.Files.Persistent, "preferences.json")), Does.Contain($"\"{ZoSoundManager.MusicMuteKey}\": 1"), "a crash keeps them, too");

        _game.Click(menu.OptionsButton, next: "Options Dialog");
        options = ShippedGame.View<LuOptionsDialogView>();
        foreach (var toggle in new[] { options.ToggleMusicButton, options.ToggleSoundButton, options.ToggleVibrationButton })
        {
            Assert.That(toggle.IsOn, Is.False, "it opens with what is set");
            _game.Click(toggle);
        }
        Assert.That(FindSwitchedOff(), Is.Empty);
        _game.Click(options.CancelButton!, next: "Main Menu");

        _game.Click(menu.ShareButton);
        _game.Click(menu.TutorialButton, next: LuStateTutorialDialog.Name);
        ReadTutorial();
        Assert.That(_game.State, Is.EqualTo("Main Menu"));
        Assert.That(LuPlayerManager.Data.TutorialFlags.IsCompleted("MainTutorial"), Is.True);
        Assert.That(_game.Test.Asked.Count(static call => call.Contains("firstInteraction", StringComparison.Ordinal)), Is.EqualTo(1), "only a player's very first click is reported");
    }

    [Test]
    public void GoalsAreAnnouncedWithSound()
    {
        _game.BeginLevel("S03");
        Assert.That(CountPlays("goals-show"), Is.EqualTo(1));

        var list = ShippedGame.View<LuPuzzleHudView>().GoalList;
        list.Animator.StartState(LuGoalListAnimator.AnimationState.AllGoalItemsCompleted, 0f).Forget();
        _game.Wait(0.15f);
        Assert.That(list.Transform.LocalScale.X, Is.GreaterThan(1f));
        _game.Wait(0.45f);
        Assert.That((list.Animator.IsAnimating, list.Transform.LocalScale.X, CountPlays("goals-done")), Is.EqualTo((false, 1f, 1)));

        int CountPlays(string sound) => _game.Test.Played.Count(it => it.Sound.Name == sound);
    }

    [TestCase(true, TestName = "The clock stands still while the player reads the rules")]
    [TestCase(false, TestName = "The clock stands still while the game is paused")]
    public void TheClockGoesOnAfterADialog(bool isForRules)
    {
        _game.BeginLevel("S12");
        _game.Spin();
        var hud = ShippedGame.View<LuPuzzleHudView>();
        _game.Click(isForRules ? hud.GoalListButton : hud.PauseButton, next: isForRules ? LuStateShowingLevelRules.Name : "Pause Dialog");
        Assert.That(Measure(), Is.Zero);
        _game.Click(isForRules ? ShippedGame.View<LuPuzzleRulesDialog>().PlayButton : ShippedGame.View<LuPauseDialogView>().ActionButton!, next: LuStateWaitingForAction.Name);
        Assert.That(Measure(), Is.EqualTo(2f).Within(0.01f));

        float Measure()
        {
            float before = hud.PuzzleTimer.GetRemainingTime();
            _game.Wait(2f);
            return before - hud.PuzzleTimer.GetRemainingTime();
        }
    }

    [Test]
    public void PauseButtonComesBackWithTheNextMatch()
    {
        LuGameConfig.Instance.NumPausesAllowed.SetDefault(1, applyNow: true);
        _game.BeginLevel("S12");
        var hud = ShippedGame.View<LuPuzzleHudView>();
        _game.Spin();
        _game.Click(hud.PauseButton, next: "Pause Dialog");
        _game.Test.Tap(Key.Escape);
        _game.RunUntil(LuStateWaitingForAction.Name);
        Assert.That(hud.PauseButton.Object.Active, Is.False, "it was the only one");
        _game.BeginLevel("S12");
        Assert.That(hud.PauseButton.Object.Active, Is.True);
    }

    [Test]
    public void WithoutAnyLevelThePlayerGetsBackToTheMenu()
    {
        ExpectedError = "No level can be loaded";
        _game.Click(ShippedGame.View<LuStartDialogView>().PlayButton, next: "Skillz UI");
        LuPlayerManager.Data.TutorialFlags.SetCompleted("MainTutorial");
        LuGameConfig.Instance.SimpleLevelKeys.Clear();
        _game.BeginMatch();
        _game.Wait(1f);
        Assert.That(_game.State, Is.EqualTo("Skillz UI"));
        Assert.That(_game.Test.Asked, Does.Contain("ReportFinalScore 0"));
        LuSkillzMatchDelegate.Instance.OnSkillzWillExit();
        _game.RunUntil("Main Menu");
        Assert.That((ShippedGame.View<LuStartDialogView>().Object.Active, ShippedGame.View<LuPuzzleHudView>().Object.Active), Is.EqualTo((true, false)));
    }

    [Test]
    public void TextsSetByCodeAreInThePlayersLanguage()
    {
        var texts = ZoLocalizationManager.Instance;
        texts.CurrentLanguageInfo = texts.GetInfoForSystemLanguage(SystemLanguage.German);
        texts.ResetCachedText();
        _game.Click(ShippedGame.View<LuStartDialogView>().TutorialButton, next: LuStateTutorialDialog.Name);
        var tutorial = ShippedGame.View<LuTutorialDialogView>();
        Assert.That(tutorial.NextButtonText.Text, Is.EqualTo("Weiter►"));
        _game.Click(tutorial.CancelButton!, next: "Main Menu");
        _game.BeginLevel("S01");
        var hud = ShippedGame.View<LuPuzzleHudView>();
        Assert.That((hud.LevelNumberLabel.Text, hud.SpinButtonLabel.Text), Is.EqualTo(("Leicht 1", "DREHEN")));
    }

    private void ReadTutorial()
    {
        var tutorial = ShippedGame.View<LuTutorialDialogView>();
        int pages = tutorial.SlideAnimators.Length;
        Assert.That((tutorial.PrevButtonObj.Active, tutorial.PageNumberText.Text, tutorial.NextButtonText.Text), Is.EqualTo((false, $"1/{pages}", "Next►")));
        _game.Click(tutorial.NextButton);
        _game.Wait(1f);
        Assert.That((tutorial.PrevButtonObj.Active, tutorial.PageNumberText.Text), Is.EqualTo((true, $"2/{pages}")));
        _game.Click(tutorial.PrevButton);
        _game.Wait(1f);
        Assert.That(tutorial.PageNumberText.Text, Is.EqualTo($"1/{pages}"));
        for (int page = 1; page < pages; page++)
        {
            _game.Click(tutorial.NextButton);
            _game.Wait(1f);
        }
        Assert.That((tutorial.PageNumberText.Text, tutorial.NextButtonText.Text), Is.EqualTo(($"{pages}/{pages}", "Finish")));
        _game.Click(tutorial.NextButton, next: "Main Menu");
    }
}
