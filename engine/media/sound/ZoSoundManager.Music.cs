using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>
/// Plays the music. It alternates between two voices, so that a new piece can replace the old one exactly on the beat.
/// </summary>
public sealed partial class ZoSoundManager
{
    private const double BeatWithoutMusic = 0.1;
    private const int MostHits = 3;

    /// <summary>
    /// The highest priority. When too many sounds play at once, the oldest ones of the lowest priority fall silent, and the music is
    /// older than all effects.
    /// </summary>
    private const int MusicPriority = 0;

    private readonly Voice?[] _streamedMusicSources = new Voice?[2];
    private List<PooledVoice.VoiceUse>? _musicalHitSources;
    private ZoMusicGroup? _musicGroup;
    private int _flip;

    /// <summary>The index of the current unit in the music group.</summary>
    private int whichClip;

    public ZoMusicGroup? MusicGroup => _musicGroup.IsAlive() ? _musicGroup : null;

    public bool MusicUpdateLoopIsActive { get; set; }

    /// <summary>Whether the current piece still plays. Pieces without a loop end by themselves.</summary>
    public bool IsMusicPlaying => FillSlot(_flip).IsPlaying;

    /// <summary>The voice that currently plays the music. Reading this property makes it loop.</summary>
    public Voice StreamedMusicSource
    {
        get
        {
            var source = FillSlot(_flip);
            MakeMusic(source);
            source.Loops = true;
            return source;
        }
        set => _streamedMusicSources[_flip] = value;
    }

    private ZoMusicGroup.ZoMusicUnit? CurrentUnit =>
        MusicGroup?.MusicUnits is { } units && whichClip >= 0 && whichClip < units.Count ? units[whichClip] : null;

    /// <summary>Replaces the music group without playing anything yet.</summary>
    public void InitializeMusic(ZoMusicGroup musicGroup)
    {
        if (_musicGroup.IsAlive() && _musicGroup != musicGroup)
            _musicGroup.Destroy();
        _musicGroup = musicGroup;
        var source = _streamedMusicSources[_flip] = _audioSources[_flip].Source;
        source.Loops = true;
        source.Volume = musicGroup.Volume;
        source.Pitch = 1f;
    }

    /// <summary>Plays a unit at once.</summary>
    public void PlayMusic(int musicCue, bool loop)
    {
        if (MusicGroup is not { } group)
            return;
        whichClip = musicCue;
        try
        {
            if (group.MusicUnits is { } units && units[musicCue] is { } unit)
                StreamedMusicSource.Sound = unit.audioClip.IsAlive() ? unit.audioClip : units.Find(static other => other.audioClip.IsAlive())!.audioClip;
            var source = FillSlot(_flip);
            source.Loops = loop;
            source.Play();
            MusicUpdateLoopIsActive = true;
        }
        catch (Exception e)
        {
            ZoDebug.LogException(e, this);
        }
    }

    /// <summary>Changes to another unit at the next beat.</summary>
    public void SetCurrentMusic(int cueNum, bool loop)
    {
        cueNum = Math.Min(cueNum, (MusicGroup?.MusicUnits?.Count ?? 0) - 1);
        if (cueNum == whichClip)
            return;
        whichClip = cueNum;
        TransitionIntoNewMusic(loop);
    }

    /// <summary>In seconds. Exactly on a beat it is the duration of a whole beat.</summary>
    public double GetTimeUntilNextBeat()
    {
        var source = FillSlot(_flip);
        if (CurrentUnit is not { } unit || !source.Sound.IsAlive())
            return BeatWithoutMusic;
        float beat = 60f / unit.Tempo;
        return beat - (double)source.Position % beat;
    }

    public void ImmediatelyStopMusic()
    {
        _audioSources[_flip].Source.Stop();
        StopHits();
        MusicUpdateLoopIsActive = false;
    }

    /// <summary>Stops the music at the next beat.</summary>
    public void TimedMusicStop()
    {
        _audioSources[_flip].Source.StopAt(GetNextBeat());
        StopHits();
        MusicUpdateLoopIsActive = false;
    }

    public void StartIntroMusic()
    {
        if (MusicGroup is not { introMusic: { } intro } group)
        {
            ResumeDynamicMusic().Forget();
            return;
        }
        PlayAtOnce(group, intro);
    }

    public ZoYieldInstruction ResumeDynamicMusic()
    {
        if (CurrentUnit?.audioClip is { } sound)
            PlayAtOnce(MusicGroup!, sound);
        else
            ZoDebug.LogError("No music available to play.");
        return ZoYield.ContinueImmediately;
    }

    public void PlayMusicalOneShot(Voice source)
    {
        source.Volume = FillSlot(_flip).Volume;
        MakeMusic(source);
        if (source.Sound.IsAlive())
            source.Play();
    }

    public void NullFunc() { }

    private void PlayAtOnce(ZoMusicGroup group, Sound sound)
    {
        var source = StreamedMusicSource;
        source.Sound = sound;
        source.Volume = group.Volume;
        source.Pitch = 1f;
        source.Play();
    }

    private void MakeMusic(Voice source)
    {
        source.Group = _musicMixerGroup;
        source.Priority = MusicPriority;
    }

    private Voice FillSlot(int slot)
    {
        if (!_streamedMusicSources[slot].IsAlive())
            _streamedMusicSources[slot] = _audioSources[slot].Source;
        return _streamedMusicSources[slot]!;
    }

    /// <summary>
    /// The time of the next beat on the audio clock. Playback continues during the query, so position and time have to be read
    /// together.
    /// </summary>
    private double GetNextBeat()
    {
        double now, beat;
        do
        {
            now = Host.Audio.Now;
            beat = GetTimeUntilNextBeat();
        }
        while (now != Host.Audio.Now);
        return now + beat;
    }

    private void TransitionIntoNewMusic(bool loop)
    {
        if (CurrentUnit is not { audioClip: { } sound } unit || MusicGroup is not { } group)
            return;

        double start = GetNextBeat();
        if (_streamedMusicSources[_flip] is { Sound: not null } old)
        {
            if (old.IsPlaying)
            {
                old.StopAt(start);
                _flip = 1 - _flip;
            }
            var source = _streamedMusicSources[_flip] = _audioSources[_flip].Source;
            Schedule(source, sound, group, loop, start);
        }
        FillSlot(1 - _flip);
        PlayHits(unit, group, start);
    }

    private void PlayHits(ZoMusicGroup.ZoMusicUnit unit, ZoMusicGroup group, double start)
    {
        _musicalHitSources ??= [];
        _musicalHitSources.RemoveAll(static hit => !hit.IsPlaying);
        foreach (var sound in unit.MusicalHits ?? [])
        {
            bool isSkipped = group.randomizeHits && Host.Random.Next(2) == 1 && _musicalHitSources.Count >= MostHits && unit.MusicalHits!.Count > 1;
            if (isSkipped || !sound.IsAlive() || GetSourceFromPool() is not { } voice)
                continue;
            _musicalHitSources.Add(voice.Take());
            Schedule(voice.Source, sound, group, loop: false, start);
        }
    }

    private void Schedule(Voice source, Sound sound, ZoMusicGroup group, bool loop, double start)
    {
        source.Sound = sound;
        source.Volume = group.Volume;
        source.Position = 0f;
        MakeMusic(source);
        source.Pitch = 1f;
        source.Loops = loop;
        source.PlayAt(start);
    }

    private void StopHits()
    {
        foreach (var hit in _musicalHitSources ?? [])
        {
            if (hit.Source.Group == _musicMixerGroup)
                hit.Stop();
        }
    }
}
