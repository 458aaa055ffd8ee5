/*
 * Turns a ZoAudioClip into playing voices. PlayClip adds up the delays and reaches PlayNow
 * directly or through PlayLater; PlayNow applies the play limit, and PlaySubClip sets up a pooled
 * voice for each chosen sub-clip. The lists hold numbered uses instead of bare voices, so stopping
 * an old entry can't silence a sound that has since taken over its voice. The pool is shared with
 * the music, which owns the first two voices.
 */
using System.Linq;
using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Plays sound effects and manages their voices.</summary>
public sealed partial class ZoSoundManager
{
    private const int FirstEffectsVoice = 2;

    // Voices 0 and 1 play the music.
    private readonly List<PooledVoice> _audioSources = [];
    private readonly List<PooledVoice.VoiceUse> _sourcesToCutOff = [];
    /// <summary>
    /// The notes of the current melody. Its length, wrapped by the number of sub-clips, selects the
    /// next note.
    /// </summary>
    private readonly List<PooledVoice.VoiceUse> _melodicNoteSources = [];
    private readonly List<ActiveClip> _activeClips = [];
    private readonly List<ActiveClip> _forgottenLoops = [];

    /// <summary>Plays an effect after a delay in game time. Without a delay it starts before this method returns.</summary>
    /// <returns>The given text, or null if there is nothing to play.</returns>
    public string? PlayClip(ZoAudioClip? zoClip, float delay, string? str)
    {
        if (!zoClip.IsAlive())
        {
            ZoDebug.LogError("PlayClip was passed a null reference to a ZoAudioClip.", context: this);
            return null;
        }
        if (zoClip.StopPlayback)
            return null;

        // The delays add up: 0.2 passed in, 0.3 until the beat and a StartDelay of 0.1 make 0.6
        // seconds.
        if (zoClip.TempoSync)
            delay += (float)GetTimeUntilNextBeat();
        if (zoClip.StartDelay > 0f)
            delay += zoClip.StartDelay;
        if (delay > 0f)
            Run(PlayLater(zoClip, delay));
        else
            PlayNow(zoClip);
        // The text comes back even if PlayNow drops the play because of its limit, so it doesn't
        // prove that a sound started.
        return str;
    }

    public void PlayClipAtPoint(ZoAudioClip? zoClip, Vector3 position, float delay) => PlayClip(zoClip, delay, null);

    /// <summary>Ends a looping effect.</summary>
    public void StopLoop(ZoAudioClip? zoClip)
    {
        if (!TryStopLoop(_activeClips, zoClip))
            TryStopLoop(_forgottenLoops, zoClip);
    }

    public List<Voice>? EditorOnly_GetPool() => ZoApplication.IsEditor ? _audioSources.ConvertAll(static voice => voice.Source) : null;

    /// <summary>
    /// Ends only the first matching play, so a loop that was started twice needs two calls.
    /// </summary>
    private static bool TryStopLoop(List<ActiveClip> clips, ZoAudioClip? zoClip)
    {
        int place = clips.FindIndex(active => active.Clip.Loop && active.Clip == zoClip);
        if (place < 0)
            return false;
        foreach (var source in clips[place].Sources)
            source.Stop();
        clips.RemoveAt(place);
        return true;
    }

    private IEnumerator<Wait> PlayLater(ZoAudioClip zoClip, float delay)
    {
        // The play limit is checked after the wait, against the plays that are active by then.
        yield return Wait.Seconds(delay);
        PlayNow(zoClip);
    }

    private void PlayNow(ZoAudioClip zoClip)
    {
        // Expired plays must go before the count. With MaxPlays 1 and SimultaneousPlayTime 0.1, a
        // second play is dropped while the first is at 0.05 seconds but starts at 0.15, even if
        // the first still sounds. Loops stay in the list until StopLoop removes them.
        _activeClips.RemoveAll(static active => !active.Clip.Loop && active.IsFinished);
        if (zoClip.MaxPlays > 0 && _activeClips.Count(active => active.Clip == zoClip) >= zoClip.MaxPlays)
            return;
        // Comes after the limit check, so a dropped play leaves the music running.
        if (zoClip.EndMusic)
            ImmediatelyStopMusic();

        var sources = new List<PooledVoice.VoiceUse>();
        // Random and melodic clips need one voice, because ChooseSound picks from all sub-clips.
        // The minimum skips the pass for an empty list.
        int passes = zoClip.PlayRandomAudioClip || zoClip.UsesMelodicNotes ? Math.Min(1, zoClip.SubClips.Count) : zoClip.SubClips.Count;
        for (int i = 0; i < passes; i++)
            PlaySubClip(zoClip, i, sources);

        // Runs before the new play is listed, so a clip that names itself here ends its earlier
        // play and not the one just started.
        if (zoClip.LoopingClipToEnd.IsAlive())
            StopLoop(zoClip.LoopingClipToEnd);
        if (sources.Count > 0)
            _activeClips.Add(new ActiveClip(zoClip, sources));
        if (!zoClip.EndClipsToBeCutOff)
            return;
        foreach (var source in _sourcesToCutOff)
            source.Stop();
        _sourcesToCutOff.Clear();
    }

    private void PlaySubClip(ZoAudioClip zoClip, int index, List<PooledVoice.VoiceUse> sources)
    {
        var subClip = zoClip.SubClips[index];
        // With two sets, mute selects the set: if new sounds are on, only sub-clips without it
        // play. Otherwise mute simply silences the sub-clip.
        bool isChosen = zoClip.HasAltSounds ? GetUseNewSounds() != subClip.mute : !subClip.mute;
        if (!isChosen || !subClip.Clip.IsAlive() || GetSourceFromPool() is not { } voice)
            return;

        // Taken before the sound is chosen, because ChooseSound records this use as a note of the
        // melody.
        var use = voice.Take();
        var source = voice.Source;
        source.Group = GetMixerGroup(zoClip.OutputAudioMixerGroup);
        source.Sound = ChooseSound(zoClip, subClip, use);
        source.Volume = subClip.Volume * (zoClip.VolumeMod ? Host.Random.NextSingle(0.7f, 1.3f) : 1f);
        source.Priority = zoClip.Priority;
        source.Loops = zoClip.Loop;
        source.Pitch = zoClip.PitchMod ? Host.Random.NextSingle(0.9f, 1.1f) : 1f;
        source.Position = 0f;
        // The delay isn't multiplied by the index: with 0.2, the sub-clips at 1 and 2 are both
        // passed 0.2.
        source.Play(index == 0 ? 0f : zoClip.DelayBetweenClips);
        if (!IsVibrationDisabled() && zoClip.HapticType != Haptic.None)
            Host.Services.Platform.Vibrate(zoClip.HapticType);

        sources.Add(use);
        if (zoClip.CanBeCutOff)
            _sourcesToCutOff.Add(use);
    }

    private Sound? ChooseSound(ZoAudioClip zoClip, ZoAudioClip.SubClip subClip, PooledVoice.VoiceUse use)
    {
        if (zoClip.PlayRandomAudioClip)
            return zoClip.SubClips[Host.Random.Next(zoClip.SubClips.Count)].Clip;
        if (!zoClip.UsesMelodicNotes)
            return subClip.Clip;

        // Plays in quick succession use one note after another. After a pause the melody starts again.
        bool goesOn = _melodicNoteSources is [.., var last] && last.IsPlaying && last.Position <= zoClip.TimeUntilNoteReset;
        if (!goesOn)
            _melodicNoteSources.Clear();
        // With three sub-clips, quick plays use the notes 0, 1, 2 and then 0 again.
        int note = _melodicNoteSources.Count % zoClip.SubClips.Count;
        _melodicNoteSources.Add(use);
        return zoClip.SubClips[note].Clip;
    }

    /// <summary>Returns an idle voice or a new one, or null if the maximum is reached.</summary>
    private PooledVoice? GetSourceFromPool()
    {
        // Skips the music voices even when they are idle. Both must already be in the list, or a
        // new effects voice would land in a music slot.
        for (int i = FirstEffectsVoice; i < _audioSources.Count; i++)
        {
            if (!_audioSources[i].Source.IsPlaying)
                return _audioSources[i];
        }
        // The limit includes the two music voices, so 32 virtual voices leave 30 for effects.
        return _audioSources.Count < Host.Audio.VirtualVoices ? CreateVoice() : null;
    }

    private PooledVoice CreateVoice()
    {
        var source = Host.Scenes.Create("Voice " + _audioSources.Count, _transform).Add<Voice>();
        var voice = new PooledVoice(source);
        _audioSources.Add(voice);
        return voice;
    }

    /// <summary>One play of an effect, with its voices.</summary>
    private readonly record struct ActiveClip(ZoAudioClip Clip, List<PooledVoice.VoiceUse> Sources)
    {
        /// <summary>Whether it no longer counts towards the clip's maximum number of plays.</summary>
        public bool IsFinished
        {
            get
            {
                // A single voice that still sounds and is within the time keeps the whole play
                // counted.
                foreach (var source in Sources)
                {
                    if (source.IsPlaying && ZoAudioClip.IsCounted(source.Position, Clip.SimultaneousPlayTime))
                        return false;
                }
                return true;
            }
        }

        public bool IsSounding => Sources.Exists(static source => source.IsPlaying);

        /// <summary>Whether the melody starts again after this play.</summary>
        public bool ResetToFirstNote
        {
            get
            {
                if (Clip.TimeUntilNoteReset <= 0f || Sources is not [.., var last] || !last.IsPlaying)
                    return true;
                // The allowed time is extended by the length of the first sub-clip: 0.5 plus a
                // sound of 0.4 gives a reset after position 0.9.
                return last.Position > Clip.TimeUntilNoteReset + (Clip.SubClips[0].Clip?.Length ?? 0f);
            }
        }
    }
}
