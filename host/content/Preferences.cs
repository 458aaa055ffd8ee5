using System.Globalization;
using System.Text.Json;

namespace Zorlane.Host;

/// <summary>Small values that are kept from run to run. One file, written by Save and on quitting.</summary>
public sealed class Preferences
{
    private readonly Files _files;
    private readonly Log _log;
    private Dictionary<string, object>? _values;
    private bool _isChanged;

    internal Preferences(Files files, Log log)
    {
        _files = files;
        _log = log;
    }

    private Dictionary<string, object> Values => _values ??= Read();

    private string Location => Path.Combine(_files.Persistent, "preferences.json");

    public bool Has(string key) => Values.ContainsKey(key);

    public int Get(string key, int otherwise) => Values.GetValueOrDefault(key) is int value ? value : otherwise;

    public float Get(string key, float otherwise) => Values.GetValueOrDefault(key) switch
    {
        float value => value,
        int value => value,
        _ => otherwise,
    };

    public string Get(string key, string otherwise) => Values.GetValueOrDefault(key) as string ?? otherwise;

    public void Set(string key, int value) => Put(key, value);

    public void Set(string key, float value) => Put(key, value);

    public void Set(string key, string value) => Put(key, value);

    public void Save()
    {
        if (!_isChanged)
            return;
        using var stream = new MemoryStream();
        using (var writer = new Utf8JsonWriter(stream, new JsonWriterOptions { Indented = true }))
        {
            writer.WriteStartObject();
            foreach (var (key, value) in Values)
            {
                writer.WritePropertyName(key);
                if (value is string text)
                    writer.WriteStringValue(text);
                else
                    writer.WriteRawValue(Format(value));
            }
            writer.WriteEndObject();
        }
        try
        {
            Files.Replace(Location, stream.ToArray());
            _isChanged = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _log.Write(LogKind.Error, $"The preferences couldn't be saved: {e.Message}");
        }
    }

    /// <summary>A float keeps its point, so that it comes back as one. JSON has no word for infinity: that becomes the largest number.</summary>
    private static string Format(object value)
    {
        if (value is int number)
            return number.ToString(CultureInfo.InvariantCulture);
        float fraction = (float)value;
        string text = (float.IsNaN(fraction) ? 0 : Math.Clamp(fraction, float.MinValue, float.MaxValue)).ToString("R", CultureInfo.InvariantCulture);
        return text.AsSpan().ContainsAny('.', 'E') ? text : text + ".0";
    }

    private void Put(string key, object value)
    {
        if (value.Equals(Values.GetValueOrDefault(key)))
            return;
        Values[key] = value;
        _isChanged = true;
    }

    private Dictionary<string, object> Read()
    {
        var values = new Dictionary<string, object>();
        if (!File.Exists(Location))
            return values;
        try
        {
            using var document = JsonDocument.Parse(File.ReadAllBytes(Location));
            foreach (var member in document.RootElement.EnumerateObject())
            {
                if (member.Value.ValueKind == JsonValueKind.String)
                    values[member.Name] = member.Value.GetString()!;
                else if (member.Value.ValueKind == JsonValueKind.Number)
                    values[member.Name] = member.Value.TryGetInt32(out int number) ? (object)number : member.Value.GetSingle();
            }
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or FormatException or UnauthorizedAccessException)
        {
            // Whoever can mend it finds it there; the game goes on with fresh ones.
            string aside = Location + ".unreadable";
            File.Move(Location, aside, overwrite: true);
            _log.Write(LogKind.Error, $"The preferences can't be read and were kept as {aside}: {e.Message}");
            values.Clear();
        }
        return values;
    }
}
