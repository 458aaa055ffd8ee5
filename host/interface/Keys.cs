namespace Zorlane.Host;

/// <summary>The state of the keyboard in this frame. If a key was pressed and released within the frame, both WentDown and WentUp are true.</summary>
public sealed class Keys
{
    private readonly HashSet<Key> _down = [];
    private readonly HashSet<Key> _held = [];
    private readonly HashSet<Key> _up = [];
    private readonly List<WindowEvent> _waiting = [];

    /// <summary>The text field that receives typed characters, or null.</summary>
    internal TextInput? Reader { get; set; }

    public bool WentDown(Key key) => _down.Contains(key);

    public bool IsHeld(Key key) => _held.Contains(key);

    public bool WentUp(Key key) => _up.Contains(key);

    internal void Queue(in WindowEvent e) => _waiting.Add(e);

    internal void Deliver()
    {
        _down.Clear();
        _up.Clear();
        foreach (var e in _waiting)
        {
            var key = (Key)e.Code;

            // Ignore the repeated events of a held key.
            if (e.Kind == WindowEventKind.KeyDown && _held.Add(key))
                _down.Add(key);
            else if (e.Kind == WindowEventKind.KeyUp && _held.Remove(key))
                _up.Add(key);
            else if (e.Kind == WindowEventKind.FocusLost)
            {
                // Another program receives the real events.
                _up.UnionWith(_held);
                _held.Clear();
            }
            if (e.Kind is WindowEventKind.KeyDown or WindowEventKind.Typed && Reader is { CanReact: true } reader)
                reader.Take(e);
        }
        _waiting.Clear();
    }
}
