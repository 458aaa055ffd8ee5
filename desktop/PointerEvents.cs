using System.Numerics;
using SDL;
using Zorlane.Host;
using static SDL.SDL3;

namespace Lumbrel.Desktop;

/// <summary>Translates SDL's events of mouse, touch screen and pen.</summary>
internal sealed unsafe class PointerEvents(SDL_Window* window, bool isWayland)
{
    /// <summary>The position reported when the pointer isn't over the window.</summary>
    private static readonly Vector2 Away = new(-1);

    private WindowEvent _last = new(WindowEventKind.PointerMoved, Away);
    private int _heldButtons;

    /// <summary>Added to SDL's position of the mouse, which is wrong after a change of the window until the mouse moves.</summary>
    private Vector2 _correction;

    /// <summary>Adds the events that follow from one of SDL's. To be called for all of them, also those of the window.</summary>
    public void Translate(in SDL_Event e, List<WindowEvent> events)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                _heldButtons = 0; // another program may receive the release
                break;
            // Wayland doesn't say where a window lies, so nobody knows what the pointer is over until it moves.
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED when isWayland && _last.Pixels != Away:
                events.Add(_last = new(_heldButtons > 0 ? WindowEventKind.PointerUp : WindowEventKind.PointerMoved, Away, Device: _last.Device));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOVED or SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED when _last.Pixels != Away:
                events.Add(_last = new(WindowEventKind.PointerMoved, FindResting(), Device: _last.Device));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE when _heldButtons == 0:
                events.Add(_last = new(WindowEventKind.PointerMoved, Away));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                _correction = Vector2.Zero;
                events.Add(_last = new(WindowEventKind.PointerMoved, ToPixels(e.motion.x, e.motion.y), Device: GetDevice(e.motion.which)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                TranslateClick(e.button, events);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL when e.wheel.integer_y != 0:
                events.Add(new(WindowEventKind.Scrolled, ToPixels(e.wheel.mouse_x, e.wheel.mouse_y), e.wheel.integer_y));
                break;
        }
    }

    /// <summary>Several mice move the same pointer, so they count as one device.</summary>
    private static int GetDevice(SDL_MouseID id) => id is SDL_TOUCH_MOUSEID or SDL_PEN_MOUSEID ? (int)id : 0;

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
        _heldButtons = Math.Max(0, _heldButtons + (isDown ? 1 : -1));
        events.Add(_last = new(isDown ? WindowEventKind.PointerDown : WindowEventKind.PointerUp, ToPixels(e.x, e.y), button, Device: GetDevice(e.which)));

        // After a finger was lifted there is no pointer.
        if (!isDown && e.which == SDL_TOUCH_MOUSEID)
            events.Add(_last = new(WindowEventKind.PointerMoved, Away, Device: GetDevice(e.which)));
    }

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
        SDL_GetWindowPosition(window, &left, &top);
        _correction = _last.Device == 0 ? new Vector2(screenX - left - x, screenY - top - y) : Vector2.Zero;
        return ToPixels(x, y);
    }

    /// <summary>Converts a position to the middle of its pixel, counted from the lower left corner.</summary>
    private Vector2 ToPixels(float x, float y)
    {
        int height;
        SDL_GetWindowSizeInPixels(window, null, &height);
        float density = SDL_GetWindowPixelDensity(window);
        return new Vector2((x + _correction.X + 0.5f) * density, height - (y + _correction.Y + 0.5f) * density);
    }
}
