namespace Zorlane.Host;

internal sealed class SilentAnalytics : IAnalytics
{
    public void Send(string kind, string? name, IReadOnlyList<KeyValuePair<string, object>> values)
    {
    }
}
