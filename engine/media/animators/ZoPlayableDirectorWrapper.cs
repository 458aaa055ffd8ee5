/*
 * Plays a host director through the playable interface and works out when it has ended by itself.
 * _playState keeps the state that callers asked for, and a director without wrapping that is
 * paused while _playState is still Playing has reached its end. GetTime and a pause make that
 * check, and _finishedNaturally keeps its result until the next request to play.
 */
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>
/// Wraps a director as a playable. A director that stops and rewinds at its end is held there, so that it counts as finished.
/// </summary>
public sealed class ZoPlayableDirectorWrapper(Director? peer) : IZoPlayable
{
    private readonly Director? _peer = peer;
    private double _speed = 1.0;
    /// <summary>
    /// The state last requested here, which the director's own state can differ from. A missing
    /// director counts as paused.
    /// </summary>
    private PlayState _playState = peer.IsAlive() ? peer.State : PlayState.Paused;
    private bool _finishedNaturally;

    public Director Peer
    {
        get
        {
            ZoAssert.IsTrue(_peer.IsAlive(), "ZoPlayableDirectorWrapper is invalid");
            return _peer!;
        }
    }

    public bool IsValid() => _peer.IsAlive();

    public void SetSpeed(double value) => _speed = value;

    public double GetSpeed() => _speed;

    public double GetDuration() => Peer.Duration;

    public void SetTime(double time) => Peer.Time = time;

    public double GetTime()
    {
        SetFinishedNaturally();
        if (!_finishedNaturally)
            return Peer.Time;
        // An ended director of 5 seconds reports 5 at speed 1 and 0 at speed -1, whatever its own
        // clock says after the rewind.
        return _speed < 0.0 ? 0.0 : Peer.Duration;
    }

    public Playable? GetHandle() => null;

    public bool IsHostPlayable() => false;

    public Playable? GetPlayable() => null;

    public PlayState GetPlayState() => _playState;

    public void SetPlayState(PlayState state)
    {
        switch (state)
        {
            case PlayState.Playing:
                _playState = PlayState.Playing;
                _finishedNaturally = false;
                Peer.Play();
                break;
            case PlayState.Paused:
                if (_playState == PlayState.Paused)
                    return;
                // Has to run before _playState changes, because the check only succeeds while that
                // is still Playing.
                SetFinishedNaturally();
                _playState = PlayState.Paused;
                if (!_finishedNaturally)
                    Peer.Pause();
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(state), state, null);
        }
    }

    public void Evaluate(double deltaTime)
    {
        Peer.Time += deltaTime;
        Peer.Evaluate();
    }

    public void Destroy() => Peer.Destroy();

    public bool CheckFinishedNaturally() =>
        Peer.Wrap == WrapMode.None && Peer.State == PlayState.Paused && _playState == PlayState.Playing;

    public void SetFinishedNaturally()
    {
        if (_finishedNaturally || !CheckFinishedNaturally())
            return;
        _finishedNaturally = true;
        if (_speed <= 0.0)
            return;
        // Brings the rewound director back to its last frame. Evaluate applies the new time
        // although the director no longer plays.
        Peer.Time = Peer.Duration;
        Peer.Evaluate();
    }
}
