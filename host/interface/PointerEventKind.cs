namespace Zorlane.Host;

public enum PointerEventKind { Enter, Down, Up, Click, Exit }
