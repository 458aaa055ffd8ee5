using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Hands each frame to every clip of its track, in order, also to those whose time hasn't come or is over.</summary>
/// <typeparam name="TBound">What the track has to be bound to; nothing happens without it.</typeparam>
public abstract class ZoTrackMixerBehaviour<TBound> : PlayableBehaviour where TBound : HostObject
{
    protected override void OnProcessFrame(Playable playable, FrameInfo info, HostObject? bound)
    {
        if (bound is not TBound || !bound.IsAlive())
            return;
        for (int i = 0; i < playable.InputCount; i++)
        {
            var input = playable.GetInput(i);
            if (input.Behaviour is not ZoPlayableBehaviour behaviour)
                continue;
            Prepare(behaviour);
            behaviour.Process(input, info, bound, playable.GetWeight(i));
        }
    }

    protected virtual void Prepare(ZoPlayableBehaviour behaviour) { }
}
