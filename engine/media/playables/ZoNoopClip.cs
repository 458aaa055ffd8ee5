/*
 * Supplies a behaviour without effects, from the template in a timeline's graph or as a new object
 * for standalone play, so that only the inherited duration matters.
 */
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Does nothing for its duration. A duration of 0 means "no animation".</summary>
public sealed class ZoNoopClip : ZoPlayableAsset
{
    [FromTemplate] private ZoNoopBehaviour _template = new();

    public override Type? GenericBindingType => null;

    public override GenericBindingMode BindingMode => GenericBindingMode.BindInCode;

    public override Playable CreatePlayable(PlayableGraph graph, SceneObject owner) => graph.Add(_template);

    protected override ZoPlayableBehaviour CreateStandaloneBehaviourInternal(HostObject? owner) => new ZoNoopBehaviour();
}
