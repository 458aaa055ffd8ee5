namespace Lumbrel.Backend;

/// <summary>Complete when its result is set from outside.</summary>
public sealed class LuBgTaskGeneric : LuBackgroundTask
{
    public LuBgTaskGeneric(LuBackgroundTaskResult? result = null) : base(result) => SummaryString = "Generic background task";
}
