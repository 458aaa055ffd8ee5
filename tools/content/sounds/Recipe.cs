using System.Data;
using System.Globalization;
using System.Linq;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.RegularExpressions;
using Zorlane.Host;

namespace Lumbrel.Content.Sounds;

/// <summary>A sound as text: what happens, to which material, when and how loud.</summary>
internal sealed partial record Recipe
{
    private static readonly JsonSerializerOptions _options = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        AllowOutOfOrderMetadataProperties = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter() },
    };

    /// <summary>An entry of the palette's kinds: sets loudness, room and the longest length.</summary>
    public required string Kind { get; init; }

    /// <summary>Decibels above or below the kind's loudness, for good reasons only.</summary>
    public double Louder { get; init; }

    /// <summary>First and last number of a family. Each member gets a file, and its number is n in formulas.</summary>
    public int[]? Family { get; init; }

    /// <summary>Number of files to make with different random numbers, for sounds that are heard often.</summary>
    public int Takes { get; init; } = 1;

    /// <summary>Changes the random numbers.</summary>
    public int Seed { get; init; }

    /// <summary>For instruments: seconds until a note is silent after its end; 0 lets it ring.</summary>
    public double Release { get; init; }

    public required Layer[] Layers { get; init; }

    public ClipSettings Clip { get; init; } = new();

    /// <exception cref="BrokenSourceException"/>
    public static Recipe Read(string file, string source, int n)
    {
        // Texts such as "= 0.1 + 0.02 * n" are formulas. DataTable can evaluate them, so no parser is needed.
        string text = CommentOrFormula().Replace(source, match =>
        {
            if (match.Value.StartsWith("//", StringComparison.Ordinal))
                return match.Value;
            string formula = MemberNumber().Replace(match.Groups[1].Value, n.ToString(CultureInfo.InvariantCulture));
            try
            {
                using var table = new DataTable { Locale = CultureInfo.InvariantCulture };
                return Convert.ToString(table.Compute(formula, null), CultureInfo.InvariantCulture)!;
            }
            catch (InvalidExpressionException broken)
            {
                throw new BrokenSourceException(file, source.AsSpan(0, match.Index).Count('\n') + 1, match.Value, broken.Message + " Expected a formula of numbers and n.");
            }
        });
        return Parse<Recipe>(text, file);
    }

    /// <exception cref="BrokenSourceException"/>
    public static Palette ReadPalette(string file, string source) => Parse<Palette>(source, file);

    private static T Parse<T>(string text, string file)
    {
        try
        {
            return JsonSerializer.Deserialize<T>(text, _options)!;
        }
        catch (JsonException broken)
        {
            throw new BrokenSourceException(file, (int)(broken.LineNumber ?? 0) + 1, broken.Path ?? "", Explain(broken));
        }
    }

    /// <summary>Lists the fields or layers that a recipe may have, where the serializer only names a class.</summary>
    private static string Explain(JsonException broken)
    {
        if (UnknownMember().Match(broken.Message) is { Success: true } member)
        {
            var type = typeof(Recipe).Assembly.GetType(member.Groups[2].Value)!;
            var known = type.GetProperties(BindingFlags.Public | BindingFlags.Instance).Select(property => JsonNamingPolicy.CamelCase.ConvertName(property.Name));
            return $"no \"{member.Groups[1].Value}\" here, expected one of {string.Join(", ", known.Order(StringComparer.Ordinal))}";
        }
        if (UnknownLayer().Match(broken.Message) is { Success: true } layer)
            return $"no layer does \"{layer.Groups[1].Value}\", expected {string.Join(", ", typeof(Layer).GetCustomAttributes<JsonDerivedTypeAttribute>().Select(kind => kind.TypeDiscriminator))}";
        return broken.GetReason();
    }

    [GeneratedRegex("//.*|\"=([^\"]*)\"")]
    private static partial Regex CommentOrFormula();

    [GeneratedRegex(@"\bn\b")]
    private static partial Regex MemberNumber();

    [GeneratedRegex(@"property '([^']*)' could not be mapped to any \.NET member contained in type '([^']*)'")]
    private static partial Regex UnknownMember();

    [GeneratedRegex("type discriminator id '([^']*)'")]
    private static partial Regex UnknownLayer();
}
