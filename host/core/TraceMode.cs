namespace Zorlane.Host;

public enum TraceMode { None, ScriptOnly, Full }
