namespace Lumbrel.Backend;

/// <summary>Stands where a download would, and is complete from the start.</summary>
public sealed class LuBgTaskNoDownloadRequired() : LuBackgroundTask(new LuBackgroundTaskResult());
