using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>A clip for a timeline that can also play alone, under a playable animator.</summary>
public abstract class ZoPlayableAsset : PlayableAsset
{
    /// <summary>Seconds; negative: the host's own default.</summary>
    [FromTemplate] private double _defaultDuration;

    public TimelineClip? TimelineClip { get; set; }

    /// <summary>The kind of thing that its clips act on; none for clips that act on nothing.</summary>
    public abstract Type? GenericBindingType { get; }

    public abstract GenericBindingMode BindingMode { get; }

    public virtual ClipCapabilities ClipCapabilities => ClipCapabilities.None;

    public override double Duration => _defaultDuration < 0.0 ? base.Duration : _defaultDuration;

    protected abstract ZoPlayableBehaviour CreateStandaloneBehaviourInternal(HostObject? owner);

    public ZoPlayableBehaviour CreateStandaloneBehaviour(HostObject? owner)
    {
        var behaviour = CreateStandaloneBehaviourInternal(owner);
        behaviour.IsStandalone = true;
        behaviour.StandaloneClipData = new ZoTimelineClipData(0.0, Duration);
        return behaviour;
    }

    /// <summary>Where a clip's binding comes from.</summary>
    public enum GenericBindingMode { BindInInspector, OptionalBindInInspector, BindInCode }
}
