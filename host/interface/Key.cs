namespace Zorlane.Host;

public enum Key { Escape = 27 }
