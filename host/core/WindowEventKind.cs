/*
 * Tells receivers of a WindowEvent which input or window change occurred.
 */
namespace Zorlane.Host;

public enum WindowEventKind { PointerMoved, PointerDown, PointerUp, Scrolled, KeyDown, KeyUp, Typed, FocusGained, FocusLost, Minimised, Restored, CloseAsked }
