using System.Text;
using System.Text.Json;
using Zorlane.Host;

namespace Zorlane.Engine.Config;

/// <summary>Reads JSON text into nodes. Comments are allowed, because people write these files by hand.</summary>
internal static class ZoJsonReader
{
    /// <summary>
    /// Real files nest about ten levels. The limit prevents a malicious file from overflowing the stack of the code that visits
    /// the nodes.
    /// </summary>
    private const int MaxDepth = 128;

    private static readonly JsonReaderOptions _options = new() { CommentHandling = JsonCommentHandling.Skip, MaxDepth = MaxDepth };

    public static ZoJsonNode? Read(string text)
    {
        if (string.IsNullOrWhiteSpace(text))
            return null;

        byte[] utf8 = Encoding.UTF8.GetBytes(text);
        var reader = new Utf8JsonReader(utf8, _options);
        try
        {
            reader.Read();
            var node = ReadNode(ref reader);
            reader.Read();
            return node;
        }
        catch (JsonException e)
        {
            throw new ZoJsonException(e.GetReason(), (int)(e.LineNumber ?? 0) + 1, (int)(e.BytePositionInLine ?? 0) + 1, e);
        }
        catch (InvalidOperationException e)
        {
            // A lone half of a surrogate pair, written as an escape.
            int line = LineAt(utf8, (int)reader.TokenStartIndex, out int column);
            throw new ZoJsonException(e.Message, line, column, e);
        }
    }

    /// <summary>The line, counted from 1, on which the node with this offset begins.</summary>
    public static int LineAt(string text, int offset) => LineAt(Encoding.UTF8.GetBytes(text), offset, out _);

    private static int LineAt(ReadOnlySpan<byte> utf8, int offset, out int column)
    {
        var before = utf8[..Math.Clamp(offset, 0, utf8.Length)];
        column = before.Length - before.LastIndexOf((byte)'\n');
        return before.Count((byte)'\n') + 1;
    }

    private static ZoJsonNode ReadNode(ref Utf8JsonReader reader)
    {
        int offset = (int)reader.TokenStartIndex;
        switch (reader.TokenType)
        {
            case JsonTokenType.StartObject:
                var members = new ZoJsonObject { Offset = offset };
                while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
                {
                    string name = reader.GetString()!;
                    reader.Read();
                    members.Add(name, ReadNode(ref reader));
                }
                return members;
            case JsonTokenType.StartArray:
                var elements = new ZoJsonArray { Offset = offset };
                while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
                    elements.Add(ReadNode(ref reader));
                return elements;
            case JsonTokenType.String:
                return new ZoJsonString(reader.GetString()!) { Offset = offset };
            case JsonTokenType.Number:
                return new ZoJsonNumber(reader.GetDouble()) { Offset = offset };
            case JsonTokenType.True or JsonTokenType.False:
                return new ZoJsonBool(reader.TokenType == JsonTokenType.True) { Offset = offset };
            default:
                return ZoJsonNull.Instance;
        }
    }
}
