namespace Lumbrel.Backend;

/// <summary>Used in place of a download that isn't needed. It is complete from the start.</summary>
public sealed class LuBgTaskNoDownloadRequired() : LuBackgroundTask(new LuBackgroundTaskResult());
