using System.Linq;
using System.Text;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>A small `Assets/` folder for one test, and the files that the steps make from it.</summary>
internal sealed class Trial : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("content").FullName;
    private Workshop? _workshop;

    public string Assets => Path.Combine(_folder, "Assets");

    public string Package => Path.Combine(_folder, "package");

    /// <summary>The number of jobs in the last run that weren't in the cache.</summary>
    public int MadeAnew => _workshop!.MadeAnew;

    /// <summary>A file that was saved during the last run.</summary>
    public string? Outdated => _workshop!.Outdated;

    public static string TextOf(ContentFault fault) => $"{fault.File}:{fault.Line} {fault.Place} {fault.Message}";

    public void Write(string path, string text, Encoding? encoding = null)
    {
        string file = Path.Combine(Assets, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text, encoding ?? new UTF8Encoding(encoderShouldEmitUTF8Identifier: false));
    }

    public void Delete(string path) => File.Delete(Path.Combine(Assets, path));

    public List<ContentFault> Run(params IStep[][] rounds) => Open().Run(rounds);

    /// <summary>Creates the workshop, for steps that use it before it runs.</summary>
    public Workshop Open() => _workshop = new Workshop(Assets, Package, Path.Combine(_folder, "cache"));

    /// <summary>The file that the last run made for this path.</summary>
    public byte[] Made(string path) => _workshop!.Made.Single(file => file.Path == path).ReadBytes();

    public IEnumerable<string> MadeIn(string folder, string extension) => _workshop!.MadeIn(folder, extension).Select(file => file.Path);

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
