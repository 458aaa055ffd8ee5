namespace Zorlane.Host;

/// <summary>The keyboard as of this frame. A key that was pressed and released within one went down and up.</summary>
public sealed class Keys
{
    private readonly HashSet<Key> _down = [];
    private readonly HashSet<Key> _held = [];
    private readonly HashSet<Key> _up = [];
    private readonly List<WindowEvent> _waiting = [];

    /// <summary>The input that gets what is typed.</summary>
    internal TextInput? Reader { get; set; }

    public bool WentDown(Key key) => _down.Contains(key);

    public bool IsHeld(Key key) => _held.Contains(key);

    public bool WentUp(Key key) => _up.Contains(key);

    internal void Hear(in WindowEvent e) => _waiting.Add(e);

    /// <summary>Whoever lost the focus doesn't hear of releases any more.</summary>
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

            // A held key repeats its press.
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
