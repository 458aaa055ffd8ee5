using System.Globalization;
using Zorlane.Host;

namespace Zorlane.Engine.Config;

/// <summary>One language of the game. Two records are equal if they have the same language id.</summary>
public sealed class ZoLanguageInfo : ZoDictionary, IEquatable<ZoLanguageInfo>
{
    /// <summary>The misspelling is part of the file format.</summary>
    public readonly ZoReadOnlyString LangaugeCode = new("en", ZoValidityChecks.NotEmpty);
    public readonly ZoEnum<SystemLanguage> Language = new(SystemLanguage.Unknown, ZoEnumType.Sequential);
    public readonly ZoReadOnlyString LanguageId = new("en-US", ZoValidityChecks.NotEmpty);

    private CultureInfo? _culture;

    /// <summary>The number format of this language. Throws for an id that .NET doesn't know.</summary>
    public CultureInfo Culture => _culture ??= CultureInfo.GetCultureInfo(LanguageId.ValueNotNull);

    public static bool operator ==(ZoLanguageInfo? a, ZoLanguageInfo? b) => a is null ? b is null : a.Equals(b);
    public static bool operator !=(ZoLanguageInfo? a, ZoLanguageInfo? b) => !(a == b);

    public bool Equals(ZoLanguageInfo? other) => other is not null && LanguageId.Value == other.LanguageId.Value;
    public override bool Equals(object? obj) => Equals(obj as ZoLanguageInfo);
    public override int GetHashCode() => LanguageId.Value?.GetHashCode(StringComparison.Ordinal) ?? 0;

    public override string ToString() => "Language=" + Language + "; LanguageCode=" + LangaugeCode + "; LangaugeId=" + LanguageId;
    public override string GetSummaryString() => Language + " (" + LanguageId + ")";
}
