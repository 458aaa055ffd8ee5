using System.Linq;
using System.Text.Json;

namespace Lumbrel.Content.Fonts;

/// <summary>Looks for captions whose key has no English text: a player would see nothing.</summary>
internal sealed class CaptionStep : IStep
{
    private const string Texts = "StreamingAssets/Config/DisplayText_";
    private const string English = Texts + "en-US.zoconfig";

    private static readonly string[] _withCaptions = [".prefab", ".host", ".settings", ".zoconfig"];
    private static readonly JsonReaderOptions _asAuthored = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public void Plan(Workshop workshop)
    {
        ContentFile[] authored = [.. workshop.Authored.Where(file => _withCaptions.Contains(Path.GetExtension(file.Path)))];
        if (authored.FirstOrDefault(file => file.Path == English) is not { } english)
            return;
        foreach (ContentFile file in authored.Where(file => !file.Path.StartsWith(Texts, StringComparison.Ordinal)))
            workshop.Add(new Job(this, [file, english], made => Check(file, english, made)));
    }

    private static void Check(ContentFile file, ContentFile english, JobOutput made)
    {
        byte[] text = file.ReadBytes();
        if (text.AsSpan().IndexOf("\"_textKey\""u8) < 0)
            return;
        HashSet<string> known = ReadKeys(english);
        var records = new Stack<(string? Key, int Line, bool HasText)>();
        var reader = new Utf8JsonReader(text, _asAuthored);
        try
        {
            while (reader.Read())
            {
                if (reader.TokenType == JsonTokenType.StartObject)
                {
                    records.Push(default);
                }
                else if (reader.TokenType == JsonTokenType.EndObject)
                {
                    if (records.Pop() is { Key: { } key, HasText: false, Line: var line } && !known.Contains(key))
                        made.Fault(file, line, "", $"the caption \"{key}\" has no text; write it into {English}");
                }
                else if (reader.TokenType == JsonTokenType.PropertyName)
                {
                    bool isKey = reader.ValueTextEquals("_textKey"u8), isText = reader.ValueTextEquals("_englishText"u8);
                    if ((isKey || isText) && reader.Read() && reader.TokenType == JsonTokenType.String)
                    {
                        var record = records.Pop();
                        records.Push(isText ? record with { HasText = true } : record with { Key = reader.GetString(), Line = text.AsSpan(0, (int)reader.TokenStartIndex).Count((byte)'\n') + 1 });
                    }
                }
            }
        }
        catch (JsonException)
        {
            // Whoever reads the file says what is wrong with it.
        }
    }

    private static HashSet<string> ReadKeys(ContentFile texts)
    {
        using JsonDocument document = JsonDocument.Parse(texts.ReadText(), new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        return [.. document.RootElement.GetProperty("Text").EnumerateObject().Select(static text => text.Name)];
    }
}
