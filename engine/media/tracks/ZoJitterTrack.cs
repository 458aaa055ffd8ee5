using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Shakes an object.</summary>
public sealed class ZoJitterTrack : ZoTrack<ZoJitterMixerBehaviour>
{
    protected override Type? BoundType => typeof(Transform);

    protected override bool RecordsClips => false;
}

public sealed class ZoJitterMixerBehaviour : ZoTrackMixerBehaviour<Transform>;

public sealed class ZoJitterClip : ZoPlayableAsset
{
    [FromTemplate] public ZoJitterBehaviour Template = new();

    public override Type? GenericBindingType => typeof(Transform);

    public override GenericBindingMode BindingMode => GenericBindingMode.OptionalBindInInspector;

    public override ClipCapabilities ClipCapabilities => ClipCapabilities.SpeedMultiplier | ClipCapabilities.Blending;

    public override Playable CreatePlayable(PlayableGraph graph, SceneObject owner)
    {
        var playable = graph.Add(Template);
        ((ZoPlayableBehaviour)playable.Behaviour!).GenericBinding = owner.Transform;
        return playable;
    }

    protected override ZoPlayableBehaviour CreateStandaloneBehaviourInternal(HostObject? owner) =>
        new ZoJitterBehaviour { GenericBinding = (owner as SceneObject)?.Transform };
}
