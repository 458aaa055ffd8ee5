/*
 * Turns clips, timelines, directors and clip assets into entries of _animations, from which
 * animations are started by hash or by content data. Each AddAnimation overload prepares its kind
 * of source, and all of them end in AddZoPlayableAnimation, which pauses the animation and stores
 * it under the hash of its name. Sources that play in the graph need DoAwake to have run, because
 * it creates the graph. The two Conform methods put the host's director and animator under this
 * animator's control.
 */
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Registers and finds animations.</summary>
public partial class ZoPlayableAnimator
{
    public const int DIRECTOR_TYPE_MASTER = 0;
    public const int DIRECTOR_TYPE_ANIMATION_PLAYABLE = 1;
    public const int DIRECTOR_TYPE_ANIMATION_NATIVE = 2;

    public static bool IsValidAnimationType(HostObject? animation) => animation is Director or PlayableAsset or Clip;

    /// <summary>Registers the animation that the data describes.</summary>
    public ZoPlayableAnimation AddAnimation(string clipName, ZoPlayableAnimationData data)
    {
        ZoAssert.IsNotNullOrEmpty(clipName);
        AssertIsAwake();
        ZoAssert.IsTrue(data.HasAnimation(), "No animation set in inspector for {0}.", clipName);
        ZoAssert.IsTrue(IsValidAnimationType(data.Animation), "Invalid type for animation {0}; {1}", clipName, data.Animation?.GetType());
        return data.Animation switch
        {
            Director director => AddAnimation(clipName, director, timeline: null),
            Timeline timeline => AddAnimation(clipName, timeline, data.GenericBindings),
            ZoPlayableAsset asset => AddAnimation(clipName, asset, data.GenericBindings),
            Clip clip => AddAnimation(clipName, clip),
            null => throw new ArgumentNullException(nameof(data), $"There is no animation for \"{clipName}\" on {this.GetDeepName()}."),
            var other => throw new ArgumentException("Animation '{0}' is an invalid type={1}; Context={2}".FormatSafe(clipName, other.GetType(), this.GetDeepName())),
        };
    }

    public ZoPlayableAnimation AddAnimation(string animationName, Clip clip)
    {
        AssertIsAwake();
        // The infinite duration keeps IsAtEnd false, so a looping clip runs until it is paused or
        // stopped, while a clip of 2 seconds that doesn't loop is over at time 2.
        return AddPlayable(animationName, _playableGraph.Add(clip), clip.Loops ? double.PositiveInfinity : clip.Length, null, clip);
    }

    /// <summary>
    /// With a timeline the animation's peer is the timeline, without one it is the director, and a
    /// search by data finds it only through that object.
    /// </summary>
    public ZoPlayableAnimation AddAnimation(string animationName, Director playableDirector, Timeline? timeline)
    {
        AssertIsAwake();
        ConformPlayableDirector(playableDirector, DIRECTOR_TYPE_ANIMATION_PLAYABLE);
        double duration = playableDirector.Wrap == WrapMode.Loop ? double.PositiveInfinity : playableDirector.Duration;
        return AddPlayable(animationName, _playableGraph.Add(playableDirector), duration, timeline, playableDirector);
    }

    /// <summary>Registers a timeline whose tracks keep the targets bound by the object's own director.</summary>
    public ZoPlayableAnimation AddAnimation(string animationName, Timeline timelineAsset, HostObject[] genericBindings)
    {
        var director = PlayableDirector;
        var before = director.Timeline;
        // The director carries the new timeline only while it is registered, then gets the
        // previous one back. Starting the animation assigns the timeline again.
        director.Timeline = timelineAsset;
        var animation = AddAnimation(animationName, director, timelineAsset);
        director.Timeline = before;
        return animation;
    }

    /// <summary>
    /// The behaviour plays without the graph, so nothing here checks for one. Only the first
    /// binding is used, and none if the asset binds in code.
    /// </summary>
    public ZoPlayableAnimation AddAnimation(string animationName, ZoPlayableAsset playableAsset, HostObject[] genericBindings)
    {
        var behaviour = playableAsset.CreateStandaloneBehaviour(Object);
        if (playableAsset.BindingMode != ZoPlayableAsset.GenericBindingMode.BindInCode && HasBindingAtIndex(genericBindings, 0, out var binding))
        {
            // Content can only name an object, even for a clip that needs its transform.
            bool needsTransform = playableAsset.GenericBindingType == typeof(Transform);
            behaviour.GenericBinding = needsTransform && binding is SceneObject target ? target.Transform : binding;
        }
        return AddZoPlayableAnimation(new ZoPlayableAnimation(animationName, behaviour, playableAsset));
    }

    public ZoPlayableAnimation AddPlayable(string clipName, Playable playable, double duration, PlayableAsset? playableAsset, HostObject animationPeer) =>
        AddZoPlayableAnimation(new ZoPlayableAnimation(clipName, playable, duration, playableAsset, animationPeer));

    public ZoPlayableAnimation AddZoPlayableAnimation(ZoPlayableAnimation anim)
    {
        ZoAssert.IsTrue(anim.IsValid());
        ZoAssert.IsFalse(_animations.ContainsKey(anim.Hash), "Clip already exists for hash. Name={0}", anim.Name);

        // Animations don't play until they are started.
        if (anim.IsValid())
            anim.SetPlayState(PlayState.Paused);
        // The hash is the only key, so Add throws if the name was registered before, whatever its
        // source.
        _animations.Add(anim.Hash, anim);
        return anim;
    }

    public ZoPlayableAnimation GetAnimation(int hash) =>
        _animations.TryGetValue(hash, out var animation) ? animation : throw new KeyNotFoundException("No animation exists for hash=" + hash);

    public ZoPlayableAnimation GetAnimation(ZoPlayableAnimationData data) =>
        Find(data) ?? throw new KeyNotFoundException("No animation exists for data=" + data);

    public bool HasAnimation(int hash) => _animations.ContainsKey(hash);

    public bool HasAnimation(ZoPlayableAnimation anim) => _animations.ContainsKey(anim.Hash);

    public bool HasAnimation(ZoPlayableAnimationData data) => Find(data) is not null;

    /// <summary>
    /// A null array or an index past the end gives null and false. An object that is no longer
    /// alive also gives false but is still handed out, so callers have to go by the result.
    /// </summary>
    public static bool HasBindingAtIndex(HostObject[]? bindings, int index, out HostObject? binding)
    {
        binding = bindings is not null && index < bindings.Length ? bindings[index] : null;
        return binding.IsAlive();
    }

    /// <summary>Switches off everything that a director would do by itself, because the animator controls it.</summary>
    public void ConformPlayableDirector(Director? director, int conformType)
    {
        if (!director.IsAlive())
            return;
        director.PlaysOnWake = false;
        director.Enabled = true;
        director.Mode = UpdateMode;
        // A looping director keeps its wrap mode as an animation, and AddAnimation then gives it
        // an infinite duration. With the other types it is set to Hold.
        if (conformType != DIRECTOR_TYPE_ANIMATION_PLAYABLE)
            director.Wrap = WrapMode.Hold;
        else if (director.Wrap == WrapMode.Hold)
            director.Wrap = WrapMode.None;
    }

    /// <summary>Prepares the animator component, which this animator controls, so it must have no states of its own.</summary>
    protected void ConformAnimator()
    {
        // Each use of Speed gets here through the Animator property. The flag keeps those calls
        // from clearing the states or resetting the component again.
        if (_didConformAnimator)
            return;
        _didConformAnimator = true;
        _animator ??= Object.Get<Animator>() ?? Object.Add<Animator>();
        _animator.Enabled = true;
        _animator.States = null;
        _animator.Unscaled = UpdateMode == TimeMode.Unscaled;
    }

    /// <summary>
    /// Compares only the source object. If one clip is registered under two names, either animation
    /// may be returned, so use the hash to tell them apart.
    /// </summary>
    private ZoPlayableAnimation? Find(ZoPlayableAnimationData data)
    {
        foreach (var animation in _animations.Values)
        {
            if (animation.AnimationPeer == data.Animation)
                return animation;
        }
        return null;
    }

    /// <summary>
    /// The graph is null until DoAwake has run, and the pattern counts null as not awake.
    /// </summary>
    private void AssertIsAwake() => ZoAssert.IsTrue(
        _playableGraph is { IsValid: true },
        "Animator is not initialzied.  Did you override DoAwake() and not call base.DoAwake()?",
        context: this);
}
