using System.Text.Json;

namespace Zorlane.Host;

/// <summary>Describes invalid JSON for the people who write it.</summary>
public static class JsonFault
{
    /// <summary>The message without the position that .NET appends, in which lines are counted from 0.</summary>
    public static string GetReason(this JsonException fault)
    {
        int position = fault.Message.IndexOf(" Path: ", StringComparison.Ordinal);
        if (position < 0)
            position = fault.Message.IndexOf(" LineNumber: ", StringComparison.Ordinal);
        return position < 0 ? fault.Message : fault.Message[..position];
    }
}
