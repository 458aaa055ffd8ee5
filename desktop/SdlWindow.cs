using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using System.Runtime.InteropServices;
using SDL;
using Silk.NET.OpenGL;
using Zorlane.Host;
using static SDL.SDL3;

namespace Lumbrel.Desktop;

/// <summary>The window with its OpenGL context, and the player's input in the order it happened.</summary>
internal sealed unsafe class SdlWindow : IWindow, IDisposable
{
    private const int LeastWidth = 270;
    private const int LeastHeight = 480;
    private const int PointsPerInch = 96;
    private const int WaitWhileMinimised = 50;

    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;
    private readonly GCHandle _self;
    private readonly WaylandFrames? _wayland;
    private readonly PointerEvents _pointer;
    private ExceptionDispatchInfo? _failure;
    private bool _isPlaying, _isMinimised;

    /// <summary>Throws an exception with SDL's message if no window can be created.</summary>
    public SdlWindow(string title, WindowPlace place)
    {
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");

        // Without this folder libwayland writes errors to the console before SDL falls back to X11.
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") is null or "")
            SDL_SetHintWithPriority(SDL_HINT_VIDEO_DRIVER, "x11", SDL_HintPriority.SDL_HINT_DEFAULT);
        Check(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO));
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);

        var display = SDL_GetPrimaryDisplay();
        SDL_Rect screen;
        if (!SDL_GetDisplayUsableBounds(display, &screen))
            screen = default;
        var (width, height) = place.FitInto(screen.w, screen.h, SDL_GetDisplayContentScale(display));

        // Under Wayland, setting the least size would undo the flag. Elsewhere the window would first appear small without it.
        bool isWayland = SDL_GetCurrentVideoDriver() == "wayland", maximisesLater = place.IsMaximised && isWayland;
        _window = SDL_CreateWindow(title, width, height, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
            | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | (place.IsMaximised && !maximisesLater ? SDL_WindowFlags.SDL_WINDOW_MAXIMIZED : 0));
        Check(_window != null);
        SDL_SetWindowMinimumSize(_window, LeastWidth, LeastHeight);
        if (maximisesLater)
        {
            SDL_MaximizeWindow(_window);
            SDL_SyncWindow(_window); // else the first picture has the old size
        }
        if (!place.IsMaximised)
            KeepTitleBarOn(screen);
        _context = SDL_GL_CreateContext(_window);
        if (_context == null)
            SDL_HideWindow(_window); // an empty window would stay behind the message
        Check(_context != null);
        Gl = GL.GetApi(name => SDL_GL_GetProcAddress(name));
        SDL_StartTextInput(_window);
        _wayland = WaylandFrames.Find(_window);
        _pointer = new PointerEvents(_window, isWayland);
        Pacer = new Pacer(_window, _wayland);
        Measure();
        _self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&Watch, GCHandle.ToIntPtr(_self));
        X11Clicks.Repair();
        SessionEnd.Watch(_window, CloseAtOnce);
    }

    public int Width { get; private set; }

    public int Height { get; private set; }

    public float Dpi { get; private set; }

    public GL Gl { get; }

    public Pacer Pacer { get; }

    /// <summary>Plays one frame of the given length in seconds. Returns false after the last one.</summary>
    public Func<double, bool>? Frame { get; set; }

    /// <summary>The size to restore at the next start.</summary>
    public WindowPlace Place
    {
        get
        {
            int width, height;
            SDL_GetWindowSize(_window, &width, &height);
            bool isMaximised = (SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) != 0;
            return isMaximised ? new WindowPlace(0, 0, true) : new WindowPlace(width, height, false);
        }
    }

    /// <summary>Sets the icon for the title bar and the task bar. Does nothing if the file is missing.</summary>
    public void ShowIcon(string file)
    {
        var icon = SDL_LoadPNG(file);
        if (icon == null)
            return;
        SDL_SetWindowIcon(_window, icon);
        SDL_DestroySurface(icon);
    }

    /// <summary>Plays the next frame, unless one is being played. Returns false after the last one.</summary>
    public bool Play()
    {
        if (_isPlaying)
            return true;
        double seconds = Pacer.Measure();
        _wayland?.Update(seconds);
        if (_wayland is { IsDelayed: true, IsHidden: false })
            return true;
        _isPlaying = true;
        try
        {
            return Frame!(seconds);
        }
        finally
        {
            _isPlaying = false;
        }
    }

    /// <summary>
    /// Processes the system's events. To be called between frames. Windows and macOS don't return from here while the player
    /// drags or resizes the window; meanwhile <see cref="Watch"/> plays the frames.
    /// </summary>
    public void Pump()
    {
        if (_wayland?.Wait(WaitWhileMinimised) == false)
            CloseAtOnce();
        else
        {
            // A minimised window draws no frames, so nothing else would limit the loop's speed.
            if (_isMinimised)
                SDL_WaitEventTimeout(null, WaitWhileMinimised);
            SDL_PumpEvents();
        }
        _failure?.Throw();
    }

    public void Hide() => SDL_HideWindow(_window);

    public void Take(List<WindowEvent> events)
    {
        Measure();
        SDL_Event e;
        while (SDL_PeepEvents(&e, 1, SDL_EventAction.SDL_GETEVENT, (uint)SDL_EventType.SDL_EVENT_FIRST, (uint)SDL_EventType.SDL_EVENT_LAST) > 0)
        {
            Translate(e, events);
            _pointer.Translate(e, events);
        }
        _wayland?.Report(events);
    }

    public void Dispose()
    {
        SDL_RemoveEventWatch(&Watch, GCHandle.ToIntPtr(_self));
        _self.Free();
        _wayland?.Dispose();
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(_window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    private static void Check(bool worked)
    {
        if (!worked)
            throw new InvalidOperationException(SDL_GetError()?.TrimEnd('.'));
    }

    /// <summary>
    /// Called by SDL for each event, on the main thread. A special kind of "exposed" event requests a frame while the window is
    /// dragged.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Watch(nint self, SDL_Event* e)
    {
        const int whileHeld = 1;
        if (e->Type != SDL_EventType.SDL_EVENT_WINDOW_EXPOSED || e->window.data1 != whileHeld)
            return true;
        var window = (SdlWindow)GCHandle.FromIntPtr(self).Target!;
        window.Guard(() => window.Play());
        return true;
    }

    /// <summary>Asks the game to close, and lets it save before this method returns.</summary>
    private void CloseAtOnce()
    {
        var close = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT };
        SDL_PushEvent(&close);
        Guard(() => Frame!(0));
    }

    /// <summary>Plays a frame while the system's code is running. An exception must not pass through that, so Pump rethrows it.</summary>
    private void Guard(Func<bool> play)
    {
        try
        {
            if (_failure is null && Frame is not null)
                play();
        }
        catch (Exception exception)
        {
            _failure = ExceptionDispatchInfo.Capture(exception);
        }
    }

    /// <summary>SDL centres a window without its borders, so the title bar of a high window may lie above the screen.</summary>
    private void KeepTitleBarOn(SDL_Rect screen)
    {
        int top, x, y;
        if (SDL_GetWindowBordersSize(_window, &top, null, null, null) && SDL_GetWindowPosition(_window, &x, &y) && y < screen.y + top)
            SDL_SetWindowPosition(_window, x, screen.y + top);
    }

    private void Translate(in SDL_Event e, List<WindowEvent> events)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                events.Add(new(WindowEventKind.CloseAsked));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                events.Add(new(WindowEventKind.FocusGained));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                events.Add(new(WindowEventKind.FocusLost));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                _isMinimised = true;
                events.Add(new(WindowEventKind.Minimised));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED when _isMinimised:
                _isMinimised = false;
                events.Add(new(WindowEventKind.Restored));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP when KeyTable.Find(e.key.key) is { } key:
                events.Add(new(e.key.down ? WindowEventKind.KeyDown : WindowEventKind.KeyUp, Code: (int)key));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                events.Add(new(WindowEventKind.Typed, Text: e.text.GetText()));
                break;
        }
    }

    private void Measure()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        (Width, Height, Dpi) = (width, height, SDL_GetWindowDisplayScale(_window) * PointsPerInch);
    }
}
