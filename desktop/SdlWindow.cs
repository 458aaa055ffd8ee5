using System.Numerics;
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

    /// <summary>The position reported when the pointer isn't over the window.</summary>
    private static readonly Vector2 Away = new(-1);

    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;
    private readonly GCHandle _self;
    private readonly WaylandFrames? _wayland;
    private ExceptionDispatchInfo? _failure;
    private bool _isPlaying, _isMinimised, _isHidden;
    private int _held;

    /// <summary>The last event of the pointer.</summary>
    private WindowEvent _pointer = new(WindowEventKind.PointerMoved, Away);

    /// <summary>The difference between the pointer's position and the one that SDL believes.</summary>
    private Vector2 _shift;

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
        bool maximisesLater = place.IsMaximised && SDL_GetCurrentVideoDriver() == "wayland";
        _window = SDL_CreateWindow(title, width, height, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
            | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | (place.IsMaximised && !maximisesLater ? SDL_WindowFlags.SDL_WINDOW_MAXIMIZED : 0));
        Check(_window != null);
        SDL_SetWindowMinimumSize(_window, LeastWidth, LeastHeight);
        if (maximisesLater)
            SDL_MaximizeWindow(_window);
        if (!place.IsMaximised)
            KeepTitleBarOn(screen);
        _context = SDL_GL_CreateContext(_window);
        if (_context == null)
            SDL_HideWindow(_window); // an empty window would stay behind the message
        Check(_context != null);
        Gl = GL.GetApi(name => SDL_GL_GetProcAddress(name));
        SDL_StartTextInput(_window);
        _wayland = WaylandFrames.Find(_window);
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
        _wayland?.Listen(seconds);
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
            if (_isMinimised && _wayland is null)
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
            Translate(e, events);
        if (_wayland is not null)
            FollowWayland(_wayland, events);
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

    /// <summary>
    /// On return, the player first sees the last frame that was drawn. So the game believes that they are back as soon as they have
    /// left, and draws its greeting before it stops.
    /// </summary>
    private void FollowWayland(WaylandFrames frames, List<WindowEvent> events)
    {
        if (frames.IsHidden && !_isHidden)
            events.AddRange([new(WindowEventKind.Minimised), new(WindowEventKind.Restored)]);
        _isHidden = frames.IsHidden;
        if (frames.IsPrepared == _isMinimised)
            return;
        _isMinimised = frames.IsPrepared;
        events.Add(new(_isMinimised ? WindowEventKind.Minimised : WindowEventKind.Restored));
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
                _held = 0; // another program may receive the release
                events.Add(new(WindowEventKind.FocusLost));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                _isMinimised = true;
                events.Add(new(WindowEventKind.Minimised));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                _isMinimised = false;
                events.Add(new(WindowEventKind.Restored));
                break;
            // Wayland doesn't say where a window lies, so nobody knows what the pointer is over until it moves.
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED when _wayland is not null && _pointer.Pixels != Away:
                events.Add(_pointer = new(_held > 0 ? WindowEventKind.PointerUp : WindowEventKind.PointerMoved, Away, Device: _pointer.Device));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOVED or SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED when _pointer.Pixels != Away:
                events.Add(_pointer = new(WindowEventKind.PointerMoved, FindResting(), Device: _pointer.Device));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE when _held == 0:
                events.Add(_pointer = new(WindowEventKind.PointerMoved, Away));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                _shift = Vector2.Zero;
                events.Add(_pointer = new(WindowEventKind.PointerMoved, ToPixels(e.motion.x, e.motion.y), Device: GetDevice(e.motion.which)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                TranslateClick(e.button, events);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL when e.wheel.integer_y != 0:
                events.Add(new(WindowEventKind.Scrolled, ToPixels(e.wheel.mouse_x, e.wheel.mouse_y), e.wheel.integer_y));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP when KeyTable.Find(e.key.key) is { } key:
                events.Add(new(e.key.down ? WindowEventKind.KeyDown : WindowEventKind.KeyUp, Code: (int)key));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                events.Add(new(WindowEventKind.Typed, Text: e.text.GetText()));
                break;
        }
    }

    private void TranslateClick(in SDL_MouseButtonEvent e, List<WindowEvent> events)
    {
        bool isDown = e.down;
        int button = e.Button switch
        {
            SDLButton.SDL_BUTTON_LEFT => 0,
            SDLButton.SDL_BUTTON_RIGHT => 1,
            SDLButton.SDL_BUTTON_MIDDLE => 2,
            _ => (int)e.Button - 1,
        };
        _held = Math.Max(0, _held + (isDown ? 1 : -1));
        events.Add(_pointer = new(isDown ? WindowEventKind.PointerDown : WindowEventKind.PointerUp, ToPixels(e.x, e.y), button, Device: GetDevice(e.which)));

        // After a finger was lifted there is no pointer.
        if (!isDown && e.which == SDL_TOUCH_MOUSEID)
            events.Add(_pointer = new(WindowEventKind.PointerMoved, Away, Device: GetDevice(e.which)));
    }

    /// <summary>Several mice move the same pointer, so they count as one device.</summary>
    private static int GetDevice(SDL_MouseID id) => id is SDL_TOUCH_MOUSEID or SDL_PEN_MOUSEID ? (int)id : 0;

    /// <summary>
    /// Returns the place of a pointer that rests while the window moves or changes its size. SDL notices that only when the pointer
    /// moves.
    /// </summary>
    private Vector2 FindResting()
    {
        float x, y, screenX, screenY;
        int left, top;
        SDL_GetMouseState(&x, &y);
        SDL_GetGlobalMouseState(&screenX, &screenY);
        SDL_GetWindowPosition(_window, &left, &top);
        _shift = _pointer.Device == 0 ? new Vector2(screenX - left - x, screenY - top - y) : Vector2.Zero;
        return ToPixels(x, y);
    }

    /// <summary>Converts a position to the middle of its pixel, counted from the lower left corner.</summary>
    private Vector2 ToPixels(float x, float y)
    {
        float density = SDL_GetWindowPixelDensity(_window);
        return new Vector2((x + _shift.X + 0.5f) * density, Height - (y + _shift.Y + 0.5f) * density);
    }

    private void Measure()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        (Width, Height, Dpi) = (width, height, SDL_GetWindowDisplayScale(_window) * PointsPerInch);
    }
}
