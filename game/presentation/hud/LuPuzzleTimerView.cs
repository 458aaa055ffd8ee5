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

    /// <summary>The seconds that were left when the clock last started or stopped.</summary>
    private float _left = InitialSeconds;

    /// <summary>Since the clock last started.</summary>
    private Lap _lap;

    private int _lastDisplayedSeconds;
    private int _lastDisplayedMinutes;
    private ZoLoopHandle? _updateHandle;
    private ZoLoopHandle? _warningHandle;

    public LuInOutAnimator WarningAnimator => _warningAnimator;

    public bool IsPaused { get; private set; }

    /// <summary>True from the first spin until the end of the match, except while the clock is paused.</summary>
    public bool IsCounting => _updateHandle is not null;

    /// <summary>Shows the full time without starting the clock.</summary>
    public void ResetTimer()
    {
        Stop();
        ZoLoopHandle.Release(ref _warningHandle);
        _warningAnimator.Object.Active = false;
        _lastDisplayedSeconds = InitialSeconds;
        _lastDisplayedMinutes = InitialSeconds / SecondsPerMinute;
        IsPaused = false;
        _left = InitialSeconds;
        _text.Text = _textChoices.GetTimeRemainingDisplay(Host.Clock.Now + InitialSeconds);
        _plate?.Play(ZoAnimator.StringToHash("Calm"));
    }

    public void StartTimer()
    {
        ResetTimer();
        Count();
    }

    public void Stop()
    {
        _left = GetRemainingTime();
        ZoLoopHandle.Release(ref _updateHandle);
    }

    public void Pause()
    {
        if (!IsCounting)
            return;
        Stop();
        IsPaused = true;
    }

    public void Resume()
    {
        if (!IsPaused)
            return;
        IsPaused = false;
        Count();
    }

    /// <summary>Returns the remaining seconds, which are negative once the time is up.</summary>
    public float GetRemainingTime() => IsCounting ? _left - _lap.Now : _left;

    public bool IsExpired() => IsCounting && GetRemainingTime() < 0f;

    protected override void DoValidate() => ZoAssert.AssertIsNotNull(_text);

    private void Count()
    {
        _lap = Lap.Start();
        _updateHandle = StartLoop(UpdateGameTimer, "Update Game Timer", immediateFirstStep: false, ZoLoopPhase.Update).CreateHandle();
    }

    private ZoYieldInstruction UpdateGameTimer()
    {
        float remaining = GetRemainingTime();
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
        _warningText.Text = _textChoices.GetMinutesRemainingDisplay(Host.Clock.Now + GetRemainingTime());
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
