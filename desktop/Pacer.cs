using SDL;
using Zorlane.Host;
using static SDL.SDL3;

namespace Lumbrel.Desktop;

/// <summary>Shows frames at an even rate, timed by the display if its refresh rate fits and by a timer if not, and measures their length.</summary>
internal sealed unsafe class Pacer(SDL_Window* window, WaylandFrames? wayland)
{
    private const double Second = 1_000_000_000;
    private const double Tolerance = 0.2;
    private const int CheckEvery = 120;

    /// <summary>Remote and virtual displays may report any rate, even 1. Below the least one, the usual rate is assumed.</summary>
    private const double LeastDisplayRate = 20, UsualDisplayRate = 60;

    private Pacing _pacing;
    private double _period = Second / UsualDisplayRate;
    private double _displayPeriod = Second / UsualDisplayRate;
    private ulong _shown;
    private ulong _next = SDL_GetTicksNS();
    private ulong _last = SDL_GetTicksNS();
    private double _owed;
    private int _frames;
    private bool _isSynced;

    /// <summary>False if the game runs faster than the display, which hasn't had the time to show another picture.</summary>
    public bool IsPictureDue => _period > (1 - Tolerance) * _displayPeriod || SDL_GetTicksNS() + _period / 2 > _shown + _displayPeriod;

    /// <summary>Shows the frame, then waits until the next one is due.</summary>
    public void Show(Pacing pacing)
    {
        if (wayland?.Wait(0) == false)
            return; // the game is about to end, and SDL would wait forever for the last frame
        FollowChanges(pacing);
        wayland?.RequestCallback();
        SDL_GL_SwapWindow(window);
        _shown = SDL_GetTicksNS();
        Wait();
    }

    /// <summary>Waits until the next frame is due, without showing this one.</summary>
    public void Skip(Pacing pacing)
    {
        FollowChanges(pacing);
        Wait();
    }

    /// <summary>
    /// Returns the seconds since the last call. A time close to a whole number of frames is rounded to it, and the difference is
    /// carried over: the clock varies more than the display, which would be visible.
    /// </summary>
    public double Measure()
    {
        ulong now = SDL_GetTicksNS();
        double passed = now - _last + _owed;
        _last = now;
        double whole = _period > 0 ? Math.Round(passed / _period) * _period : passed;
        if (whole <= 0 || Math.Abs(passed - whole) > Tolerance * _period)
            whole = passed;
        _owed = passed - whole;
        return whole / Second;
    }

    /// <summary>Without vertical sync, or with a hidden window, swapping returns too early, and the timer waits for the rest.</summary>
    private void Wait()
    {
        ulong now = SDL_GetTicksNS(), early = _next > now ? _next - now : 0;
        if (early > (_isSynced ? _period * Tolerance : 0))
        {
            SDL_DelayPrecise(early);
            _next += (ulong)_period;
        }
        else
            _next = now + (ulong)_period;
    }

    /// <summary>The window may also have been moved to another display.</summary>
    private void FollowChanges(Pacing pacing)
    {
        if (pacing != _pacing || ++_frames % CheckEvery == 0)
            Follow(pacing);
    }

    private void Follow(Pacing pacing)
    {
        _pacing = pacing;
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
        double display = mode != null && mode->refresh_rate >= LeastDisplayRate ? mode->refresh_rate : UsualDisplayRate;
        double rate = pacing.Rate ?? display;
        _displayPeriod = Second / display;
        _period = Second / rate;
        int interval = (int)Math.Round(display / rate);
        bool fits = interval >= 1 && Math.Abs(display / interval / rate - 1) < 0.03;
        if (fits)
            _period = Second * interval / display;
        _isSynced = fits && SDL_GL_SetSwapInterval(interval);
        if (!_isSynced)
            SDL_GL_SetSwapInterval(0);
    }
}
