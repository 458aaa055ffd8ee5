using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>A clip for a timeline that can also play alone in a playable animator.</summary>
public abstract class ZoPlayableAsset : PlayableAsset
{
    /// <summary>In seconds. Negative values select the host's default.</summary>
    [FromTemplate] private double _defaultDuration;

    public TimelineClip? TimelineClip { get; set; }

    /// <summary>The class of its clips' targets, or null for clips without a target.</summary>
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

    /// <summary>The source of a clip's binding.</summary>
    public enum GenericBindingMode { BindInInspector, OptionalBindInInspector, BindInCode }
}
