using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Counts a puzzle's five minutes down, warns at each full minute and ticks in the last seconds.</summary>
public sealed class LuPuzzleTimerView : ZoEngineBehaviour
{
    private const int InitialSeconds = 300;
    private const int SecondsPerMinute = 60;

    [FromTemplate] private RichLabel _text = null!;
    [FromTemplate] private RichLabel _warningText = null!;
    [FromTemplate] private LuInOutAnimator _warningAnimator = null!;
    [FromTemplate] private LuLevelTimerTextChoices _textChoices = null!;
    [FromTemplate] private int _secondsToTick = 10;

    /// <summary>Plays "Beats" in each of the last seconds, "Over" when the time is up, and "Calm" before the next match.</summary>
    [FromTemplate] private Animator? _plate;

    [FromTemplate] private ZoAudioClip? _tickSound;
    [FromTemplate] private ZoAudioClip? _doneSound;

    private Lap _lap;
    private float _endTime;
    private float _pausedTime;
    private int _lastDisplayedSeconds;
    private int _lastDisplayedMinutes;
    private bool _hasStarted;
    private ZoLoopHandle? _updateHandle;
    private ZoLoopHandle? _warningHandle;

    public LuInOutAnimator WarningAnimator => _warningAnimator;

    public bool IsPaused { get; private set; }

    /// <summary>True from the first spin until the end of the match, except while the clock is paused.</summary>
    public bool IsCounting => _updateHandle is not null;

    private float Now => _lap.Now;

    /// <summary>Shows the full time without starting the clock.</summary>
    public void ResetTimer()
    {
        StopCounting();
        ZoLoopHandle.Release(ref _warningHandle);
        _warningAnimator.Object.Active = false;
        _lastDisplayedSeconds = InitialSeconds;
        _lastDisplayedMinutes = InitialSeconds / SecondsPerMinute;
        _hasStarted = IsPaused = false;
        ShowFullTime();
    }

    public void StartTimer()
    {
        StopCounting();
        ShowFullTime();
        _hasStarted = true;
        IsPaused = false;
        Count();
    }

    public void Stop() => StopCounting();

    public void Pause()
    {
        // After a second pause, such as the level's end during the pause dialog, the time since the first one must not count.
        if (!_hasStarted || IsPaused)
            return;
        StopCounting();
        IsPaused = true;
    }

    public void Resume()
    {
        if (!IsPaused)
            return;
        IsPaused = false;
        float remaining = _endTime - _pausedTime;
        _lap = Lap.Start();
        _endTime = Now + remaining;
        Count();
    }

    /// <summary>Returns the remaining seconds, which are negative once the time is up.</summary>
    public float GetRemainingTime() => !_hasStarted ? InitialSeconds : _endTime - (_updateHandle is null ? _pausedTime : Now);

    public bool IsExpired() => _updateHandle is not null && Now > _endTime;

    protected override void DoValidate() => ZoAssert.AssertIsNotNull(_text);

    private void ShowFullTime()
    {
        _lap = Lap.Start();
        _endTime = Now + InitialSeconds;
        _text.Text = _textChoices.GetTimeRemainingDisplay(Host.Clock.Now + InitialSeconds);
        _plate?.Play(ZoAnimator.StringToHash("Calm"));
    }

    private void Count() =>
        _updateHandle = StartLoop(UpdateGameTimer, "Update Game Timer", immediateFirstStep: false, ZoLoopPhase.Update).CreateHandle();

    private void StopCounting()
    {
        if (_updateHandle is not null)
            _pausedTime = Now;
        ZoLoopHandle.Release(ref _updateHandle);
    }

    private ZoYieldInstruction UpdateGameTimer()
    {
        float remaining = _endTime - Now;
        int seconds = Math.Max((int)remaining, 0);
        if (seconds == _lastDisplayedSeconds)
            return ZoYield.Continue;

        _lastDisplayedSeconds = seconds;
        if (seconds >= 1 && seconds < _secondsToTick)
            _tickSound.Play();
        if ((int)remaining <= 0)
            _doneSound.Play();
        _text.Text = _textChoices.GetTimeRemainingDisplay(Host.Clock.Now + remaining);
        if (seconds <= _secondsToTick)
            _plate?.Play(ZoAnimator.StringToHash(seconds >= 1 ? "Beats" : "Over"));
        if (seconds >= 1)
            WarnOfMinute((seconds + SecondsPerMinute - 1) / SecondsPerMinute);
        return ZoYield.Continue;
    }

    private void WarnOfMinute(int minutes)
    {
        if (minutes == _lastDisplayedMinutes)
            return;
        _lastDisplayedMinutes = minutes;
        _warningText.Text = _textChoices.GetMinutesRemainingDisplay(Host.Clock.Now + _endTime - Now);
        _warningAnimator.Object.Active = true;
        ZoLoopHandle.Release(ref _warningHandle);
        _warningHandle = StartLoop(ShowAndHideWarning, "Show and hide Warning", immediateFirstStep: true, ZoLoopPhase.Update).CreateHandle();
    }

    private IEnumerator<ZoYieldInstruction> ShowAndHideWarning()
    {
        yield return _warningAnimator.StartTransitionIn();
        yield return _warningAnimator.StartTransitionOut();
        _warningAnimator.Object.Active = false;
    }
}
