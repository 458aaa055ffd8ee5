using System.Text.Json;

namespace Zorlane.Host;

/// <summary>A fault in a content file: where it is, what was found and what would be right.</summary>
public sealed record ContentFault(string File, int Line, string Place, string Message)
{
    /// <summary>The asset that the file refers to and can't use, without "Assets/". Null if the fault isn't about a reference.</summary>
    public string? Reference { get; init; }

    /// <summary>Describes why a file can't be read, with the line if it is invalid JSON.</summary>
    public static ContentFault Unreadable(string file, Exception reason) => reason is JsonException json
        ? new ContentFault(file, (int)(json.LineNumber ?? 0) + 1, "", $"isn't valid JSON: {json.GetReason()}")
        : new ContentFault(file, 1, "", $"can't be read: {reason.GetBaseException().Message}");

    public override string ToString() => Place.Length > 0 ? $"{File}:{Line} {Place}: {Message}" : $"{File}:{Line}: {Message}";
}
