using System.Collections.Concurrent;
using System.Linq;
using System.Text;
using Zorlane.Host;

namespace Lumbrel.Content;

/// <summary>
/// Converts the authored files to the package. The steps of one round run in parallel, and a later round sees the results of the
/// earlier ones. After an error the round continues, so that one run reports all errors, and the package stays unchanged.
/// Authored files are read once, at the start. If one is saved meanwhile, the package stays unchanged, too.
/// </summary>
public sealed class Workshop
{
    private readonly string _assets;
    private readonly string _package;
    private readonly Cache _cache;
    private readonly List<ContentFile> _authored;
    private readonly SortedDictionary<string, (ContentFile File, bool Ships)> _made = new(StringComparer.Ordinal);
    private readonly List<Job> _planned = [];
    private readonly HashSet<string> _usedKeys = [];
    private readonly HashSet<ContentFile> _taken = [];

    public Workshop(string assets, string package, string cache)
    {
        _assets = Directory.CreateDirectory(assets).FullName;
        _package = package;
        _cache = new Cache(cache);
        _authored = ContentFile.AllAuthored(_assets);
    }

    /// <summary>The number of jobs in the last run that weren't in the cache.</summary>
    public int MadeAnew { get; private set; }

    /// <summary>
    /// The path of a file that was saved, added or deleted during the last run. A new workshop then has to make the package, and the
    /// reported faults may only be those of a half-saved file.
    /// </summary>
    public string? Outdated { get; private set; }

    /// <summary>Everything under `Assets/`, by path.</summary>
    public IReadOnlyList<ContentFile> Authored => _authored;

    /// <summary>All files made by earlier rounds, by path.</summary>
    public IEnumerable<ContentFile> Made => _made.Values.Select(made => made.File);

    /// <summary>Whether a made file is part of the package itself.</summary>
    public bool Ships(ContentFile made) => _made[made.Path].Ships;

    public IEnumerable<ContentFile> AuthoredIn(string folder, string extension = "") =>
        _authored.Where(file => IsIn(file, folder, extension));

    public IEnumerable<ContentFile> MadeIn(string folder, string extension = "") => Made.Where(file => IsIn(file, folder, extension));

    public void Add(Job job) => _planned.Add(job);

    /// <summary>Runs all rounds and updates the package. Returns the faults, sorted by file and line.</summary>
    public List<ContentFault> Run(params IReadOnlyList<IReadOnlyList<IStep>> rounds)
    {
        var faults = Make(rounds);

        // Two builds can run at once. The last one to get its turn has the newest files.
        Directory.CreateDirectory(_package);
        using var turn = WaitForTurn(Path.Combine(_package, ".lock"));
        Outdated = FindChange();
        if (Outdated is null && faults.Count == 0)
        {
            UpdatePackage();
            if (MadeAnew > 0)
                _cache.Tidy(_usedKeys, _made.Values.Select(made => made.File.Hash));
        }
        return faults;
    }

    private string? FindChange()
    {
        var changes = _authored.Select(static file => (file.Path, file.Hash)).ToHashSet();
        changes.SymmetricExceptWith(ContentFile.AllAuthored(_assets).Select(static file => (file.Path, file.Hash)));
        return changes.FirstOrDefault().Path;
    }

    private List<ContentFault> Make(IReadOnlyList<IReadOnlyList<IStep>> rounds)
    {
        foreach (var round in rounds)
        {
            var faults = Prepare(round);
            if (faults.Count > 0)
                return faults;
        }
        return [.. _authored.Where(file => !_taken.Contains(file) && !IsNote(file)).Select(file => new ContentFault(file.Path, 0, "", "nothing reads this file; is its folder or its ending mistyped?"))];
    }

    /// <summary>Runs a single round for its results. The package stays unchanged.</summary>
    public List<ContentFault> Prepare(params IReadOnlyList<IStep> round)
    {
        _planned.Clear();
        try
        {
            foreach (var step in round)
                step.Plan(this);
        }
        catch (Exception) when (FindFaults(_authored) is { Count: > 0 } faults)
        {
            return faults;
        }
        return RunPlanned();
    }

    private List<ContentFault> RunPlanned()
    {
        var faults = new ConcurrentBag<ContentFault>();
        var results = new List<(ContentFile File, bool Ships)>?[_planned.Count];
        var missing = new List<(int Index, string Key)>();
        for (int i = 0; i < _planned.Count; i++)
        {
            string key = Cache.KeyOf(_planned[i]);
            _usedKeys.Add(key);
            _taken.UnionWith(_planned[i].Inputs);
            results[i] = _cache.Find(key);
            if (results[i] is null)
                missing.Add((i, key));
        }

        // The jobs start one by one in the planned order. Steps add long jobs first, so that none of them is left for the end.
        Parallel.ForEach(Partitioner.Create(missing, EnumerablePartitionerOptions.NoBuffering), job =>
        {
            var output = Make(_planned[job.Index]);
            if (output.Faults.Count == 0)
                results[job.Index] = _cache.Add(job.Key, output);
            foreach (var fault in output.Faults)
                faults.Add(fault);
        });
        MadeAnew += missing.Count;

        for (int i = 0; i < results.Length; i++)
            foreach (var made in results[i] ?? [])
                if (!_made.TryAdd(made.File.Path, made))
                    faults.Add(new ContentFault(_planned[i].Inputs[0].Path, 0, "", $"makes \"{made.File.Path}\", which something else makes, too; rename one of them"));

        return [.. faults.Distinct().OrderBy(fault => fault.File, StringComparer.Ordinal).ThenBy(fault => fault.Line)
            .ThenBy(fault => fault.Place, StringComparer.Ordinal).ThenBy(fault => fault.Message, StringComparer.Ordinal)];
    }

    /// <summary>Most steps expect valid files. If one fails, this finds the lines to mend.</summary>
    private static List<ContentFault> FindFaults(IEnumerable<ContentFile> files) => [.. files.Select(static file => file.FindFault()).OfType<ContentFault>()];

    private static JobOutput Make(Job job)
    {
        var output = new JobOutput();
        try
        {
            job.Make(output);
        }
        catch (Exception) when (FindFaults(job.Inputs) is { Count: > 0 } faults)
        {
            faults.ForEach(output.Fault);
        }
        catch (Exception thrown)
        {
            string file = job.Inputs.Count > 0 ? job.Inputs[0].Path : job.Step.GetType().Name;
            output.Fault(new ContentFault(file, 0, "", $"{thrown.GetType().Name}: {thrown.Message}"));
        }
        return output;
    }

    /// <summary>Writes changed files and deletes files without a source. A list from the last run avoids reading the package.</summary>
    private void UpdatePackage()
    {
        string listFile = Path.Combine(_package, ".files");
        var before = new Dictionary<string, string>();
        if (File.Exists(listFile))
            foreach (string line in File.ReadLines(listFile))
                before[line[(line.LastIndexOf('\t') + 1)..]] = line;

        var list = new StringBuilder();
        foreach (var (path, (made, ships)) in _made)
        {
            if (!ships)
                continue;
            var target = new FileInfo(Path.Combine(_package, path));
            if (!target.Exists || before.GetValueOrDefault(path) != LineOf(target, made))
            {
                target.Directory!.Create();
                string unfinished = target.FullName + ".new";
                File.Copy(made.FullPath, unfinished, overwrite: true);
                File.SetLastWriteTimeUtc(unfinished, DateTime.UtcNow); // the compiler and publishing only notice newer files, also when a change is undone
                Zorlane.Host.Files.Move(unfinished, target.FullName);
                target.Refresh();
            }
            list.Append(LineOf(target, made)).Append('\n');
        }

        foreach (string file in Directory.GetFiles(_package, "*", SearchOption.AllDirectories))
        {
            string path = Path.GetRelativePath(_package, file).Replace('\\', '/');
            if (!path.StartsWith('.') && !(_made.TryGetValue(path, out var made) && made.Ships))
                File.Delete(file);
        }
        foreach (string folder in Directory.GetDirectories(_package, "*", SearchOption.AllDirectories).OrderByDescending(folder => folder.Length))
            if (!Directory.EnumerateFileSystemEntries(folder).Any())
                Directory.Delete(folder);

        if (list.ToString() != (File.Exists(listFile) ? File.ReadAllText(listFile) : ""))
            File.WriteAllText(listFile, list.ToString());
    }

    private static FileStream WaitForTurn(string file)
    {
        for (int tries = 1; ; tries++)
        {
            try
            {
                return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (tries < 3000)
            {
                Thread.Sleep(20);
            }
        }
    }

    private static string LineOf(FileInfo target, ContentFile made) => $"{target.Length}\t{target.LastWriteTimeUtc.Ticks}\t{made.Hash}\t{made.Path}";

    private static bool IsNote(ContentFile file) => file.Path.EndsWith(".md", StringComparison.Ordinal) || Path.GetFileName(file.Path).StartsWith('.');

    private static bool IsIn(ContentFile file, string folder, string extension) =>
        file.Path.StartsWith(folder, StringComparison.Ordinal) && file.Path.EndsWith(extension, StringComparison.Ordinal);
}
