using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Switches its object off when the effect on it has finished. This happens only once.</summary>
public sealed class ZoDisableParticleEffectWhenFinished : ZoEngineBehaviour
{
    private ParticleSystem? _particle;

    protected override void DoAwake()
    {
        _particle = Object.GetBelow<ParticleSystem>();
        ZoAssert.IsNotNull(_particle, "No particle system found on gameObject {0}.", Object.Name);
    }

    protected override void DoStart() => StartLoop(CheckFinished, "Check Is Particle Finished", immediateFirstStep: false, ZoLoopPhase.Update);

    private ZoYieldInstruction CheckFinished()
    {
        if (_particle is { IsPlaying: true })
            return ZoYield.Continue;
        Object.Active = false;
        return ZoYield.Stop;
    }
}
