using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Sends an animator to one of its states and notifies the other components on its object.</summary>
public sealed class ZoOneShotAnimationStateTrack : ZoTrack<ZoOneShotAnimationStateMixerBehaviour>
{
    protected override Type? BoundType => typeof(Animator);
}

public sealed class ZoOneShotAnimationStateMixerBehaviour : ZoTrackMixerBehaviour<Animator>;

public sealed class ZoOneShotAnimationStateClip : ZoOneShotClip<ZoOneShotAnimationStateBehaviour>;

public sealed class ZoOneShotAnimationStateBehaviour : ZoOneShotBehaviour<Animator>
{
    [FromTemplate] public string StateName = "";

    protected override void Play(Animator bound)
    {
        bound.Play(ZoAnimator.StringToHash(StateName));
        bound.Object.Send("HasPlayedOneShotAnimationState", StateName);
    }
}
