using Zorlane.Host;

namespace Lumbrel.Content;

/// <summary>
/// Makes files out of its inputs and of nothing else, always the same bytes. Whatever else decides about the result
/// (a size, the classes of the game) stands in <see cref="Settings"/>, since it is part of the cache's key.
/// </summary>
/// <param name="Step">The one that planned it: its folder's source is part of the key.</param>
/// <param name="Inputs">The first one is blamed when a library throws.</param>
/// <param name="Make">Runs on any thread, beside others.</param>
public sealed record Job(IStep Step, IReadOnlyList<ContentFile> Inputs, Action<JobOutput> Make)
{
    public string Settings { get; init; } = "";
}

/// <summary>What a job hands in: files for the package, files for later rounds, faults.</summary>
public sealed class JobOutput
{
    internal List<(string Path, bool Ships, byte[] Content)> Files { get; } = [];

    internal List<ContentFault> Faults { get; } = [];

    /// <summary>Puts a file into the package; later rounds see it, too.</summary>
    public void Ship(string path, byte[] content) => Files.Add((path, true, content));

    /// <summary>Keeps a file for later rounds only.</summary>
    public void Keep(string path, byte[] content) => Files.Add((path, false, content));

    /// <summary>Refuses the build. The message says what was found and what would be right.</summary>
    public void Fault(ContentFile file, int line, string place, string message) => Fault(new ContentFault(file.Path, line, place, message));

    /// <inheritdoc cref="Fault(ContentFile, int, string, string)"/>
    public void Fault(ContentFault fault) => Faults.Add(fault);
}
