namespace Zorlane.Host;

/// <summary>The steps of one frame, in their order.</summary>
public sealed partial class GameHost
{
    private readonly List<WindowEvent> _events = [];
    private volatile bool _quits;
    private bool _isOver;

    /// <summary>While the window is minimised, no time passes and no sound plays.</summary>
    public bool IsMinimised { get; private set; }

    internal bool HasFocus { get; private set; }

    /// <summary>True once the game was asked to end.</summary>
    internal bool IsEnding => _quits;

    /// <summary>True in steps 10 and 11. A routine that begins to wait for the end of the frame during them waits for the next frame's end.</summary>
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
            Life.Quit.Call();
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
        PointerRouter.Deliver();

        // 5. Scenes that have been loaded are activated.
        Scenes.ActivateLoaded();

        // 6. The components.
        Life.StartNewcomers();
        Life.Update.Call();
        Routines.Continue(atEndOfFrame: false);

        // 7. Animators, timelines and particles.
        Animators.Call();
        Directors.Call();
        ParticleSystems.Call();

        // 8. Late updates, after OnStart of components that were added in this frame.
        Life.StartNewcomers();
        Life.LateUpdate.Call();

        // 9. Drawing.
        Layout.Refresh();
        Layout.Arrange();
        Screen.Build();
        Life.CameraDrawn.Call();
        Life.Overlay.Call();
        Screen.Submit();

        // 10. The picture is finished and can be captured.
        IsAtEndOfFrame = true;
        Routines.Continue(atEndOfFrame: true);

        // 11. OnDestroyed for all that was destroyed; then the picture is shown.
        Life.CallOnDestroyed();
        Devices.Renderer.Present(Screen.Pacing);
        IsAtEndOfFrame = false;
        return true;
    }

    private void TakeWindowEvents()
    {
        if (!HasFocus && Clock.Frame == 1)
        {
            HasFocus = true;
            Life.Focus.Call();
        }
        _events.Clear();
        Devices.Window.Take(_events);
        foreach (var e in _events)
        {
            switch (e.Kind)
            {
                case WindowEventKind.FocusGained or WindowEventKind.FocusLost:
                    if (HasFocus == (e.Kind == WindowEventKind.FocusGained))
                        break;
                    HasFocus = !HasFocus;
                    if (!HasFocus)
                    {
                        Keys.Queue(e);
                        PointerRouter.Queue(e);
                    }
                    Life.Focus.Call();
                    break;
                case WindowEventKind.Minimised or WindowEventKind.Restored:
                    if (IsMinimised == (e.Kind == WindowEventKind.Minimised))
                        break;
                    IsMinimised = !IsMinimised;
                    Life.Pause.Call();
                    break;
                case WindowEventKind.CloseAsked:
                    Quit();
                    break;
                case WindowEventKind.KeyDown or WindowEventKind.KeyUp or WindowEventKind.Typed:
                    Keys.Queue(e);
                    break;
                default:
                    PointerRouter.Queue(e);
                    break;
            }
        }
    }
}
