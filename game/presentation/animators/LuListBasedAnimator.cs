using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>A numbered list of animations, started by the events of a level.</summary>
public sealed class LuListBasedAnimator : ZoPlayableAnimator
{
    [FromTemplate] public List<ZoPlayableAnimationData> AnimationList = [];

    /// <summary>One sound per animation. Entries may be empty.</summary>
    [FromTemplate] public List<ZoAudioClip?> AudioClipList = [];

    private readonly List<ZoPlayableAnimation> _instantiatedAnimations = [];

    /// <summary>Starts an animation. The returned instruction is done when it ends, or at once for an unknown number.</summary>
    public ZoYieldInstruction StartListItem(int itemNumber, float startDelay)
    {
        if (itemNumber < 0 || itemNumber >= _instantiatedAnimations.Count)
        {
            ZoDebug.LogError(
                "List based animator attempted to start list item {0} which is outside its range of existing animations.", itemNumber, context: this);
            return ZoYield.ContinueImmediately;
        }
        if (itemNumber < AudioClipList.Count)
            AudioClipList[itemNumber].Play(startDelay);
        return StartAnimation(_instantiatedAnimations[itemNumber], startDelay, setFirstFrameImmediately: startDelay <= 0f);
    }

    protected override void DoAwake()
    {
        base.DoAwake();
        ZoAssert.AssertIsTrue(AnimationList.Count == AudioClipList.Count, "Animation and audio clip list must be equal length.", context: this);
        for (int i = 0; i < AnimationList.Count; i++)
            _instantiatedAnimations.Add(this.AddOrNothing("ListedAnimation" + i, AnimationList[i], "AnimationList " + i));
    }
}
