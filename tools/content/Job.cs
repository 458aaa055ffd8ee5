using Zorlane.Host;

namespace Lumbrel.Content;

/// <summary>
/// Makes files from its inputs and nothing else, always with the same bytes. Anything else that affects the result (a size, the
/// classes of the game) has to be part of <see cref="Settings"/>, which belongs to the cache's key.
/// </summary>
/// <param name="Step">The step that planned the job. The source of its folder is part of the key.</param>
/// <param name="Inputs">Errors thrown by a library are reported for the first one.</param>
/// <param name="Make">Runs on any thread, in parallel with others.</param>
public sealed record Job(IStep Step, IReadOnlyList<ContentFile> Inputs, Action<JobOutput> Make)
{
    public string Settings { get; init; } = "";
}

/// <summary>The results of a job: files for the package, files for later rounds, errors.</summary>
public sealed class JobOutput
{
    internal List<(string Path, bool Ships, byte[] Content)> Files { get; } = [];

    internal List<ContentFault> Faults { get; } = [];

    /// <summary>Adds a file to the package. Later rounds see it, too.</summary>
    public void Ship(string path, byte[] content) => Files.Add((path, true, content));

    /// <summary>Adds a file for later rounds only.</summary>
    public void Keep(string path, byte[] content) => Files.Add((path, false, content));

    /// <summary>Reports an error, which stops the build. The message should contain what was found and what would be correct.</summary>
    public void Fault(ContentFile file, int line, string place, string message) => Fault(new ContentFault(file.Path, line, place, message));

    /// <inheritdoc cref="Fault(ContentFile, int, string, string)"/>
    public void Fault(ContentFault fault) => Faults.Add(fault);
}
