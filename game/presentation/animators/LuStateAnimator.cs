using System.Runtime.CompilerServices;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;

namespace Lumbrel.Presentation;

/// <summary>
/// The base of the game's state animators, in which each state has an animation and often a sound. A class lists its states in a
/// nested enumeration and has two fields per state, such as Flying and FlyingAudio, which content fills. <see
/// cref="LuStateAttribute"/> gives different names.
/// </summary>
/// <typeparam name="TState">The nested enumeration, numbered from 0.</typeparam>
public abstract class LuStateAnimator<TState> : ZoPlayableQueueableAnimator where TState : struct, Enum
{
    private static readonly LuAnimatorState[] _states = LuAnimatorState.ReadAll(typeof(TState));

    // The animations by state. An entry is invalid until the animation is first used.
    private readonly ZoPlayableAnimation[] _animations = new ZoPlayableAnimation[_states.Length];
    private readonly ZoAudioClip?[] _audioClips = new ZoAudioClip?[_states.Length];

    /// <summary>The hash of the animation's name in the animator, or 0 for an invalid state.</summary>
    public static int StateToHash(TState state) => IsState(state) ? _states[IndexOf(state)].Hash : 0;

    public bool StateToHash(TState state, out int hash, out ZoAudioClip? audioClip)
    {
        bool isState = StateToAnimation(state, out var animation, out audioClip);
        hash = isState ? animation.Hash : 0;
        return isState;
    }

    /// <summary>
    /// Finds a state's animation, adjusted to the current situation, and its sound. Returns false for an invalid state.
    /// </summary>
    public bool StateToAnimation(TState state, out ZoPlayableAnimation animation, out ZoAudioClip? audioClip)
    {
        if (!IsState(state))
        {
            (animation, audioClip) = (default, null);
            return false;
        }
        animation = GetAnimation(state);
        audioClip = _audioClips[IndexOf(state)];
        OnStateWanted(state, animation);
        return true;
    }

    /// <summary>Plays a state after a delay and clears the queue. The returned instruction is done when its animation ends.</summary>
    public virtual ZoYieldInstruction StartState(TState stateToStart, float startDelay)
    {
        if (!StateToAnimation(stateToStart, out var animation, out var audioClip))
            return ZoYield.ContinueImmediately;
        audioClip.Play(startDelay);
        return StartAnimation(animation, startDelay, SetsFirstFrameAtOnce(startDelay));
    }

    /// <summary>Plays a state after everything that was started and queued before.</summary>
    public virtual void QueueState(TState stateToStart)
    {
        if (StateToAnimation(stateToStart, out var animation, out var audioClip))
            QueueAnimation(animation, audioClip);
    }

    /// <summary>The duration that a state would have now, in seconds.</summary>
    public float GetStateLength(TState state) => StateToAnimation(state, out var animation, out _) ? (float)animation.Duration() : 0f;

    /// <summary>Whether the state was started last or is in the queue.</summary>
    public bool HasState(TState state) =>
        IsState(state) && _states[IndexOf(state)].Name is var name && (GetCurrentAnimationName() == name || HasQueuedAnimation(name));

    protected override void DoAwake()
    {
        base.DoAwake();
        for (int i = 0; i < _states.Length; i++)
        {
            var state = Unsafe.BitCast<int, TState>(i);
            if (RegistersOnWake(state))
                Register(state);
        }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Array.Clear(_animations);
    }

    protected ZoPlayableAnimation GetAnimation(TState state)
    {
        if (!_animations[IndexOf(state)].IsValid())
            Register(state);
        return _animations[IndexOf(state)];
    }

    /// <summary>Whether to register a state's animation on waking. Otherwise it is registered on first use.</summary>
    protected virtual bool RegistersOnWake(TState state) => true;

    /// <summary>Whether a state shows its first frame during its start delay.</summary>
    protected virtual bool SetsFirstFrameAtOnce(float startDelay) => startDelay <= 0f;

    /// <summary>
    /// Called before a state is started, queued or measured. Override this to adjust its animation to the current situation.
    /// </summary>
    protected virtual void OnStateWanted(TState state, ZoPlayableAnimation animation) { }

    /// <summary>Registers a state's animation with the animator.</summary>
    protected virtual ZoPlayableAnimation AddState(string name, ZoPlayableAnimationData data, string caption) => this.AddOrNothing(name, data, caption);

    /// <summary>Converts the state without the allocation that a cast of a generic enumeration needs.</summary>
    private static int IndexOf(TState state) => Unsafe.BitCast<TState, int>(state);

    private static bool IsState(TState state) => (uint)IndexOf(state) < (uint)_states.Length;

    private void Register(TState state)
    {
        int index = IndexOf(state);
        var known = _states[index];
        _audioClips[index] = known.GetAudio(this);
        _animations[index] = AddState(known.Name, known.GetAnimation(this), known.Caption);
    }
}
