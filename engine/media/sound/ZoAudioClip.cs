using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>
/// A sound effect as designed: its sounds, volume and limits, and the sounds that it ends. It doesn't change while the game runs.
/// </summary>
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

    /// <summary>The looping effect that stops when this one plays.</summary>
    public ZoAudioClip? LoopingClipToEnd => _loopingClipToEnd;

    public int Priority => _priority;

    /// <summary>The maximum number of simultaneous plays. There is no limit for 0 or less.</summary>
    public int MaxPlays => _maxPlays;

    /// <summary>
    /// The number of seconds for which a play counts towards <see cref="MaxPlays"/>. For 0 or less it counts until it is silent.
    /// </summary>
    public float SimultaneousPlayTime => _simultaneousPlayTime;

    public float StartDelay => _startDelay;

    /// <summary>The delay before each sub-clip after the first.</summary>
    public float DelayBetweenClips => _delayBetweenClips;

    public float TimeUntilNoteReset => _timeUntilNoteReset;
    public bool Loop => _loop;
    public bool LogDroppedClips => _logDroppedClips;

    /// <summary>Whether the effect waits for the music's next beat.</summary>
    public bool TempoSync
    {
        get => _tempoSync;
        set => _tempoSync = value;
    }

    public bool PitchMod => _pitchMod;
    public bool VolumeMod => _volumeMod;
    public Haptic HapticType => _hapticType;

    /// <summary>Whether the sub-clips are notes, one for each play in quick succession.</summary>
    public bool UsesMelodicNotes => _usesMelodicNotes;

    /// <summary>Whether the sub-clips form two sets. Those with <see cref="SubClip.mute"/> belong to the old set.</summary>
    public bool HasAltSounds => _hasAltSounds;

    public bool StopPlayback => _stopPlayback;
    public bool PlayRandomAudioClip => _playRandomAudioClip;
    public bool FakeHavingMultipleClips => _fakeHavingMultipleClips;
    public bool CanBeCutOff => _canBeCutOff;

    /// <summary>Whether the effect ends all sounds that can be cut off.</summary>
    public bool EndClipsToBeCutOff => _endClipsToBeCutOff;

    public bool EndMusic => _endMusic;

    /// <summary>Whether a play still counts towards <see cref="MaxPlays"/> at this position.</summary>
    public static bool IsCounted(float position, float simultaneousPlayTime) => simultaneousPlayTime <= 0f || position <= simultaneousPlayTime;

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
