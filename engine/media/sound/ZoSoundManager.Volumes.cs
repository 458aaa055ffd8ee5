/*
 * Links the linear volumes of callers with mixer parameters and stored preferences, which use the
 * same volume keys. A new volume is stored even while its group is muted, but reaches the mixer
 * only when it is not. Muting music or effects silences the mixer parameter, and unmuting brings
 * back the stored level. Switches are kept as 0 or 1, and ApplySwitches sends the mute switches to
 * the mixer again once the preferences report a late read. Without a mixer, the preferences still
 * change.
 */
namespace Zorlane.Engine.Media;

/// <summary>
/// Manages volumes and switches as set by the player. Volumes are linear here, but in decibels in the mixer and in the
/// preferences.
/// </summary>
public sealed partial class ZoSoundManager
{
    public const string MasterVolumeKey = "MasterVolume";
    public const string MusicVolumeKey = "MusicVolume";
    public const string SfxVolumeKey = "SFXVolume";
    public const string MasterMuteKey = "MasterMute";
    public const string MusicMuteKey = "MusicMute";
    public const string SfxMuteKey = "SFXMute";
    public const string VibrationDisabledKey = "VibrationDisabled";
    public const string UseNewSoundsKey = "UseNewSounds";
    public const float DefaultMasterVolume = 0f;
    public const float DefaultMusicVolume = -6.25f;
    public const float DefaultSfxVolume = 0f;

    private const float Silence = -80f;

    public void SetMusicVolume(float value) => SetVolume(MusicVolumeKey, value, IsMusicMuted());

    public float GetMusicVolume() => GetVolume(MusicVolumeKey, DefaultMusicVolume);

    public void SetSfxVolume(float value) => SetVolume(SfxVolumeKey, value, IsSfxMuted());

    public float GetSfxVolume() => GetVolume(SfxVolumeKey, DefaultSfxVolume);

    public void MuteMaster(bool mute)
    {
        // The master has no stored level, so unmuting returns to the default of 0 dB.
        _mainMixer?.TrySet(MasterVolumeKey, mute ? Silence : DefaultMasterVolume);
        SetFlag(MasterMuteKey, mute);
    }

    public bool IsMasterMuted() => GetFlag(MasterMuteKey);

    public void MuteMusic(bool mute) => Mute(mute, MusicVolumeKey, MusicMuteKey, DefaultMusicVolume);

    public bool IsMusicMuted() => GetFlag(MusicMuteKey);

    public void MuteSfx(bool mute) => Mute(mute, SfxVolumeKey, SfxMuteKey, DefaultSfxVolume);

    public bool IsSfxMuted() => GetFlag(SfxMuteKey);

    public void DisableVibration(bool disable) => SetFlag(VibrationDisabledKey, disable);

    public bool IsVibrationDisabled() => GetFlag(VibrationDisabledKey);

    public void SetUseNewSounds(bool useNewSounds) => SetFlag(UseNewSoundsKey, useNewSounds);

    public bool GetUseNewSounds() => GetFlag(UseNewSoundsKey);

    private void SetVolume(string key, float value, bool isMuted)
    {
        // A value of 0.5 gives 20 × log10(0.5), about -6 dB. Zero and negative values have no
        // finite logarithm, so they get the floor of -80 dB.
        float decibels = value > 0f ? 20f * MathF.Log10(value) : Silence;
        if (!isMuted)
            _mainMixer?.TrySet(key, decibels);
        Host.Preferences.Set(key, decibels);
    }

    /// <summary>
    /// Reverses the conversion of SetVolume and ignores muting: the music default of -6.25 dB gives
    /// about 0.49, and a stored -80 dB gives 0.0001, not zero.
    /// </summary>
    private float GetVolume(string key, float otherwise) => MathF.Pow(10f, Host.Preferences.Get(key, otherwise) / 20f);

    private void Mute(bool mute, string volumeKey, string muteKey, float otherwise)
    {
        if (!mute)
            _mainMixer?.TrySet(volumeKey, Host.Preferences.Get(volumeKey, otherwise));
        else
        {
            // The mixer may start at this level or already be silent, so the player's earlier choice takes precedence.
            if (!Host.Preferences.Has(volumeKey) && !GetFlag(muteKey) && _mainMixer is not null && _mainMixer.TryGet(volumeKey, out float decibels))
                Host.Preferences.Set(volumeKey, decibels);
            _mainMixer?.TrySet(volumeKey, Silence);
        }
        // Written last, because the check above needs the switch as it was before this call.
        SetFlag(muteKey, mute);
    }

    private bool GetFlag(string key) => Host.Preferences.Get(key, 0) == 1;

    private void SetFlag(string key, bool value) => Host.Preferences.Choose(key, value ? 1 : 0);

    /// <summary>Applies the switches again, because the preferences could only be read during the game.</summary>
    private void ApplySwitches()
    {
        MuteMaster(IsMasterMuted());
        MuteMusic(IsMusicMuted());
        MuteSfx(IsSfxMuted());
    }
}
