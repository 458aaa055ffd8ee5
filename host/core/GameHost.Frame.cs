namespace Zorlane.Host;

/// <summary>
/// One frame, in its order. Each folder of the host writes its own steps as a chapter of this class, such as
/// drawing/GameHost.Drawing.cs; a step that isn't written yet is left out by the compiler.
/// </summary>
public sealed partial class GameHost
{
    private readonly List<WindowEvent> _events = [];
    private volatile bool _quits;
    private bool _isOver;
    private bool _isMinimised;
    private bool _hasFocus;

    /// <summary>Steps 10 and 11: a routine that waits for the end of the frame now means the next one.</summary>
    internal bool IsAtEndOfFrame { get; private set; }

    /// <summary>Plays exactly one frame. The answer is false once the game is over.</summary>
    public bool Step(double seconds)
    {
        if (_isOver)
            return false;

        // 1. The clocks. While the window is minimised no time passes.
        bool wasMinimised = _isMinimised;
        if (!wasMinimised)
        {
            Clock.BeginFrame(Screen.Pacing.CaptureRate > 0 ? 1.0 / Screen.Pacing.CaptureRate : seconds);
            BeginSoundFrame();
        }

        // 2. The window. Pointer and keys are queued for step 4.
        TakeWindowEvents();
        if (_quits)
        {
            Life.TellQuit();
            Preferences.Save();
            _isOver = true;
            return false;
        }
        if (wasMinimised || _isMinimised)
            return true;

        // 3. Fixed steps.
        while (Clock.BeginFixedStep())
        {
            Life.FixedStep.Call();
            MoveBodies(Clock.FixedDelta);
        }

        // 4. Keys, then pointer events to widgets.
        DeliverInput();

        // 5. Scenes that are ready wake.
        Scenes.ActivateLoaded();

        // 6. The components.
        Life.StartNewcomers();
        Life.Update.Call();
        Routines.Continue(atEndOfFrame: false);

        // 7. What moves by itself.
        MoveAnimators(Clock.Delta, Clock.UnscaledDelta);
        MoveDirectors(Clock.Delta, Clock.UnscaledDelta);
        MoveParticles(Clock.Delta);

        // 8. The last word of the components. What came in this frame starts first.
        Life.StartNewcomers();
        Life.LateUpdate.Call();

        // 9. The picture.
        LayOut();
        BuildDrawList();
        Life.CameraDrawn.Call();
        Life.Overlay.Call();
        SubmitDrawList();

        // 10. The picture is finished and can be read.
        IsAtEndOfFrame = true;
        Routines.Continue(atEndOfFrame: true);

        // 11. What was destroyed hears it; the picture is shown.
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
                    HearFocus(_hasFocus);
                    Life.TellFocus(_hasFocus);
                    break;
                case WindowEventKind.Minimised or WindowEventKind.Restored:
                    if (_isMinimised == (e.Kind == WindowEventKind.Minimised))
                        break;
                    _isMinimised = !_isMinimised;
                    Life.TellPause(_isMinimised);
                    break;
                case WindowEventKind.CloseAsked:
                    Quit();
                    break;
                default:
                    HearInput(e);
                    break;
            }
        }
    }

    // The steps of the other folders.

    /// <summary>sound/: the audio clock of this frame; voices that ended by themselves stop playing.</summary>
    partial void BeginSoundFrame();

    /// <summary>interface/: notes a pointer, key or text event for DeliverInput.</summary>
    partial void HearInput(in WindowEvent e);

    /// <summary>interface/: without the focus no key is held.</summary>
    partial void HearFocus(bool gained);

    /// <summary>motion/: springs and bodies, after every OnFixedStep.</summary>
    partial void MoveBodies(float seconds);

    /// <summary>interface/: keys, then pointer events, in the order they happened.</summary>
    partial void DeliverInput();

    /// <summary>animation/: animators and graphs that run by themselves.</summary>
    partial void MoveAnimators(float seconds, float unscaledSeconds);

    /// <summary>timeline/: directors that run by themselves.</summary>
    partial void MoveDirectors(float seconds, float unscaledSeconds);

    /// <summary>motion/.</summary>
    partial void MoveParticles(float seconds);

    /// <summary>interface/: rectangles, rows and canvases find their places.</summary>
    partial void LayOut();

    /// <summary>drawing/: sorts all that is seen into the screen's draw list.</summary>
    partial void BuildDrawList();

    /// <summary>drawing/: hands the list, with what was drawn over it, to the renderer.</summary>
    partial void SubmitDrawList();

    /// <summary>sound/: nothing asks for samples any more.</summary>
    partial void Close();
}
