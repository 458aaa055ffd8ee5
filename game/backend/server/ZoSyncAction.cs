namespace Lumbrel.Backend;

/// <summary>The action that the server requests for the profile it sends. Written by name.</summary>
public enum ZoSyncAction { none, merge, replace }
