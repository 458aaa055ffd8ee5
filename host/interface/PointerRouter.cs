using System.Numerics;

namespace Zorlane.Host;

/// <summary>
/// Sends pointer events, in the order they happened, to the topmost widget under the pointer, or else to the topmost pick area.
/// A press and a release can change who receives the events after them. These wait for the next frame, so that nothing is lost
/// however long a frame takes. While one device holds something, a press of another one first lets go of it.
/// </summary>
internal sealed class PointerRouter(GameHost host, Pointer pointer)
{
    private const int Buttons = 8;
    private const float UnitsPerNotch = 1;

    private readonly List<WindowEvent> _waiting = [];
    private readonly Component?[] _pressed = new Component?[Buttons];
    private List<Sorted>? _touched;
    private bool _wentDown;
    private int _device;
    private Component? _over;
    private bool _isThere;
    private LastPress? _lastPress;

    /// <summary>A press from an earlier frame is still waiting. The player made it before seeing what has happened since.</summary>
    private bool _isPressLate;

    private ScrollView? _scroller;
    private Vector2 _scrolledFrom;
    private bool _isScrolling;

    /// <summary>In pixels. Within this distance a pointer counts as staying at its place.</summary>
    private int PressRadius => pointer.Rules?.DragThreshold ?? PointerRules.UsualThreshold;

    public void Queue(in WindowEvent e) => _waiting.Add(e);

    public void Deliver()
    {
        pointer.WentUp = false;
        _wentDown = false;
        _touched = null;
        _lastPress?.Advance(_isPressLate ? 0 : host.Clock.UnscaledDelta);

        // Objects may move or disappear under a pointer that stands still.
        if (_isThere)
            Hover(pointer.Pixels);

        int taken = 0;
        while (taken < _waiting.Count && !_wentDown && (!pointer.WentUp || IsBehind()))
        {
            // The new press waits for the next frame, because the end of the last one may change who receives it.
            if (_pressed[0] is not null && _waiting[taken] is { Kind: WindowEventKind.PointerDown, Code: 0 })
            {
                LetGo();
                break;
            }
            Take(_waiting[taken++]);
        }
        _waiting.RemoveRange(0, taken);
        _isPressLate = _waiting.Exists(IsPress);
    }

    /// <summary>If several presses are waiting, the player presses faster than the game draws, and waiting would add up.</summary>
    private bool IsBehind() => _waiting.FindLastIndex(IsPress) > _waiting.FindIndex(IsPress);

    private static bool IsPress(WindowEvent e) => e.Kind == WindowEventKind.PointerDown;

    private static bool IsButton(int code) => code is >= 0 and < Buttons;

    private void Take(in WindowEvent e)
    {
        if (e.Kind == WindowEventKind.FocusLost)
        {
            if (pointer.IsDown)
                LetGo(); // another program may receive the release
            return;
        }
        if (pointer.IsDown && e.Device != _device && e is not { Kind: WindowEventKind.PointerDown, Code: 0 })
            return;
        MoveTo(e.Pixels);
        switch (e.Kind)
        {
            case WindowEventKind.PointerDown when IsButton(e.Code):
                _device = e.Device;
                Press(e.Code);
                break;
            case WindowEventKind.PointerUp when IsButton(e.Code):
                Release(e.Code);
                break;
            case WindowEventKind.Scrolled:
                FindScroller(_over)?.Move(-e.Code * UnitsPerNotch);
                break;
        }
    }

    private void MoveTo(Vector2 pixels)
    {
        bool isInside = pixels.X >= 0 && pixels.Y >= 0 && pixels.X < host.Screen.Width && pixels.Y < host.Screen.Height;

        // When the pointer has left the window, keep its last position there.
        if (isInside || pointer.IsDown)
            pointer.Pixels = pixels;
        _isThere = isInside;
        if (isInside)
            Hover(pixels);
        else
            Enter(null);

        if (_scroller.IsAlive() && pointer.IsDown)
            Scroll(_scroller, pixels);
    }

    private void Press(int button)
    {
        _wentDown = true;
        pointer.IsDown |= button == 0;
        if (_lastPress?.Blocks(pointer.Pixels, PressRadius) == true)
            return;
        _lastPress = new LastPress(pointer.Pixels, FindSeen, hasEffect: _over is not (null or Widget { IsNotice: true }));
        _pressed[button] = _over;
        if (button == 0)
        {
            (_scroller, _scrolledFrom, _isScrolling) = (FindScroller(_over), pointer.Pixels, false);
            if (host.Keys.Reader != _over)
                host.Keys.Reader = _over as TextInput;
        }
        Send(_over, PointerEventKind.Down, button);
    }

    /// <summary>Ends the press as if the pointer had left the window before, so that nothing is hit.</summary>
    private void LetGo()
    {
        _isThere = false;
        Enter(null);
        Release(0);
    }

    private void Release(int button)
    {
        var pressed = _pressed[button];
        _pressed[button] = null;
        if (button == 0)
        {
            pointer.WentUp |= pointer.IsDown;
            pointer.IsDown = false;
            _scroller = null;
        }
        Send(pressed, PointerEventKind.Up, button);
        if (pressed is not null && (pressed == _over || (pressed is Widget { IsNotice: true } && _isThere)))
            Send(pressed, PointerEventKind.Click, button);
    }

    /// <summary>Scrolls once a held pointer has moved far enough. From then on its release clicks nothing.</summary>
    private void Scroll(ScrollView scroller, Vector2 pixels)
    {
        if (!_isScrolling)
        {
            if (Vector2.Distance(pixels, _scrolledFrom) < PressRadius)
                return;
            _isScrolling = true;
            var pressed = _pressed[0];
            _pressed[0] = null;
            Send(pressed, PointerEventKind.Up, 0);
        }
        scroller.Move((pixels.Y - _scrolledFrom.Y) / host.Screen.PixelsPerUnit(scroller.Transform));
        _scrolledFrom = pixels;
    }

    private void Hover(Vector2 pixels) => Enter(FindUnder(pixels));

    private void Enter(Component? next)
    {
        if (next == _over)
            return;
        var last = _over;
        _over = next;
        Send(last, PointerEventKind.Exit, 0);
        Send(next, PointerEventKind.Enter, 0);
    }

    /// <summary>
    /// Returns the component that the player sees at this place. A press there may go to another one: to an invisible widget above it,
    /// or to a part of a scroll view, which counts as a whole because the player moves it.
    /// </summary>
    private Component? FindSeen(Vector2 pixels) => FindUnder(pixels, isSeen: true) is var seen && FindScroller(seen) is { } scroller ? scroller : seen;

    private Component? FindUnder(Vector2 pixels, bool isSeen = false)
    {
        _touched ??= host.Screen.SortTouched();
        Component? area = null;
        for (int i = _touched.Count - 1; i >= 0; i--)
        {
            var (source, pane, _) = _touched[i];
            if (!source.EnabledInTree || !pane.Holds(pixels))
                continue;
            if (source is Widget widget)
            {
                if ((widget.IsSeen || !isSeen) && widget.IsUnder(pixels, pane.ToPixels))
                    return widget;
            }
            else if (area is null && IsUnder((PickArea)source, pixels, pane.ToPixels))
                area = source;
        }
        return area;
    }

    private static bool IsUnder(PickArea area, Vector2 pixels, in Matrix3x2 toPixels)
    {
        if (!Matrix3x2.Invert(Pen.Flatten(area.Transform.World) * toPixels, out var back))
            return false;
        var fromMiddle = Vector2.Abs(Vector2.Transform(pixels, back) - area.Offset) * 2;
        return fromMiddle.X < area.Size.X && fromMiddle.Y < area.Size.Y;
    }

    private static ScrollView? FindScroller(Component? from)
    {
        for (var above = from?.Transform; above is not null; above = above.Parent)
        {
            if (above.Object.Get<ScrollView>() is { CanReact: true } found)
                return found;
        }
        return null;
    }

    private void Send(Component? receiver, PointerEventKind kind, int button)
    {
        // Hidden and destroyed components get no events.
        if (!receiver.IsAlive() || !receiver.EnabledInTree)
            return;
        var target = receiver as IPointerTarget ?? receiver.Object.Get<IPointerTarget>();
        try
        {
            target?.OnPointer(new PointerEvent(kind, button));
        }
        catch (Exception e)
        {
            host.Report(e, receiver, "OnPointer");
        }

        // The handler may have changed what lies on top.
        _touched = null;
    }
}
