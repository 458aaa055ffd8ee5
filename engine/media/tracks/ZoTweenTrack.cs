using System.Numerics;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Moves, rotates or scales an object from one value to another.</summary>
public sealed class ZoTweenTrack : ZoTrack<ZoTweenMixerBehaviour>
{
    protected override Type? BoundType => typeof(Transform);
}

public enum ZoTweenType { Position, Rotation, Scale }

public sealed class ZoTweenMixerBehaviour : ZoTrackMixerBehaviour<Transform>;

public sealed class ZoTweenClip : ZoPlayableAsset
{
    [FromTemplate] private ZoTweenBehaviour _template = new();
    [FromTemplate] public ZoTweenType Type;
    [FromTemplate] public bool X = true;
    [FromTemplate] public bool Y = true;
    [FromTemplate] public bool Z = true;
    [FromTemplate] public Vector3 Start;
    [FromTemplate] public Vector3 End;

    /// <summary>The progress from 0 to 1 over the clip's length.</summary>
    [FromTemplate] public Curve Curve = new();

    public override Type? GenericBindingType => typeof(SceneObject);

    public override GenericBindingMode BindingMode => GenericBindingMode.OptionalBindInInspector;

    public override Playable CreatePlayable(PlayableGraph graph, SceneObject owner)
    {
        var playable = graph.Add(_template);
        ConfigureBehaviour((ZoTweenBehaviour)playable.Behaviour!, owner);
        return playable;
    }

    public void ConfigureBehaviour(ZoTweenBehaviour behaviour, HostObject? owner)
    {
        behaviour.GenericBinding = owner;
        behaviour.Type = Type;
        (behaviour.X, behaviour.Y, behaviour.Z) = (X, Y, Z);
        (behaviour.Start, behaviour.End, behaviour.Curve) = (Start, End, Curve);
        behaviour.TimelineClip = TimelineClip;
    }

    protected override ZoPlayableBehaviour CreateStandaloneBehaviourInternal(HostObject? owner)
    {
        var behaviour = new ZoTweenBehaviour();
        ConfigureBehaviour(behaviour, owner);
        return behaviour;
    }
}
