namespace Zorlane.Host;

/// <summary>
/// The names of the layers from back to front, which are the lines of the package's `Layers.txt`. They are the first criterion
/// for the drawing order.
/// </summary>
internal sealed class Layers
{
    private const string FileName = "Layers.txt";

    private readonly Dictionary<string, byte> _places = new(StringComparer.Ordinal);
    private readonly Action<string>? _complain;
    private string? _lastName;
    private byte _lastPlace;

    public Layers(string lines, Action<string>? complain = null)
    {
        _complain = complain;
        foreach (var line in lines.AsSpan().EnumerateLines())
        {
            var name = line.Trim();
            if (name.Length > 0 && name[0] != '#' && _places.Count < byte.MaxValue)
                _places.TryAdd(name.ToString(), (byte)_places.Count);
        }
    }

    /// <summary>A package without the file has a single layer for all names.</summary>
    public static Layers Read(GameHost host)
    {
        string file = Path.Combine(host.Devices.PackageFolder, FileName);
        return File.Exists(file) ? new Layers(Files.WhenFree(() => File.ReadAllText(file)), text => host.Log.Write(LogKind.Error, text)) : new Layers("");
    }

    /// <summary>Unknown names get the first layer and are reported once.</summary>
    public byte PlaceOf(string name)
    {
        if (ReferenceEquals(name, _lastName))
            return _lastPlace;
        if (!_places.TryGetValue(name, out byte place))
        {
            _complain?.Invoke($"There is no layer \"{name}\"; Layers.txt has {string.Join(", ", _places.Keys)}.");
            _places.Add(name, 0);
        }
        (_lastName, _lastPlace) = (name, place);
        return place;
    }
}
