using System.Globalization;
using System.Text.Json;

namespace Zorlane.Host;

/// <summary>Small values that are kept between runs, in one file, which is written by Save and when the game ends.</summary>
public sealed class Preferences
{
    private readonly Files _files;
    private readonly Log _log;
    private readonly HashSet<string> _choices = [];
    private readonly HashSet<string> _records = [];
    private Dictionary<string, object>? _values;
    private bool _isChanged;

    /// <summary>True until the file has been read, which another program may prevent for a while. Until then it must not be overwritten.</summary>
    private bool _isUnread;

    internal Preferences(Files files, Log log)
    {
        _files = files;
        _log = log;
    }

    /// <summary>Why the values are not saved, or null. A file that can't be read isn't overwritten either.</summary>
    public string? SaveFailure { get; private set; }

    /// <summary>Raised when the file could only be read during the game, for what was set up with default values until then.</summary>
    public event Action? ReadLate;

    private Dictionary<string, object> Values
    {
        get
        {
            if (_values is null)
            {
                _values = [];
                Read();
            }
            return _values;
        }
    }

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

    /// <summary>Sets a value that the player chose. It stays even if the file can only be read later.</summary>
    public void Choose(string key, int value)
    {
        _choices.Add(key);
        Put(key, value);
    }

    /// <summary>Sets a record. If the file can only be read later, the higher one stays.</summary>
    public void SetRecord(string key, int value)
    {
        _records.Add(key);
        Put(key, value);
    }

    public void Save()
    {
        if (_isUnread)
        {
            Read();
            if (!_isUnread)
                ReadLate?.Invoke();
        }
        if (_isUnread || !_isChanged)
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
            SavedFile.Write(Location, stream.ToArray());
            _isChanged = false;
            SaveFailure = null;
        }
        catch (Exception e) when (Files.IsUnavailable(e))
        {
            SaveFailure = e.Message;
            _log.Write(LogKind.Error, $"The preferences couldn't be saved: {e.Message}");
        }
    }

    /// <summary>
    /// A float is written with a decimal point, so that it is read as one again. JSON has no infinity: the largest number is
    /// written instead.
    /// </summary>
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

    /// <summary>
    /// Stored values replace values set since the start, except choices and higher records: until the file could be read, the game
    /// otherwise only set defaults.
    /// </summary>
    private void Read()
    {
        bool isFirstTry = !_isUnread;
        try
        {
            _isUnread = true;
            bool isRead;
            do
                isRead = !SavedFile.Exists(Location) || TryTake(Files.WhenFree(SavedFile.Find(Location), File.ReadAllBytes));
            while (!isRead);
            (_isUnread, SaveFailure) = (false, null);
        }
        catch (Exception e) when (Files.IsUnavailable(e))
        {
            SaveFailure = e.Message;
            if (isFirstTry)
                _log.Write(LogKind.Error, $"The preferences are in use elsewhere and will be read later: {e.Message}");
        }
    }

    /// <summary>Returns false if the text was damaged. Its file is then kept aside, which may uncover the one before it.</summary>
    private bool TryTake(byte[] text)
    {
        var stored = new Dictionary<string, object>();
        try
        {
            using var document = JsonDocument.Parse(text);
            foreach (var member in document.RootElement.EnumerateObject())
            {
                if (member.Value.ValueKind == JsonValueKind.String)
                    stored[member.Name] = member.Value.GetString()!;
                else if (member.Value.ValueKind == JsonValueKind.Number)
                    stored[member.Name] = member.Value.TryGetInt32(out int number) ? (object)number : member.Value.GetSingle();
            }
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException or FormatException)
        {
            // The damaged file is kept for repair; the game goes on with defaults.
            string aside = Location + ".unreadable";
            Files.Move(SavedFile.Find(Location), aside);
            _log.Write(LogKind.Error, $"The preferences can't be read and were kept as {aside}: {e.Message}");
            return false;
        }
        foreach (var (key, value) in stored)
        {
            bool isBeaten = _records.Contains(key) && value is int record && Get(key, record) > record;
            if (!isBeaten && !_choices.Contains(key))
                Values[key] = value;
        }
        return true;
    }
}
