namespace Zorlane.Host;

/// <summary>The state of the keyboard in this frame. A key that was pressed and released within one frame counts as both.</summary>
public sealed class Keys
{
    private readonly HashSet<Key> _down = [];
    private readonly HashSet<Key> _held = [];
    private readonly HashSet<Key> _up = [];
    private readonly List<WindowEvent> _waiting = [];

    /// <summary>The input that receives typed text.</summary>
    internal TextInput? Reader { get; set; }

    public bool WentDown(Key key) => _down.Contains(key);

    public bool IsHeld(Key key) => _held.Contains(key);

    public bool WentUp(Key key) => _up.Contains(key);

    internal void Hear(in WindowEvent e) => _waiting.Add(e);

    /// <summary>Releases all keys, because a window without the focus doesn't receive releases.</summary>
    internal void ReleaseAll()
    {
        foreach (var key in _held)
            Hear(new WindowEvent(WindowEventKind.KeyUp, Code: (int)key));
    }

    internal void Deliver()
    {
        _down.Clear();
        _up.Clear();
        foreach (var e in _waiting)
        {
            var key = (Key)e.Code;

            // Ignores the repeated presses of a held key.
            if (e.Kind == WindowEventKind.KeyDown && _held.Add(key))
                _down.Add(key);
            else if (e.Kind == WindowEventKind.KeyUp && _held.Remove(key))
                _up.Add(key);
            if (e.Kind != WindowEventKind.KeyUp && Reader is { CanReact: true } reader)
                reader.Take(e);
        }
        _waiting.Clear();
    }
}
