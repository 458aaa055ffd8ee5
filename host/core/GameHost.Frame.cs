namespace Zorlane.Host;

/// <summary>Plays one frame, in its order.</summary>
public sealed partial class GameHost
{
    private readonly List<WindowEvent> _events = [];
    private volatile bool _quits;
    private bool _isOver;
    private bool _hasFocus;

    /// <summary>Whether the window is minimised. No time passes then, and there is no sound.</summary>
    internal bool IsMinimised { get; private set; }

    /// <summary>
    /// Whether steps 10 and 11 are running. Routines that start to wait for the end of the frame then wait for the next one.
    /// </summary>
    internal bool IsAtEndOfFrame { get; private set; }

    /// <summary>Plays exactly one frame. Returns false once the game is over.</summary>
    public bool Step(double seconds)
    {
        if (_isOver)
            return false;

        // 1. The clocks.
        bool wasMinimised = IsMinimised;
        if (!wasMinimised)
        {
            Clock.BeginFrame(Screen.Pacing.CaptureRate > 0 ? 1.0 / Screen.Pacing.CaptureRate : seconds);
            Audio.BeginFrame(Clock.UnscaledDelta);
        }

        // 2. The window. Keys and pointer are queued for step 4.
        TakeWindowEvents();
        if (_quits)
        {
            Life.TellQuit();
            Preferences.Save();
            _isOver = true;
            return false;
        }
        if (wasMinimised || IsMinimised)
            return true;

        // 3. Fixed steps, then springs and bodies.
        while (Clock.BeginFixedStep())
        {
            Life.FixedStep.Call();
            Bodies.Call();
        }

        // 4. Keys, then pointer events to widgets.
        Layout.Arrange();
        Keys.Deliver();
        Pointer.Deliver();

        // 5. Loaded scenes wake.
        Scenes.ActivateLoaded();

        // 6. The components.
        Life.StartNewcomers();
        Life.Update.Call();
        Routines.Continue(atEndOfFrame: false);

        // 7. Animations.
        Animators.Call();
        Directors.Call();
        ParticleSystems.Call();

        // 8. The late update of the components. New components start first.
        Life.StartNewcomers();
        Life.LateUpdate.Call();

        // 9. The picture.
        Layout.Refresh();
        Layout.Arrange();
        Screen.Build();
        Life.CameraDrawn.Call();
        Life.Overlay.Call();
        Screen.Submit();

        // 10. The picture is finished and can be read.
        IsAtEndOfFrame = true;
        Routines.Continue(atEndOfFrame: true);

        // 11. Destroyed objects are notified, and the picture is shown.
        Life.Bury();
        Devices.Renderer.Present(Screen.Pacing);
        IsAtEndOfFrame = false;
        return true;
    }

    private void TakeWindowEvents()
    {
        if (!_hasFocus && Clock.Frame == 1)
        {
            _hasFocus = true;
            Life.TellFocus(true);
        }
        _events.Clear();
        Devices.Window.Take(_events);
        foreach (var e in _events)
        {
            switch (e.Kind)
            {
                case WindowEventKind.FocusGained or WindowEventKind.FocusLost:
                    if (_hasFocus == (e.Kind == WindowEventKind.FocusGained))
                        break;
                    _hasFocus = !_hasFocus;
                    if (!_hasFocus)
                        Keys.ReleaseAll();
                    Life.TellFocus(_hasFocus);
                    break;
                case WindowEventKind.Minimised or WindowEventKind.Restored:
                    if (IsMinimised == (e.Kind == WindowEventKind.Minimised))
                        break;
                    IsMinimised = !IsMinimised;
                    Life.TellPause(IsMinimised);
                    break;
                case WindowEventKind.CloseAsked:
                    Quit();
                    break;
                case WindowEventKind.KeyDown or WindowEventKind.KeyUp or WindowEventKind.Typed:
                    Keys.Hear(e);
                    break;
                default:
                    Pointer.Hear(e);
                    break;
            }
        }
    }
}
