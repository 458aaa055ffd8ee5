namespace Zorlane.Host;

/// <summary>The groups that voices belong to, and their volumes by parameter name. Volumes are in decibels; −80 is silence.</summary>
public sealed class Mixer : Asset
{
    private readonly Dictionary<string, MixerGroup> _groups = [];
    private readonly Dictionary<string, MixerGroup> _parameters = [];
    private bool _isBuilt;

    /// <summary>Outer groups must come before the groups within them.</summary>
    [FromTemplate] public List<MixerPath> Groups { get; set; } = [];

    public MixerGroup? FindGroup(string path)
    {
        Build();
        return _groups.GetValueOrDefault(path);
    }

    public bool TryGet(string parameter, out float decibels)
    {
        Build();
        bool isThere = _parameters.TryGetValue(parameter, out var group);
        decibels = group?.Decibels ?? 0f;
        return isThere;
    }

    public bool TrySet(string parameter, float decibels)
    {
        Build();
        if (!_parameters.TryGetValue(parameter, out var group))
            return false;
        group.Decibels = decibels;
        return true;
    }

    internal override HostObject? FindPart(string name) => FindGroup(name);

    private void Build()
    {
        if (_isBuilt)
            return;
        _isBuilt = true;
        foreach (var entry in Groups)
        {
            int slash = entry.Path.LastIndexOf('/');
            var outer = slash > 0 ? _groups.GetValueOrDefault(entry.Path[..slash]) : null;
            var group = _groups[entry.Path] = new MixerGroup(entry.Path, outer);
            if (entry.Parameter is { } parameter)
                _parameters[parameter] = group;
        }
    }
}
