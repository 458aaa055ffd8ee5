namespace Lumbrel.Backend;

/// <summary>Complete when somebody gives it a result.</summary>
public sealed class LuBgTaskGeneric : LuBackgroundTask
{
    public LuBgTaskGeneric(LuBackgroundTaskResult? result = null) : base(result) => SummaryString = "Generic background task";
}
