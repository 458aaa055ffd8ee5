namespace Lumbrel.Backend;

/// <summary>Where the client of the game-state server stands.</summary>
public enum LuGsState { Disabled, Invalid, Login, LoggedIn, Logout, FetchConflictData, ConflictAutoResolve, ConflictsPending, WaitNext }
