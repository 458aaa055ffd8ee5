using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Shakes its object on request and stops at the next request.</summary>
public sealed class ZoRandomJitterAnimator : ZoPlayableAnimator
{
    private ZoJitterBehaviour _behaviour = null!;
    private ZoJitterBehaviour _behaviourClone = null!;

    [FromTemplate, AnimationType(typeof(ZoJitterClip), allowSceneObjects: false)]
    private ZoPlayableAnimationData _jitterMe;

    [FromTemplate] private float _jitterMultiplier = 1f;

    private ZoPlayableAnimation _jitterMeClip;
    private bool _animationIsPlaying;

    public void StartShaking()
    {
        if (_animationIsPlaying)
        {
            StopActiveAnimation(setToEnd: true);
            return;
        }
        _behaviour.JitterScale = _behaviourClone.JitterScale * _jitterMultiplier;
        _behaviour.JitterX = _behaviourClone.JitterX * _jitterMultiplier;
        _behaviour.JitterY = _behaviourClone.JitterY * _jitterMultiplier;
        _animationIsPlaying = true;
        StartAnimation(_jitterMeClip, 0f, setFirstFrameImmediately: true).Forget();
    }

    protected override void DoValidate() => ZoAssert.IsTrue(_jitterMe.HasAnimation());

    protected override void DoAwake()
    {
        base.DoAwake();
        _jitterMeClip = AddAnimation("JitterMe", _jitterMe);
        _behaviour = _jitterMeClip.GetStandaloneBehaviour<ZoJitterBehaviour>() ?? new ZoJitterBehaviour();
        _behaviourClone = new ZoJitterBehaviour { JitterScale = _behaviour.JitterScale, JitterX = _behaviour.JitterX, JitterY = _behaviour.JitterY };
        StartLoop(CheckPlaying, "", immediateFirstStep: false, ZoLoopPhase.Update);
    }

    private ZoYieldInstruction CheckPlaying()
    {
        if (_animationIsPlaying && CurrentAnimation == _jitterMeClip && CurrentAnimation.GetPlayState() != PlayState.Playing)
            _animationIsPlaying = false;
        return ZoYield.Continue;
    }
}
