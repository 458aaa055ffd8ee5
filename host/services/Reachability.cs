namespace Zorlane.Host;

public enum Reachability { None, Carrier, Local }
