using System.Numerics;

namespace Zorlane.Host;

/// <summary>
/// Sends pointer events, in the order they happened, to the topmost widget under the pointer, or else to the topmost pick area.
/// If a button is pressed and released within one frame, the release and everything after it wait for the next frame, so that
/// code that checks the pointer once per frame sees both.
/// </summary>
internal sealed class PointerRouter(GameHost host, Pointer pointer)
{
    private const int Buttons = 8;
    private const float UnitsPerNotch = 1;

    private readonly List<WindowEvent> _waiting = [];
    private readonly Component?[] _pressed = new Component?[Buttons];
    private readonly bool[] _wentDown = new bool[Buttons];
    private List<Sorted>? _touched;
    private Component? _over;
    private bool _isThere;
    private ScrollView? _scroller;
    private Vector2 _scrolledFrom;
    private bool _isScrolling;

    public void Queue(in WindowEvent e) => _waiting.Add(e);

    public void Deliver()
    {
        pointer.WentUp = false;
        Array.Clear(_wentDown);
        _touched = null;

        // Objects may move or disappear under a pointer that stands still.
        if (_isThere)
            Hover(pointer.Pixels);

        int taken = 0;
        for (; taken < _waiting.Count; taken++)
        {
            var e = _waiting[taken];
            if (e.Kind == WindowEventKind.PointerUp && IsButton(e.Code) && _wentDown[e.Code])
                break;
            Take(e);
        }
        _waiting.RemoveRange(0, taken);
    }

    private static bool IsButton(int code) => code is >= 0 and < Buttons;

    private void Take(in WindowEvent e)
    {
        switch (e.Kind)
        {
            case WindowEventKind.PointerMoved:
                MoveTo(e.Pixels);
                break;
            case WindowEventKind.PointerDown when IsButton(e.Code):
                MoveTo(e.Pixels);
                Press(e.Code);
                break;
            case WindowEventKind.PointerUp when IsButton(e.Code):
                MoveTo(e.Pixels);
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
        _wentDown[button] = true;
        _pressed[button] = _over;
        if (button == 0)
        {
            pointer.IsDown = true;
            (_scroller, _scrolledFrom, _isScrolling) = (FindScroller(_over), pointer.Pixels, false);
            if (host.Keys.Reader != _over)
                host.Keys.Reader = _over as TextInput;
        }
        Send(_over, PointerEventKind.Down, button);
    }

    private void Release(int button)
    {
        var pressed = _pressed[button];
        _pressed[button] = null;
        if (button == 0)
        {
            pointer.IsDown = false;
            pointer.WentUp = true;
            _scroller = null;
        }
        Send(pressed, PointerEventKind.Up, button);
        if (pressed is not null && pressed == _over)
            Send(pressed, PointerEventKind.Click, button);
    }

    /// <summary>Scrolls once a held pointer has moved far enough. From then on its release clicks nothing.</summary>
    private void Scroll(ScrollView scroller, Vector2 pixels)
    {
        if (!_isScrolling)
        {
            if (Vector2.Distance(pixels, _scrolledFrom) < (pointer.Rules?.DragThreshold ?? PointerRules.UsualThreshold))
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

    private Component? FindUnder(Vector2 pixels)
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
                if (widget.IsUnder(pixels, pane.ToPixels))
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
