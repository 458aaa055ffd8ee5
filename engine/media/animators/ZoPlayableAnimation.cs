using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>
/// One animation of a playable animator, passed by value. Play state, speed and time are stored in its playable, so all copies
/// share them. Only a newly set time belongs to a single copy until that is evaluated.
/// </summary>
public struct ZoPlayableAnimation : IEquatable<ZoPlayableAnimation>
{
    private readonly IZoPlayable? _peer;
    private readonly Director? _directorPeer;

    /// <summary>The duration at speed 1 in seconds, infinite if the animation repeats for ever.</summary>
    public readonly double BaseDuration;

    /// <summary>The animation's timeline, if it has one.</summary>
    public readonly PlayableAsset? PlayableAsset;

    /// <summary>The hash of the name, which alone identifies the animation.</summary>
    public readonly int Hash;

    private readonly string? _name;
    private bool _hasPlaybackTimeOverride;
    private double _playbackTimeOverride;

    /// <summary>The source of the animation: a clip, a timeline, a director or a clip asset.</summary>
    public readonly HostObject? AnimationPeer;

    public ZoPlayableAnimation(string name, Playable? peer, double baseDuration, PlayableAsset? playableAsset, HostObject? animationPeer)
        : this(name, new ZoPlayableWrapper(peer), baseDuration)
    {
        ZoAssert.IsTrue(peer is { IsValid: true }, "Playable is not valid for animation '{0}'", name);
        PlayableAsset = playableAsset;
        AnimationPeer = playableAsset is Timeline ? playableAsset : animationPeer;
        _directorPeer = animationPeer as Director;
        ZoAssert.IsTrue(AnimationPeer is not null, "No animationPeer for animation '{0}'", name);
    }

    public ZoPlayableAnimation(string name, Director peer)
        : this(name, new ZoPlayableDirectorWrapper(peer), peer.Wrap == WrapMode.Loop ? double.PositiveInfinity : peer.Duration) =>
        AnimationPeer = peer;

    public ZoPlayableAnimation(string name, ZoPlayableBehaviour behaviour, ZoPlayableAsset animationPeer)
        : this(name, new ZoTimelineReplacement([behaviour], behaviour.StandaloneClipData.Duration), behaviour.StandaloneClipData.Duration, animationPeer)
    {
    }

    public ZoPlayableAnimation(string name, IZoPlayable playable, double baseDuration, ZoPlayableAsset animationPeer)
        : this(name, playable, baseDuration)
    {
        ZoAssert.IsTrue(playable is not null, "IZoPlayable is null for animation '{0}'", name);
        AnimationPeer = animationPeer;
    }

    private ZoPlayableAnimation(string name, IZoPlayable? peer, double baseDuration)
    {
        ZoAssert.IsNotNullOrEmpty(name);
        _name = name;
        Hash = ZoAnimator.StringToHash(name);
        _peer = peer;
        BaseDuration = Math.Max(baseDuration, 0.0);
    }

    public readonly IZoPlayable Peer
    {
        get
        {
            ZoAssert.IsTrue(_peer is null || _peer.IsValid(), "Playable peer is not valid on animation '{0}'.  It may have been deleted.", _name);
            return _peer!;
        }
    }

    public readonly string Name => _name ?? "";

    public readonly bool IsHostPlayable => _peer is not null && _peer.IsHostPlayable();

    public static bool operator ==(ZoPlayableAnimation a, ZoPlayableAnimation b) => a.Hash == b.Hash;

    public static bool operator !=(ZoPlayableAnimation a, ZoPlayableAnimation b) => a.Hash != b.Hash;

    public readonly bool IsValid() => _peer is not null && _peer.IsValid();

    public readonly PlayState GetPlayState() => Peer.GetPlayState();

    public readonly void SetPlayState(PlayState state) => Peer.SetPlayState(state);

    public readonly double GetSpeed() => Peer.GetSpeed();

    public readonly void SetSpeed(double value) => Peer.SetSpeed(value);

    public readonly Playable? GetHandle() => Peer.GetHandle();

    public readonly Playable? GetPlayable() => Peer.GetPlayable();

    public readonly void Destroy() => Peer.Destroy();

    public readonly T? GetBehaviour<T>() where T : PlayableBehaviour
    {
        var behaviour = GetPlayable()?.Behaviour as T;
        ZoAssert.IsNotNull(behaviour);
        return behaviour;
    }

    /// <summary>The behaviour of an animation that plays without a graph, otherwise null.</summary>
    internal readonly T? GetStandaloneBehaviour<T>() where T : ZoPlayableBehaviour => (_peer as ZoTimelineReplacement)?.GetBehaviour<T>();

    /// <summary>The duration at the current speed, in seconds.</summary>
    public readonly double Duration() => BaseDuration <= 0.0 ? 0.0 : Math.Abs(BaseDuration / GetSpeed());

    public readonly bool IsInfiniteRepeating() => double.IsPositiveInfinity(BaseDuration);

    public readonly bool IsBackwards() => GetSpeed() < 0.0;

    public readonly bool IsAtEnd()
    {
        if (IsInfiniteRepeating())
            return false;
        if (BaseDuration <= 0.0)
            return true;
        return IsBackwards() ? GetTime() <= 0.0 : GetTime() >= BaseDuration;
    }

    public void SetToBeginning() => SetTime(IsBackwards() ? BaseDuration : 0.0);

    public void SetToEnd() => SetTime(IsBackwards() ? 0.0 : BaseDuration);

    public void SetTime(double time)
    {
        Peer.SetTime(time);
        _playbackTimeOverride = time;
        _hasPlaybackTimeOverride = true;
    }

    public readonly double GetTime() => _hasPlaybackTimeOverride ? _playbackTimeOverride : Peer.GetTime();

    public void Evaluate(double deltaTime)
    {
        bool wasMoved = _hasPlaybackTimeOverride;
        if (wasMoved)
        {
            Peer.SetTime(_playbackTimeOverride);
            _hasPlaybackTimeOverride = false;
        }
        Peer.Evaluate(deltaTime);

        // The graph shows a director at its playable's time, so only a time set after that still has to be evaluated.
        if (!wasMoved || !_directorPeer.IsAlive())
            return;
        _directorPeer.Time = Peer.GetTime();
        _directorPeer.Evaluate();
    }

    public readonly bool Equals(ZoPlayableAnimation other) => Hash == other.Hash;

    public override readonly bool Equals(object? obj) => obj is ZoPlayableAnimation other && Equals(other);

    public override readonly int GetHashCode() => Hash;

    public override readonly string ToString()
    {
        if (!IsValid())
            return nameof(ZoPlayableAnimation) + " (Invalid)";
        return FormattableString.Invariant($"Name: {Name}; BaseDuration: {BaseDuration}; Speed: {GetSpeed()}; Duration: {Duration()}; Time={GetTime()}");
    }
}
