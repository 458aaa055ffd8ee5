namespace Zorlane.Host;

public abstract class Asset : HostObject;
