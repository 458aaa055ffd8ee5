/*
 * Connects the activation behaviour to tracks and clips. The track gives its end state to its
 * mixer, which hands it to each activation behaviour it prepares, while a clip creates the
 * playable from its template or a standalone behaviour.
 */
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Switches an object on while a clip plays.</summary>
public sealed class ZoActivationTrack : ZoTrack<ZoActivationTrackMixerBehaviour>
{
    [FromTemplate] public string Comment = "";
    [FromTemplate] public PostPlaybackState PostPlaybackState;

    protected override bool RecordsClips => false;

    protected override ZoActivationTrackMixerBehaviour CreateMixerBehaviour() => new() { PostPlaybackState = PostPlaybackState };
}

/// <summary>The state of an object after its clip.</summary>
public enum PostPlaybackState { Active, Inactive, Revert, LeaveAsIs }

public sealed class ZoActivationTrackMixerBehaviour : ZoTrackMixerBehaviour<SceneObject>
{
    public PostPlaybackState PostPlaybackState { get; set; }

    protected override void Prepare(ZoPlayableBehaviour behaviour)
    {
        // Behaviours of other types have no end state and are left alone.
        if (behaviour is ZoActivationTrackBehaviour activation)
            activation.PostPlaybackState = PostPlaybackState;
    }
}

public sealed class ZoActivationTrackClip : ZoPlayableAsset
{
    /// <summary>
    /// Used for standalone playback only; CreatePlayable does not read it.
    /// </summary>
    [FromTemplate] public PostPlaybackState PostPlaybackState;
    [FromTemplate] private ZoActivationTrackBehaviour _template = new();

    public override Type? GenericBindingType => typeof(SceneObject);

    public override GenericBindingMode BindingMode => GenericBindingMode.OptionalBindInInspector;

    public override Playable CreatePlayable(PlayableGraph graph, SceneObject owner)
    {
        // The owner is bound to the behaviour held by the playable, so it has a target even before
        // a frame supplies the track's binding.
        var playable = graph.Add(_template);
        ((ZoPlayableBehaviour)playable.Behaviour!).GenericBinding = owner;
        return playable;
    }

    /// <summary>
    /// No track mixer is involved here, so the end state must come from the clip itself.
    /// </summary>
    protected override ZoPlayableBehaviour CreateStandaloneBehaviourInternal(HostObject? owner) =>
        new ZoActivationTrackBehaviour { PostPlaybackState = PostPlaybackState, GenericBinding = owner };
}
