using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Animates with the states of an animator component, which are started by triggers of the same name.</summary>
public class ZoStatechartAnimator : ZoAnimator
{
    [FromTemplate] private Animator _animator = null!;

    public Animator Animator
    {
        get
        {
            ZoAssert.IsNotNull(_animator);
            return _animator;
        }
    }

    public override float Speed
    {
        get => Animator.Speed;
        set => Animator.Speed = value;
    }

    public override ZoYieldInstruction StartAnimation(int animHash, float startDelay, bool setFirstFrameImmediately)
    {
        Animator.Trigger(animHash);
        StartUpdateLoop(startDelay);
        return ZoYield.WaitForAnimation(animHash, Animator);
    }

    public override ZoYieldInstruction StartAnimation(string animationName, float startDelay, bool setFirstFrameImmediately)
    {
        ZoAssert.IsNotNullOrEmpty(animationName);
        return StartAnimation(StringToHash(animationName), startDelay, setFirstFrameImmediately: true);
    }

    public void EditorOnly_AssertAnimatorParam(string paramName, Type type) => ZoAssert.IsTrue(
        Animator.States?.Steps.Exists(step => step.When == paramName) ?? false,
        "Animator must contain a parameter named \"{0}\" of type {1}.",
        paramName,
        type);

    public void EditorOnly_AssertAnimationClips(string animClipName)
    {
        ZoAssert.IsTrue(_animator.IsAlive(), "Missing Animator");
        ZoAssert.IsTrue(_animator?.States is not null, "Missing Animation Controller");
        ZoAssert.IsTrue(
            _animator?.States?.Steps.Exists(step => step.Clip?.Name == animClipName) ?? false,
            "Animator must contain an animation clip named \"{0}\".",
            animClipName);
    }

    protected override void DoAwake() => DisableUpdateAnimationCallback();

    protected override bool UpdateAnimation(float deltaTime) => false;
}
