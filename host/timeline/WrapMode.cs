namespace Zorlane.Host;

public enum WrapMode { Hold, Loop, None }
