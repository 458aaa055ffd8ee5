using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Plays sounds on a voice.</summary>
public sealed class ZoOneShotAudioTrack : ZoTrack<ZoOneShotAudioMixerBehaviour>
{
    protected override Type? BoundType => typeof(Voice);
}

public sealed class ZoOneShotAudioMixerBehaviour : ZoTrackMixerBehaviour<Voice>;

public sealed class ZoOneShotAudioClip : ZoOneShotClip<ZoOneShotAudioBehaviour>;

public sealed class ZoOneShotAudioBehaviour : ZoOneShotBehaviour<Voice>
{
    [FromTemplate] public Sound? AudioClip;
    [FromTemplate] public bool Loop;

    protected override void Play(Voice bound)
    {
        if (!AudioClip.IsAlive())
            return;
        bound.Stop();
        bound.Sound = AudioClip;
        bound.Loops = Loop;
        bound.Play();
    }
}
