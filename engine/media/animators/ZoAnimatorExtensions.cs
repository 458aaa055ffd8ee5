using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>
/// Reads the current state of an animator with states. A missing animator is in no state and has finished all of them.
/// </summary>
public static class ZoAnimatorExtensions
{
    public static bool IsState(int stateHash, AnimatorState? state) => state?.Name == stateHash;

    public static bool IsStateActive(this Animator? animator, int stateHash, int layerIndex) =>
        animator.IsAlive() && IsState(stateHash, animator.Current);

    public static bool IsTransitioningToState(this Animator? animator, int stateHash, int layerIndex) =>
        animator.IsAlive() && IsState(stateHash, animator.Entering);

    public static bool IsStateFinished(this Animator? animator, int stateHash, int layerIndex) =>
        animator.IsStateActive(stateHash, layerIndex)
            ? animator!.Current is { Loops: false, NormalizedTime: >= 1 }
            : !animator.IsTransitioningToState(stateHash, layerIndex);
}
