namespace Zorlane.Host;

/// <summary>The layers that drawables are sorted by first, back to front: the lines of the package's `Layers.txt`.</summary>
internal sealed class Layers
{
    private const string FileName = "Layers.txt";

    private readonly Dictionary<string, byte> _places = new(StringComparer.Ordinal);
    private readonly Action<string>? _report;
    private string? _lastName;
    private byte _lastPlace;

    public Layers(string lines, Action<string>? report = null)
    {
        _report = report;
        foreach (var line in lines.AsSpan().EnumerateLines())
        {
            var name = line.Trim();
            if (name.Length > 0 && name[0] != '#' && _places.Count < byte.MaxValue)
                _places.TryAdd(name.ToString(), (byte)_places.Count);
        }
    }

    /// <summary>Reads the file. A package without it has a single layer for all names.</summary>
    public static Layers Read(GameHost host)
    {
        string file = Path.Combine(host.Devices.PackageFolder, FileName);
        return File.Exists(file) ? new Layers(Files.WhenFree(file, File.ReadAllText), text => host.Assets.Report(new ContentFault(FileName, 1, "", text))) : new Layers("");
    }

    /// <summary>Returns the layer's place. An unknown name is logged once and gets the first layer.</summary>
    public byte PlaceOf(string name)
    {
        if (ReferenceEquals(name, _lastName))
            return _lastPlace;
        if (!_places.TryGetValue(name, out byte place))
        {
            _report?.Invoke($"has no layer \"{name}\", only {string.Join(", ", _places.Keys)}");
            _places.Add(name, 0);
        }
        (_lastName, _lastPlace) = (name, place);
        return place;
    }
}
