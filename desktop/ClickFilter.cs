namespace Lumbrel.Desktop;

/// <summary>
/// Removes copies of clicks. Under X11 with a window manager, a click of a few milliseconds arrives twice within the same batch
/// of events. No finger presses again that quickly, so the second press of a button is a copy, and so is its release.
/// </summary>
internal sealed class ClickFilter
{
    private int _pressed;
    private int _copied;
    private bool _isOn;

    /// <summary>Begins a batch of events. After a long pause, two presses may be real.</summary>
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
