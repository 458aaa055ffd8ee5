namespace Zorlane.Host;

/// <summary>Checks content for the build, which also reports empty fields that must be filled.</summary>
public sealed partial class Assets
{
    private readonly List<ContentFault> _empty = [];
    private readonly HashSet<string> _bases = [];

    internal bool FindsEmpty { get; private set; }

    /// <summary>
    /// Reads templates, scenes and other assets without waking anything, and returns all faults in them.
    /// A template that others are based on may leave fields empty for them to fill.
    /// </summary>
    /// <param name="paths">Paths that begin with "Assets/".</param>
    /// <param name="look">Called for every template and every root of a scene, to check rules that the host doesn't know.</param>
    public IReadOnlyList<ContentFault> Check(IEnumerable<string> paths, Action<string, SceneObject>? look = null)
    {
        var faults = new List<ContentFault>();
        FaultFound += faults.Add;
        FindsEmpty = true;
        try
        {
            foreach (string path in paths)
            {
                if (path.EndsWith(Scene.Extension, StringComparison.Ordinal))
                {
                    var roots = ReadScene(path) ?? [];
                    roots.ForEach(root => look?.Invoke(path, root));
                    roots.ForEach(root => root.Destroy());
                }
                else if (Load<HostObject>(path) is SceneObject template)
                {
                    look?.Invoke(path, template);
                }
            }

            foreach (var fault in _empty)
            {
                if (!_bases.Contains(fault.File))
                    Report(fault);
            }
        }
        finally
        {
            FindsEmpty = false;
            _empty.Clear();
            _bases.Clear();
            FaultFound -= faults.Add;
        }
        return faults;
    }

    internal void NoteEmpty(ContentFault fault) => _empty.Add(fault);

    internal void NoteBase(string reference)
    {
        if (FindsEmpty)
            _bases.Add(Folder + reference);
    }
}
