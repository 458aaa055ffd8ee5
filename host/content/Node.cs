/*
 * Parses authored JSON into a tree in which each value keeps the line where it starts, so that
 * faults can be reported by line. Read walks the bytes once: ReadValue calls itself for nested
 * values and takes each line from the shared Lines counter, which only moves forward. Numbers stay
 * as text until Number is asked for. Read throws a JsonException for invalid text of either kind,
 * bad syntax or bad characters.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;

namespace Zorlane.Host;

/// <summary>A value in an authored JSON file, with its line number. Comments and trailing commas are allowed.</summary>
internal sealed class Node
{
    private Node(JsonValueKind kind, int line, string text = "")
    {
        Kind = kind;
        Line = line;
        Text = text;
    }

    public JsonValueKind Kind { get; }

    public int Line { get; }

    /// <summary>The content of a string, or a number as it is written.</summary>
    public string Text { get; }

    public double Number => double.Parse(Text, CultureInfo.InvariantCulture);

    public List<Node> Items { get; } = [];

    public List<(string Name, Node Value)> Members { get; } = [];

    /// <summary>
    /// The first of several members with the same name wins: {"a":1,"a":2} gives 1. A missing
    /// member gives null, and so does a node that isn't an object, while a written null gives a
    /// node of kind Null.
    /// </summary>
    public Node? this[string member]
    {
        get
        {
            foreach (var (name, value) in Members)
            {
                if (name == member)
                    return value;
            }
            return null;
        }
    }

    /// <summary>Reads a whole file. Throws a <see cref="JsonException"/> with the line, counted from 0, for invalid JSON.</summary>
    public static Node Read(ReadOnlySpan<byte> file)
    {
        if (file.StartsWith(Encoding.UTF8.Preamble))
            file = file[Encoding.UTF8.Preamble.Length..];
        // Made after the byte order mark is cut off, so that its offsets match those of the
        // reader.
        var lines = new Lines(file);
        var reader = new Utf8JsonReader(file, new JsonReaderOptions { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip });
        try
        {
            reader.Read();
            var node = ReadValue(ref reader, ref lines);
            // Nothing but white space and comments may follow the value; the reader throws here if
            // anything else does.
            reader.Read();
            return node;
        }
        catch (InvalidOperationException e)
        {
            // The other case is an escape with half of a surrogate pair.
            string reason = e.InnerException is DecoderFallbackException ? "It has characters that aren't stored as UTF-8." : e.Message;
            // At counts from 1 and JsonException from 0, hence the 1 subtracted.
            throw new JsonException(reason, null, lines.At(reader.TokenStartIndex) - 1, null, e);
        }
    }

    private static Node ReadValue(ref Utf8JsonReader reader, ref Lines lines)
    {
        // Must come before the children are read, since their positions are higher and Lines can't
        // go back.
        int line = lines.At(reader.TokenStartIndex);
        switch (reader.TokenType)
        {
            case JsonTokenType.StartObject:
                var record = new Node(JsonValueKind.Object, line);
                while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
                {
                    string name = reader.GetString()!;
                    reader.Read();
                    record.Members.Add((name, ReadValue(ref reader, ref lines)));
                }
                return record;
            case JsonTokenType.StartArray:
                var list = new Node(JsonValueKind.Array, line);
                while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
                    list.Items.Add(ReadValue(ref reader, ref lines));
                return list;
            case JsonTokenType.String:
                return new Node(JsonValueKind.String, line, reader.GetString()!);
            case JsonTokenType.Number:
                return new Node(JsonValueKind.Number, line, Encoding.UTF8.GetString(reader.ValueSpan));
            case JsonTokenType.True:
                return new Node(JsonValueKind.True, line, "true");
            case JsonTokenType.False:
                return new Node(JsonValueKind.False, line, "false");
            default:
                return new Node(JsonValueKind.Null, line, "null");
        }
    }

    /// <summary>Finds the line of a position. Positions must be asked for in ascending order.</summary>
    private ref struct Lines(ReadOnlySpan<byte> file)
    {
        private readonly ReadOnlySpan<byte> _file = file;
        private int _at;
        private int _line = 1;

        public int At(long place)
        {
            // Adds the line breaks since the last position. For a break at offset 1, At(0) gives 1
            // and At(7) then gives 2. A lower position than the last makes the slice throw.
            _line += _file[_at..(int)place].Count((byte)'\n');
            _at = (int)place;
            return _line;
        }
    }
}
