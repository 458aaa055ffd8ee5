using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>The pieces of music that the sound manager changes between, on the beat.</summary>
public sealed class ZoMusicGroup : Component
{
    private const float DefaultTempo = 120f;

    /// <summary>Beats a minute for every unit of every group; counts while it lies between 30 and 300.</summary>
    public static float sOverallTempo;

    [FromTemplate] private string _saveKey = "";
    [FromTemplate] public Sound? introMusic;
    [FromTemplate] public List<ZoMusicUnit>? MusicUnits;

    /// <summary>Let some of a unit's hits out, so that changes don't sound the same each time.</summary>
    [FromTemplate] public bool randomizeHits;

    /// <summary>Leave the shared tempo alone.</summary>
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

    /// <summary>A piece of music, a whole number of beats long, and short sounds that start with it.</summary>
    public sealed class ZoMusicUnit
    {
        [FromTemplate] public Sound? audioClip;
        [FromTemplate] public List<Sound>? MusicalHits;
        [FromTemplate] private float _tempo;

        /// <summary>Beats a minute.</summary>
        public float Tempo
        {
            get => IsTempo(sOverallTempo) ? sOverallTempo : IsTempo(_tempo) ? _tempo : DefaultTempo;
            set => _tempo = IsTempo(value) ? value : DefaultTempo;
        }
    }
}
