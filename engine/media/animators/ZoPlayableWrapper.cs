/*
 * Passes the calls of the playable interface on to a playable of the host and keeps no state of
 * its own. Apart from IsValid and the two getters that return the peer itself, the members that
 * use the peer need it to be non-null.
 */
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Wraps a playable of the host's graph. The graph updates it.</summary>
public sealed class ZoPlayableWrapper(Playable? peer) : IZoPlayable
{
    private readonly Playable? _peer = peer;

    public bool IsValid() => _peer is { IsValid: true };

    public void SetSpeed(double value) => _peer!.Speed = value;

    public double GetSpeed() => _peer!.Speed;

    public double GetDuration() => _peer!.Duration;

    public void SetTime(double time) => _peer!.Time = time;

    public double GetTime() => _peer!.Time;

    public Playable? GetHandle() => _peer;

    public bool IsHostPlayable() => true;

    public Playable? GetPlayable() => _peer;

    public PlayState GetPlayState() => _peer!.State;

    public void SetPlayState(PlayState state)
    {
        // An unchanged state ends here, so the peer is only written, or the argument rejected, on
        // a real change.
        if (state == GetPlayState())
            return;
        _peer!.State = state is PlayState.Paused or PlayState.Playing ? state : throw new ArgumentOutOfRangeException(nameof(state), state, null);
    }

    public void Evaluate(double deltaTime) { }

    public void Destroy() => _peer!.Destroy();
}
