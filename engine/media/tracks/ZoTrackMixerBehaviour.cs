using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Passes each frame on to all clips of its track in order, even before their start and after their end.</summary>
/// <typeparam name="TBound">The class to which the track has to be bound. Without a binding nothing happens.</typeparam>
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
