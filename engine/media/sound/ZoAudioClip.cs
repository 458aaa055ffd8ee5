using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>A sound effect as it is designed: which sounds, how loud, how often, and what it ends. Only read while the game runs.</summary>
public sealed class ZoAudioClip : Asset
{
    [FromTemplate] private ZoSoundManager.AudioMixerGroups _outputAudioMixerGroup = ZoSoundManager.AudioMixerGroups.Sfx;
    [FromTemplate] private List<SubClip> _subClips = [];
    [FromTemplate] private ZoAudioClip? _loopingClipToEnd;
    [FromTemplate] private int _priority = 128;
    [FromTemplate] private int _maxPlays = 1;
    [FromTemplate] private float _simultaneousPlayTime = 0.1f;
    [FromTemplate] private float _startDelay;
    [FromTemplate] private float _delayBetweenClips;
    [FromTemplate] private float _timeUntilNoteReset;
    [FromTemplate] private bool _loop;
    [FromTemplate] private bool _logDroppedClips;
    [FromTemplate] private bool _tempoSync;
    [FromTemplate] private bool _pitchMod;
    [FromTemplate] private bool _volumeMod;
    [FromTemplate] private Haptic _hapticType = Haptic.None;
    [FromTemplate] private bool _usesMelodicNotes;
    [FromTemplate] private bool _hasAltSounds;
    [FromTemplate] private bool _stopPlayback;
    [FromTemplate] private bool _playRandomAudioClip;
    [FromTemplate] private bool _fakeHavingMultipleClips;
    [FromTemplate] private bool _canBeCutOff;
    [FromTemplate] private bool _endClipsToBeCutOff;
    [FromTemplate] private bool _endMusic;

    public ZoSoundManager.AudioMixerGroups OutputAudioMixerGroup => _outputAudioMixerGroup;
    public List<SubClip> SubClips => _subClips;

    /// <summary>Stops when this one plays.</summary>
    public ZoAudioClip? LoopingClipToEnd => _loopingClipToEnd;

    public int Priority => _priority;

    /// <summary>How often it may play at once; 0 or less: as often as it likes.</summary>
    public int MaxPlays => _maxPlays;

    /// <summary>How many seconds a play counts against <see cref="MaxPlays"/>; 0 or less: as long as it sounds.</summary>
    public float SimultaneousPlayTime => _simultaneousPlayTime;

    public float StartDelay => _startDelay;

    /// <summary>When each sub-clip after the first starts.</summary>
    public float DelayBetweenClips => _delayBetweenClips;

    public float TimeUntilNoteReset => _timeUntilNoteReset;
    public bool Loop => _loop;
    public bool LogDroppedClips => _logDroppedClips;

    /// <summary>Waits for the music's next beat.</summary>
    public bool TempoSync
    {
        get => _tempoSync;
        set => _tempoSync = value;
    }

    public bool PitchMod => _pitchMod;
    public bool VolumeMod => _volumeMod;
    public Haptic HapticType => _hapticType;

    /// <summary>The sub-clips are notes, one for each play in quick succession.</summary>
    public bool UsesMelodicNotes => _usesMelodicNotes;

    /// <summary>The sub-clips form two sets; those with <see cref="SubClip.mute"/> are the old one.</summary>
    public bool HasAltSounds => _hasAltSounds;

    public bool StopPlayback => _stopPlayback;
    public bool PlayRandomAudioClip => _playRandomAudioClip;
    public bool FakeHavingMultipleClips => _fakeHavingMultipleClips;
    public bool CanBeCutOff => _canBeCutOff;

    /// <summary>Ends all sounds that can be cut off.</summary>
    public bool EndClipsToBeCutOff => _endClipsToBeCutOff;

    public bool EndMusic => _endMusic;

    public bool EditorValidate(out string error)
    {
        for (int i = 0; i < _subClips.Count; i++)
        {
            if (_subClips[i].Clip.IsAlive())
                continue;
            error = "Empty 'Clip' field at SubClips[" + i + "] in inspector on " + Name + ".";
            return false;
        }
        error = "";
        return true;
    }

    /// <summary>One sound of the clip.</summary>
    public struct SubClip()
    {
        [FromTemplate] public Sound? Clip;
        [FromTemplate] public float Volume = 1f;
        [FromTemplate] public bool mute;
    }
}
