namespace Lumbrel.Desktop;

/// <summary>
/// Removes duplicate clicks. Under X11 with a window manager, a click of a few milliseconds can arrive twice within one poll of
/// the events. Nobody clicks twice that fast, so the second press of a button and its release are dropped.
/// </summary>
internal sealed class ClickFilter
{
    private int _pressed;
    private int _copied;
    private bool _isOn;

    /// <summary>Begins a poll of the events. If the last one was long ago, two presses may be real, so nothing is dropped.</summary>
    public void Begin(bool soonAfterLast)
    {
        _isOn = soonAfterLast;
        _pressed = 0;
    }

    public bool Passes(int button, bool isDown)
    {
        int bit = 1 << button;
        if (isDown)
        {
            if (_isOn && (_pressed & bit) != 0)
            {
                _copied |= bit;
                return false;
            }
            _pressed |= bit;
            return true;
        }
        bool isCopy = (_copied & bit) != 0;
        _copied &= ~bit;
        return !isCopy;
    }
}
