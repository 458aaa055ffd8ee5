namespace Zorlane.Host;

public interface IAnalytics
{
    void Send(string kind, string? name, IReadOnlyList<KeyValuePair<string, object>> values);
}
