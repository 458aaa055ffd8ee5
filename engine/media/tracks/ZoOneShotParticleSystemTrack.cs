using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Restarts a particle effect.</summary>
public sealed class ZoOneShotParticleSystemTrack : ZoTrack<ZoOneShotParticleSystemMixerBehaviour>
{
    protected override Type? BoundType => typeof(ParticleSystem);
}

public sealed class ZoOneShotParticleSystemMixerBehaviour : ZoTrackMixerBehaviour<ParticleSystem>;

public sealed class ZoOneShotParticleSystemClip : ZoOneShotClip<ZoOneShotParticleSystemBehaviour>;

public sealed class ZoOneShotParticleSystemBehaviour : ZoOneShotBehaviour<ParticleSystem>
{
    protected override void Play(ParticleSystem bound)
    {
        if (bound.IsPlaying)
        {
            bound.Stop();
            bound.Clear();
        }
        bound.Play();
    }
}
