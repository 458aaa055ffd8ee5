namespace Zorlane.Host;

/// <summary>Plays one sound at a time, with the same volume wherever the object is. Runs in real time, whatever the time scale.</summary>
public sealed class Voice : Component
{
    private Playback? _playback;
    private float _from;

    /// <summary>The sound to play. Setting another one stops the current one.</summary>
    [FromTemplate]
    public Sound? Sound
    {
        get;
        set
        {
            if (field == value)
                return;
            Stop();
            field = value;
        }
    }

    /// <summary>From 0 to 1.</summary>
    [FromTemplate]
    public float Volume
    {
        get;
        set
        {
            field = Math.Clamp(value, 0f, 1f);
            Change();
        }
    } = 1f;

    /// <summary>Changes speed and pitch together; 1 is as recorded.</summary>
    [FromTemplate]
    public float Pitch
    {
        get;
        set
        {
            field = value;
            Change();
        }
    } = 1f;

    /// <summary>When too many sounds play at once, those with the highest numbers are silent. A change takes effect with the next start.</summary>
    [FromTemplate] public int Priority { get; set; } = 128;

    [FromTemplate]
    public bool Loops
    {
        get;
        set
        {
            field = value;
            Change();
        }
    }

    [FromTemplate]
    public MixerGroup? Group
    {
        get;
        set
        {
            field = value;
            Change();
        }
    }

    /// <summary>True from the call of Play on, also during its delay.</summary>
    public bool IsPlaying => _playback is { IsOver: false };

    /// <summary>
    /// The position in seconds within the sound at <see cref="Audio.Now"/>; 0 before the start and after the end. If set while
    /// nothing plays, the next start begins there.
    /// </summary>
    public float Position
    {
        get => _playback is { IsOver: false } playback ? Host.Audio.Core.GetSeconds(playback) : _from;
        set
        {
            float from = Math.Clamp(value, 0f, Sound?.Length ?? 0f);
            if (!IsPlaying)
                _from = from;
            else if (from != Position)
                Start(Host.Audio.Core.Written, from);
        }
    }

    /// <summary>Plays from the beginning, after a delay in seconds of real time.</summary>
    public void Play(float delay = 0) => Start(Host.Audio.Core.Written + (long)(Math.Max(delay, 0f) * (double)SoundFile.Rate), _from);

    /// <summary>Plays from the beginning when <see cref="Audio.Now"/> reaches this time, exact to the sample.</summary>
    public void PlayAt(double audioTime) => Start((long)Math.Round(audioTime * SoundFile.Rate), _from);

    public void Stop()
    {
        _from = 0f;
        if (_playback is { } playback)
            Host.Audio.Core.End(playback, 0);
        _playback = null;
    }

    /// <summary>Stops when <see cref="Audio.Now"/> reaches this time, exact to the sample.</summary>
    public void StopAt(double audioTime)
    {
        if (_playback is { } playback)
            Host.Audio.Core.End(playback, (long)Math.Round(audioTime * SoundFile.Rate));
    }

    /// <summary>Plays a sound once, in addition to the current one.</summary>
    public void PlayOver(Sound sound)
    {
        if (ShouldBeOn)
            Begin(sound, Host.Audio.Core.Written, 0.0, loops: false);
    }

    internal override void Leave()
    {
        Stop();
        Host.Audio.Core.EndAll(this);
    }

    private void Start(long at, float from)
    {
        Stop();
        if (Sound is { } sound && ShouldBeOn)
            _playback = Begin(sound, at, from * (double)SoundFile.Rate, Loops);
    }

    private Playback Begin(Sound sound, long at, double from, bool loops)
    {
        var playback = Host.Audio.Core.Start(this, sound, at, from, loops);
        Host.Audio.Started?.Invoke(sound, this, playback.Start / (double)SoundFile.Rate);
        return playback;
    }

    private void Change()
    {
        if (_playback is { } playback)
            Host.Audio.Core.Change(this, playback);
    }
}
