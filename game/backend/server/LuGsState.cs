namespace Lumbrel.Backend;

/// <summary>The state of the client of the game-state server.</summary>
public enum LuGsState { Disabled, Invalid, Login, LoggedIn, Logout, FetchConflictData, ConflictAutoResolve, ConflictsPending, WaitNext }
