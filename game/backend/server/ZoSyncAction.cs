namespace Lumbrel.Backend;

/// <summary>What the server wants done with the profile that it sends. Written by name.</summary>
public enum ZoSyncAction { none, merge, replace }
