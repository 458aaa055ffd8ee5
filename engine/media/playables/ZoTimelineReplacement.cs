/*
 * Drives an array of behaviours from a time of its own. SetPlayState passes a change between
 * playing and paused to the clips, while Evaluate moves the time, compares it with the clips'
 * spans and then runs their frame callbacks. Evaluate doesn't look at the play state or stop at
 * the duration, so the caller decides when to call it. Both methods need a clip array, which
 * IsValid confirms.
 */
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Plays behaviours without a timeline. It keeps the time and notifies them when it enters and leaves their clips.</summary>
public sealed class ZoTimelineReplacement(ZoPlayableBehaviour[]? clips, double duration) : IZoPlayable
{
    private readonly ZoPlayableBehaviour[]? _clips = clips;
    private readonly double _duration = duration;
    private double _speed = 1.0;
    private double _time;
    private PlayState _playState = PlayState.Paused;
    private bool _inside;

    public bool IsValid() => _clips is not null;

    public void SetSpeed(double value) => _speed = value;

    public double GetSpeed() => _speed;

    public double GetDuration() => _duration;

    public void SetTime(double time) => _time = time;

    public double GetTime() => _time;

    public Playable? GetHandle() => throw NotAHostPlayable();

    public bool IsHostPlayable() => false;

    /// <summary>
    /// TryDoPause asks IsHostPlayable first and so doesn't get here; it reports a forward exit
    /// instead.
    /// </summary>
    public Playable? GetPlayable() => throw NotAHostPlayable();

    public PlayState GetPlayState() => _playState;

    public void SetPlayState(PlayState state)
    {
        if (state == _playState)
            return;
        _playState = state;
        var info = new ZoFrameData(isTemporary: true);
        foreach (var clip in _clips!)
        {
            if (state == PlayState.Playing)
                clip.Play(this, info);
            else if (state == PlayState.Paused)
                clip.Pause(this, info);
            else
                throw new ArgumentOutOfRangeException(nameof(state), state, null);
        }
    }

    public void Evaluate(double deltaTime)
    {
        // Avoids NaN from 0 times an infinite speed.
        double step = deltaTime == 0.0 || _speed == 0.0 ? 0.0 : _speed * deltaTime;
        _time += step;
        var info = new ZoFrameData(isTemporary: true);
        foreach (var clip in _clips!)
        {
            var span = clip.StandaloneClipData;
            // Both ends count as inside: with a span from 0 to 2, time 2 is still inside, 2.1 is
            // past the end and -0.1 is before the start.
            bool isInside = span.Start <= _time && _time <= span.End;
            // An empty clip gets no enter or exit here, but its frame callbacks still run.
            if (!span.IsEmptyClip && isInside != _inside)
            {
                _inside = isInside;
                if (isInside)
                    clip.OnEnter(this, info);
                else
                    clip.OnExit(this, info, exitedForward: _time > span.End);
            }
            // The step is passed as an argument because info carries a delta time of 0.
            clip.DoPrepareFrame(this, info, (float)step);
            clip.DoProcessFrame(this, info, clip.GenericBinding, (float)step, 1f);
        }
    }

    public void Destroy() { }

    internal T? GetBehaviour<T>() where T : ZoPlayableBehaviour => Array.Find(_clips ?? [], static clip => clip is T) as T;

    private static InvalidOperationException NotAHostPlayable() => new("Not valid when !IsHostPlayable");
}
