using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>The pieces of music between which the sound manager changes, on the beat.</summary>
public sealed class ZoMusicGroup : Component
{
    private const float DefaultTempo = 120f;

    /// <summary>The tempo of all units of all groups, in beats per minute. Only used if it is between 30 and 300.</summary>
    public static float sOverallTempo;

    [FromTemplate] private string _saveKey = "";
    [FromTemplate] public Sound? introMusic;
    [FromTemplate] public List<ZoMusicUnit>? MusicUnits;

    /// <summary>Skips some of a unit's hits, so that changes don't always sound the same.</summary>
    [FromTemplate] public bool randomizeHits;

    /// <summary>Doesn't change the shared tempo.</summary>
    [FromTemplate] public bool noAutoStart;

    [FromTemplate] public float overallTempo;
    [FromTemplate] private float _volume = 0.5f;

    public string SaveKey => _saveKey;

    public float IntroMusicLength => introMusic.IsAlive() ? introMusic.Length : 0f;

    public float Volume
    {
        get => LimitVolume(_volume);
        set => _volume = LimitVolume(value);
    }

    protected override void OnStart()
    {
        if (!noAutoStart)
            sOverallTempo = overallTempo;
    }

    private static float LimitVolume(float volume) => volume is > 0f and <= 1f ? volume : 0.5f;

    private static bool IsTempo(float tempo) => tempo is > 30f and < 300f;

    /// <summary>A piece of music with a length in whole beats, and short sounds that start with it.</summary>
    public sealed class ZoMusicUnit
    {
        [FromTemplate] public Sound? audioClip;
        [FromTemplate] public List<Sound>? MusicalHits;
        [FromTemplate] private float _tempo;

        /// <summary>In beats per minute.</summary>
        public float Tempo
        {
            get => IsTempo(sOverallTempo) ? sOverallTempo : IsTempo(_tempo) ? _tempo : DefaultTempo;
            set => _tempo = IsTempo(value) ? value : DefaultTempo;
        }
    }
}
