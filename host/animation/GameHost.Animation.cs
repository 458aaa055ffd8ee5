/*
 * Advances the animators through a hook list that is created on first use; neither duration is
 * passed on.
 */
namespace Zorlane.Host;

public sealed partial class GameHost
{
    /// <summary>The animators that move by themselves.</summary>
    internal HookList Animators => field ??= new HookList(this, "its animation", static component => ((Animator)component).Advance());

    partial void MoveAnimators(float seconds, float unscaledSeconds) => Animators.Call();
}
