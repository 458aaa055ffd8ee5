using System.Linq;
using System.Text;

namespace Lumbrel.Content;

/// <summary>
/// The results of earlier jobs, found by a hash of everything that affects them. Two builds can use one folder at the same time,
/// because files appear only when they are complete, and their names identify their content.
/// </summary>
internal sealed class Cache(string folder)
{
    private static readonly TimeSpan _keptUnused = TimeSpan.FromDays(7);
    private readonly string _jobs = Directory.CreateDirectory(Path.Combine(folder, "jobs")).FullName;
    private readonly string _files = Directory.CreateDirectory(Path.Combine(folder, "files")).FullName;

    public static string KeyOf(Job job)
    {
        var text = new StringBuilder(SourceOf(job.Step.GetType())).Append('\n').Append(job.Settings).Append('\n');
        foreach (var input in job.Inputs)
            text.Append(input.Path).Append('\t').Append(input.Hash).Append('\n');
        return ContentFile.HashOf(Encoding.UTF8.GetBytes(text.ToString()));
    }

    public List<(ContentFile File, bool Ships)>? Find(string key)
    {
        string record = Path.Combine(_jobs, key);
        if (!File.Exists(record))
            return null;

        var found = new List<(ContentFile, bool)>();
        foreach (string line in File.ReadLines(record))
        {
            string[] parts = line.Split('\t');
            string file = Path.Combine(_files, parts[1]);
            if (!File.Exists(file))
                return null;
            found.Add((new ContentFile(parts[2], parts[1], file), parts[0] == "ship"));
        }
        return found;
    }

    public List<(ContentFile File, bool Ships)> Add(string key, JobOutput output)
    {
        var added = new List<(ContentFile, bool)>();
        var record = new StringBuilder();
        foreach (var (path, ships, content) in output.Files)
        {
            string hash = ContentFile.HashOf(content);
            string file = Path.Combine(_files, hash);
            if (!File.Exists(file))
                Write(file, content);
            record.Append(ships ? "ship" : "keep").Append('\t').Append(hash).Append('\t').Append(path).Append('\n');
            added.Add((new ContentFile(path, hash, file), ships));
        }
        Write(Path.Combine(_jobs, key), Encoding.UTF8.GetBytes(record.ToString()));
        return added;
    }

    /// <summary>Deletes results that no build has used for a week.</summary>
    public void Tidy(HashSet<string> usedKeys, IEnumerable<string> usedHashes)
    {
        var used = new HashSet<string>(usedHashes);
        used.UnionWith(usedKeys);
        var now = DateTime.UtcNow;
        foreach (var file in new DirectoryInfo(_jobs).EnumerateFiles().Concat(new DirectoryInfo(_files).EnumerateFiles()))
        {
            var age = now - file.LastWriteTimeUtc;
            if (used.Contains(file.Name) && age > _keptUnused / 2)
                file.LastWriteTimeUtc = now;
            else if (!used.Contains(file.Name) && age > _keptUnused)
                file.Delete();
        }
    }

    private static void Write(string file, byte[] content)
    {
        string unfinished = $"{file}.{Guid.NewGuid():N}";
        File.WriteAllBytes(unfinished, content);
        Zorlane.Host.Files.Move(unfinished, file); // another build may be reading the old one
    }

    /// <summary>
    /// The source of the step's folder and of `pages`, which several steps use. It is embedded in the tool, so that a changed
    /// step makes its files again without a manual version number. A step in a test has no source, so its name is used.
    /// </summary>
    private static string SourceOf(Type step)
    {
        lock (_sources)
        {
            if (_sources.TryGetValue(step, out string? known))
                return known;

            var assembly = step.Assembly;
            string folder = step.Namespace![(step.Namespace!.LastIndexOf('.') + 1)..].ToLowerInvariant() + "/";
            var text = new StringBuilder(step.FullName);
            foreach (string name in assembly.GetManifestResourceNames().Order(StringComparer.Ordinal))
            {
                if (!name.StartsWith(folder, StringComparison.Ordinal) && !name.StartsWith("pages/", StringComparison.Ordinal) && name != "packages")
                    continue;
                using var reader = new StreamReader(assembly.GetManifestResourceStream(name)!);
                text.Append(reader.ReadToEnd());
            }
            return _sources[step] = ContentFile.HashOf(Encoding.UTF8.GetBytes(text.ToString()));
        }
    }

    private static readonly Dictionary<Type, string> _sources = [];
}
