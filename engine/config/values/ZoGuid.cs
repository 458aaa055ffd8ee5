using System.Text.RegularExpressions;

namespace Zorlane.Engine.Config;

/// <summary>An identifier as text, with the parts needed to create new ones: prefix, tag and a random part.</summary>
public partial class ZoGuid : ZoReadOnlyString
{
    public ZoGuid(ZoValidityChecks checks) : base(checks)
    {
    }

    public ZoGuid()
    {
    }

    public ZoGuid(ZoValidityChecks checks, string prefix, string dialogMessage, string separator, int maxGuidLength, bool requireTag, bool separateTag)
        : base(checks)
    {
        Prefix = prefix;
        DialogMessage = dialogMessage;
        Separator = separator;
        MaxGuidLength = maxGuidLength;
        RequireTag = requireTag;
        SeparateTag = separateTag;
    }

    public string? Prefix { get; }
    public string? DialogMessage { get; }
    public string? Separator { get; }
    public int MaxGuidLength { get; }
    public bool RequireTag { get; }
    public bool SeparateTag { get; }

    public static string GenerateBaseGuid() => Guid.NewGuid().ToString("N");

    public static string CreateGuid(string? tag, bool separateTag, string? prefix, string? separator, int maxGuidLength, string? baseGuid, out string? error)
    {
        baseGuid ??= GenerateBaseGuid();
        string head = separateTag && !string.IsNullOrEmpty(tag) && !string.IsNullOrEmpty(prefix) ? prefix + separator + tag : prefix + tag;
        string guid = head.Length == 0 ? baseGuid : baseGuid.Length == 0 ? head : head + separator + baseGuid;
        if (guid.Length > maxGuidLength)
            guid = guid[..maxGuidLength];

        error = AllowedCharacters().IsMatch(guid) ? null : "Use only numbers, letters, dashes, and underscores.";
        return guid;
    }

    public string GenerateGuid(string? tag)
    {
        if (RequireTag && string.IsNullOrEmpty(tag))
            throw new ArgumentException("Tag is required");
        string guid = CreateGuid(tag, SeparateTag, Prefix, Separator, MaxGuidLength, baseGuid: null, out string? error);
        return error is null ? guid : throw new ArgumentException(error);
    }

    [GeneratedRegex("^[a-zA-Z0-9_-]*$")]
    private static partial Regex AllowedCharacters();
}
