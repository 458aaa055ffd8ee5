using Lumbrel.Backend;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Flow;

/// <summary>
/// Runs while the tournament service's screens are in front: reports the last score, then waits for a match or for the screens to
/// close.
/// </summary>
public sealed class LuStateSkillzUI : ZoState
{
    private const string BackgroundMusic = "LumbrelChallenge_195BPM.mp3";

    private bool _skillzWillExit;

    private static ITournament Tournament => GameHost.Current.Services.Tournament;

    public override string GetName() => "Skillz UI";

    public override ZoYieldInstruction DoStart(string prevStateName, object? dataFromPrevState)
    {
        var sound = ZoSoundManager.Instance;
        sound.ImmediatelyStopMusic();
        Tournament.Music = BackgroundMusic;
        Tournament.MusicVolume = sound.IsMusicMuted() ? 0f : sound.GetMusicVolume();
        Tournament.EffectsVolume = sound.IsSfxMuted() ? 0f : sound.GetSfxVolume();
        if (dataFromPrevState is int score)
        {
            Tournament.ReportFinalScore(score);
            LuSkillzMatchDelegate.Instance.ClearMatchInfo();
        }
        else
        {
            Tournament.Launch(LuSkillzMatchDelegate.Instance);
        }
        LuSkillzMatchDelegate.SkillzWillExit += OnSkillzWillExit;
        StartLoop(PollDelegateLoop, "LuStateSkillzUI:PollDelegateLoop", immediateFirstStep: false, ZoLoopPhase.Update);
        return ZoYield.Continue;
    }

    public override void DoStop(string nextStateName) => LuSkillzMatchDelegate.SkillzWillExit -= OnSkillzWillExit;

    private void OnSkillzWillExit() => _skillzWillExit = true;

    private IEnumerator<ZoYieldInstruction> PollDelegateLoop()
    {
        while (true)
        {
            if (LuSkillzMatchDelegate.Instance.MatchInfo is { } match)
            {
                ZoDebug.LogProd("Match started: {0}", match);
                TakeVolumesBack();
                yield return StartMatch();
            }
            else if (_skillzWillExit)
            {
                ZoDebug.LogProd("Exited Skillz UI.");
                TakeVolumesBack();
                yield return ZoStateYield.StartState(new LuStateMainMenu(), dataForNextState: null);
            }
            else
            {
                yield return ZoYield.Continue;
            }
        }
    }

    /// <summary>
    /// Both players of a match get the same set and level, because nothing else uses the shared random numbers meanwhile.
    /// </summary>
    private static ZoYieldInstruction StartMatch()
    {
        var data = LuPlayerManager.Data;
        int levelSet = LuSkillzMatchDelegate.Instance.GetNumber("Complexity", (int)data.SelectedLevelSet.Value) switch
        {
            6 => Tournament.DrawNumber(1, 4),
            5 => Tournament.DrawNumber(2, 4),
            4 => Tournament.DrawNumber(1, 3),
            var given => given,
        };
        data.SelectedLevelSet.Value = (LuProgressSpot.LevelSet)levelSet;

        int levels = LuProgressSpot.GetNumberOfMainPathLevels();
        int level = levels > 0 ? Tournament.DrawNumber(0, levels) + 1 : 1;
        var spot = LuProgressSpot.SpotFromLevelNumber(level, data.SelectedLevelSet);
        return ZoStateYield.StartState(new LuStateIntroducingPuzzle(), spot);
    }

    private static void TakeVolumesBack()
    {
        var sound = ZoSoundManager.Instance;
        if (!sound.IsMusicMuted())
            sound.SetMusicVolume(Tournament.MusicVolume);
        if (!sound.IsSfxMuted())
            sound.SetSfxVolume(Tournament.EffectsVolume);
    }
}
