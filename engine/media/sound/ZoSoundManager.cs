using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Plays all sound effects, music and vibrations of the game. It exists for the whole run.</summary>
public sealed partial class ZoSoundManager : ZoSingletonEngineBehaviour<ZoSoundManager>
{
    public const string SfxGroupPath = "Master/SFX";
    public const string MusicGroupPath = "Master/Music";

    /// <summary>While this is true, sounds started by animations are silent.</summary>
    public bool muteAnimEventSFX;

    private Transform _transform = null!;
    private Transform? _environmentTransform;
    private Transform? _cameraTransform;
    private Vector3 _scratchVector;
    private float _environmentZ;
    private Mixer? _mainMixer;
    private MixerGroup? _sfxMixerGroup;
    private MixerGroup? _musicMixerGroup;

    public enum AudioMixerGroups { Sfx, Music }

    public MixerGroup? SfxMixerGroup => _sfxMixerGroup;

    public MixerGroup? MusicMixerGroup => _musicMixerGroup;

    public MixerGroup? GetMixerGroup(AudioMixerGroups group) => group == AudioMixerGroups.Music ? _musicMixerGroup : _sfxMixerGroup;

    /// <summary>Sets the objects that the listener follows. Sounds have no position yet, so this makes no audible difference.</summary>
    public void SetFollowTransform(Transform? environmentTransform, Transform? cameraTransform)
    {
        _environmentTransform = environmentTransform;
        _cameraTransform = cameraTransform;
        if (environmentTransform.IsAlive())
            _environmentZ = environmentTransform.LocalPosition.Z;
    }

    /// <summary>Removes the sounds of idle voices, clears the list of active effects and ends the music group.</summary>
    public void Unload()
    {
        foreach (var voice in _audioSources)
        {
            if (!voice.Source.IsPlaying)
                voice.Source.Sound = null;
        }
        // Loops continue, and the code that started them can still end them.
        _forgottenLoops.AddRange(_activeClips.FindAll(static active => active.Clip.Loop && active.IsSounding));
        _activeClips.Clear();
        _musicGroup?.Destroy();
        _musicGroup = null;
    }

    protected override string GetSingletonRuntimeObjectName() => "_SoundManager";

    protected override void DoAwake()
    {
        _transform = Transform;
        SetMixer(LoadMixer());
        Host.Preferences.ReadLate += ApplySwitches;
        while (_audioSources.Count < Host.Audio.RealVoices)
            CreateVoice();
    }

    protected override void OnStart()
    {
        _mainMixer?.TrySet(MasterVolumeKey, IsMasterMuted() ? Silence : DefaultMasterVolume);
        _mainMixer?.TrySet(MusicVolumeKey, IsMusicMuted() ? Silence : DefaultMusicVolume);
        _mainMixer?.TrySet(SfxVolumeKey, IsSfxMuted() ? Silence : DefaultSfxVolume);
    }

    protected override void OnUpdate()
    {
        if (!_environmentTransform.IsAlive() || !_cameraTransform.IsAlive())
        {
            _transform.Position = Vector3.Zero;
            return;
        }
        var space = _environmentTransform.Parent;
        _scratchVector = space?.ToLocal(_cameraTransform.Position) ?? _cameraTransform.Position;
        _scratchVector.Z = _environmentZ;
        _transform.Position = space?.ToWorld(_scratchVector) ?? _scratchVector;
    }

    private static Mixer? LoadMixer()
    {
        var asset = ZoAppConfig.Instance.AudioMixer;
        var mixer = asset.Value;
        ZoAssert.IsNotNull(mixer, "Main audio mixer not found. Error={0}", asset.LoadError);

        // After this, only the manager refers to the mixer.
        if (mixer is not null)
            asset.UnloadAssetBundle(includeDependencies: true, unloadAllLoadedObjects: false);
        asset.RemoveFromCache();
        return mixer;
    }

    internal void SetMixer(Mixer? mixer)
    {
        _mainMixer = mixer;
        _sfxMixerGroup = mixer?.FindGroup(SfxGroupPath);
        ZoAssert.IsNotNull(_sfxMixerGroup, "SFX mixer group not found at path: " + SfxGroupPath);
        _musicMixerGroup = mixer?.FindGroup(MusicGroupPath);
        ZoAssert.IsNotNull(_musicMixerGroup, "Music mixer group not found at path: " + MusicGroupPath);
        AssertHasParameter(MasterVolumeKey);
        AssertHasParameter(MusicVolumeKey);
        AssertHasParameter(SfxVolumeKey);
    }

    private void AssertHasParameter(string name) =>
        ZoAssert.IsTrue(_mainMixer?.TryGet(name, out _) ?? false, "MainAudioMixer must have an exposed parameter named " + name);
}
