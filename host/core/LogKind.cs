namespace Zorlane.Host;

public enum LogKind { Error, Assert, Warning, Log, Exception }
