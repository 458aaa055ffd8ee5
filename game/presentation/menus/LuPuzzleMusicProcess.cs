using System.Linq;
using Lumbrel.Backend;
using Lumbrel.Data;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Chooses a music theme for each puzzle, different from the previous one if possible.</summary>
public sealed class LuPuzzleMusicProcess : Component
{
    private const float Volume = 0.509f;

    /// <summary>Always plays a certain theme, for trials.</summary>
    [FromTemplate] public bool forceNumberedCueToPlay;

    [FromTemplate] public int whichCueToPlay;

    private float _globalTempo;

    public void Init()
    {
        var group = Object.Add<ZoMusicGroup>();
        group.Volume = Volume;
        group.noAutoStart = true;

        var themes = LuGameConfig.Instance.PuzzleMusics.Where(CanBePlayed).ToList();
        int index = ChooseIndex(themes.Count);
        var theme = themes.ElementAtOrDefault(index);
        if (forceNumberedCueToPlay && themes.Count > 0)
        {
            whichCueToPlay = whichCueToPlay > 0 ? themes.Count - 1 : 0;
            theme = themes[whichCueToPlay];
        }
        LuPlayerManager.Data.PuzzleMusicLastPlayed.Value = index;

        if (theme is not null)
        {
            foreach (var clip in (ReadOnlySpan<Sound?>)[theme.MainTrack.Value, theme.EndingClip.Value, theme.EndingStinger.Value, theme.OutOfSpinsClip.Value])
                AddUnitToMusicGroup(group, theme, clip);
            _globalTempo = theme.Tempo;
        }
        ZoSoundManager.Instance.InitializeMusic(group);
        ZoSoundManager.Instance.PlayMusic(0, loop: true);
    }

    public void AddUnitToMusicGroup(ZoMusicGroup _zoMusicGroup, LuPuzzleMusicTheme _theme, Sound? clip) =>
        (_zoMusicGroup.MusicUnits ??= []).Add(new ZoMusicGroup.ZoMusicUnit { audioClip = clip, Tempo = _theme.Tempo });

    private static bool CanBePlayed(LuPuzzleMusicTheme theme) =>
        theme.MainTrack.CanBeLoaded && theme.EndingClip.CanBeLoaded && theme.EndingStinger.CanBeLoaded && theme.OutOfSpinsClip.CanBeLoaded;

    private int ChooseIndex(int themes)
    {
        if (themes == 0)
            ZoDebug.LogError("Temp music themes list count is zero.");
        if (themes < 2)
            return 0;
        int index;
        do
            index = Host.Random.Next(themes);
        while (index == LuPlayerManager.Data.PuzzleMusicLastPlayed);
        return index;
    }
}
