using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Plays effects through the sound manager. The track still has to be bound to a voice.</summary>
public sealed class ZoOneShotZoAudioTrack : ZoTrack<ZoOneShotZoAudioMixerBehaviour>
{
    protected override Type? BoundType => typeof(Voice);
}

public sealed class ZoOneShotZoAudioMixerBehaviour : ZoTrackMixerBehaviour<Voice>;

public sealed class ZoOneShotZoAudioClip : ZoOneShotClip<ZoOneShotZoAudioBehaviour>;

public sealed class ZoOneShotZoAudioBehaviour : ZoOneShotBehaviour<Voice>
{
    [FromTemplate] public ZoAudioClip? ZoAudioClip;

    protected override void Play(Voice bound) => ZoAudioClip.Play();
}
