using System.Runtime.InteropServices;
using SDL;
using Zorlane.Host;
using static SDL.SDL3;

namespace Lumbrel.Desktop;

/// <summary>
/// Notices that nobody can see the window. Wayland doesn't report that, but on request it calls back when the next frame is worth
/// drawing. For a minimised or covered window, it does so only after the player has come back.
/// </summary>
internal sealed unsafe partial class WaylandFrames : IDisposable
{
    private const string Library = "libwayland-client.so.0";
    private const uint FrameRequest = 3;
    private const short CanRead = 1, HasFailed = 8, HasEnded = 16;

    /// <summary>In seconds. Only on a busy machine, a callback comes after the first and before the second.</summary>
    private const double LongestDelay = 0.25, TimeToHide = 1;

    /// <summary>In seconds, enough for a few frames.</summary>
    private const double TimeToPrepare = 0.5;

    /// <summary>In seconds. While the game itself stood still, it couldn't receive a callback.</summary>
    private const double LongestFrame = 0.1;

    private readonly nint _display, _queue, _surface, _callbackType;
    private nint _callback;
    private double _waiting;
    private bool _wasHidden, _wasPrepared;

    private WaylandFrames(nint display, nint surface, nint callbackType)
    {
        _display = display;
        _callbackType = callbackType;
        _queue = CreateQueue(display);
        _surface = CreateWrapper(surface);
        SetQueue(_surface, _queue);
    }

    /// <summary>True while the last frame isn't shown yet. The player loses no time if the game waits for it.</summary>
    public bool IsDelayed => _waiting > LongestDelay;

    public bool IsHidden => _waiting > TimeToHide;

    /// <summary>True once a hidden window had the time to draw what the player is to see first on return.</summary>
    private bool IsPrepared => _waiting > TimeToHide + TimeToPrepare;

    /// <summary>Returns null if the window isn't one of Wayland's.</summary>
    public static WaylandFrames? Find(SDL_Window* window)
    {
        var properties = SDL_GetWindowProperties(window);
        nint display = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_WAYLAND_DISPLAY_POINTER, 0);
        nint surface = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_WAYLAND_SURFACE_POINTER, 0);
        return surface != 0 && NativeLibrary.TryLoad(Library, out nint library) && NativeLibrary.TryGetExport(library, "wl_callback_interface", out nint callbackType)
            ? new WaylandFrames(display, surface, callbackType)
            : null;
    }

    /// <summary>
    /// While the window isn't shown, waits for the system's next event, at most this long. Returns false if the connection has broken,
    /// as at the end of the player's session. Then no more events may be processed and no frame shown: neither SDL nor the libraries that
    /// draw title bars would ever return.
    /// </summary>
    public bool Wait(int milliseconds)
    {
        var request = new PollRequest { File = GetFile(_display), Events = CanRead };
        return Poll(&request, 1, IsDelayed ? milliseconds : 0) <= 0 || (request.Returned & (HasFailed | HasEnded)) == 0;
    }

    /// <summary>Requests a callback, unless one is still due. To be called before a frame is shown.</summary>
    public void RequestCallback()
    {
        nint newObject = 0;
        if (_callback == 0)
            _callback = Request(_surface, FrameRequest, &newObject, _callbackType);
    }

    /// <summary>To be called after the system's events were processed.</summary>
    /// <param name="seconds">The time since the last call.</param>
    public void Update(double seconds)
    {
        if (_callback != 0 && DispatchPending(_display, _queue) > 0)
            DestroyCallback();
        _waiting = _callback == 0 ? 0 : _waiting + Math.Min(seconds, LongestFrame);
    }

    /// <summary>
    /// Adds the events that other systems send for a minimised window. On return, the player first sees the last frame that was drawn.
    /// So the game is told at once that the player is back, and draws its greeting before it stops.
    /// </summary>
    public void Report(List<WindowEvent> events)
    {
        if (IsHidden && !_wasHidden)
            events.AddRange([new(WindowEventKind.Minimised), new(WindowEventKind.Restored)]);
        if (IsPrepared != _wasPrepared)
            events.Add(new(IsPrepared ? WindowEventKind.Minimised : WindowEventKind.Restored));
        (_wasHidden, _wasPrepared) = (IsHidden, IsPrepared);
    }

    public void Dispose()
    {
        if (_callback != 0)
            DestroyCallback();
        DestroyWrapper(_surface);
        DestroyQueue(_queue);
    }

    private void DestroyCallback()
    {
        Destroy(_callback);
        _callback = 0;
    }

    [LibraryImport("libc", EntryPoint = "poll")]
    private static partial int Poll(PollRequest* requests, nuint count, int milliseconds);

    [LibraryImport(Library, EntryPoint = "wl_display_get_fd")]
    private static partial int GetFile(nint display);

    [LibraryImport(Library, EntryPoint = "wl_display_create_queue")]
    private static partial nint CreateQueue(nint display);

    [LibraryImport(Library, EntryPoint = "wl_event_queue_destroy")]
    private static partial void DestroyQueue(nint queue);

    [LibraryImport(Library, EntryPoint = "wl_display_dispatch_queue_pending")]
    private static partial int DispatchPending(nint display, nint queue);

    [LibraryImport(Library, EntryPoint = "wl_proxy_create_wrapper")]
    private static partial nint CreateWrapper(nint proxy);

    [LibraryImport(Library, EntryPoint = "wl_proxy_wrapper_destroy")]
    private static partial void DestroyWrapper(nint wrapper);

    [LibraryImport(Library, EntryPoint = "wl_proxy_set_queue")]
    private static partial void SetQueue(nint proxy, nint queue);

    [LibraryImport(Library, EntryPoint = "wl_proxy_marshal_array_constructor")]
    private static partial nint Request(nint proxy, uint request, nint* arguments, nint type);

    [LibraryImport(Library, EntryPoint = "wl_proxy_destroy")]
    private static partial void Destroy(nint proxy);

    private struct PollRequest
    {
        public int File;
        public short Events, Returned;
    }
}
