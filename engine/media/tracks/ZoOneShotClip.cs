using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>A clip with an action that runs once on entry. The values of its template apply to every use on a timeline.</summary>
public abstract class ZoOneShotClip<TBehaviour> : ZoPlayableAsset where TBehaviour : ZoOneShotBehaviour, new()
{
    [FromTemplate] private TBehaviour template = new();

    public override Type? GenericBindingType => typeof(SceneObject);

    public override GenericBindingMode BindingMode => GenericBindingMode.OptionalBindInInspector;

    public override Playable CreatePlayable(PlayableGraph graph, SceneObject owner)
    {
        var playable = graph.Add(template);
        ConfigureBehaviour((TBehaviour)playable.Behaviour!, owner);
        return playable;
    }

    public void ConfigureBehaviour(TBehaviour behaviour, HostObject? owner) => behaviour.GenericBinding = owner;

    protected override ZoPlayableBehaviour CreateStandaloneBehaviourInternal(HostObject? owner) => new TBehaviour { GenericBinding = owner };
}
