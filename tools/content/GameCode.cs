using System.Linq;
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.PortableExecutable;
using Zorlane.Engine.Config;
using Zorlane.Host;

namespace Lumbrel.Content;

/// <summary>
/// The compiled code of the game, for jobs that run it. Their results are valid until the code changes. A comment changes only
/// the debugging information and thereby the assembly's identity, so a hash of the rest stays the same.
/// </summary>
internal static class GameCode
{
    /// <summary>The classes and fields of these assemblies also define what content can contain.</summary>
    public static Assembly[] Assemblies { get; } = [typeof(GameHost).Assembly, typeof(ZoConfigChecker).Assembly, Assembly.Load("Assembly-Brevix")];

    private static readonly Lazy<string> _hash = new(static () => string.Join(' ', Assemblies.Select(static assembly => HashOf(File.ReadAllBytes(assembly.Location)))));

    public static string Hash => _hash.Value;

    public static string HashOf(byte[] assembly)
    {
        byte[] code = [.. assembly];
        using var reader = new PEReader(new MemoryStream(assembly));
        var metadata = reader.GetMetadataReader();
        byte[] identity = metadata.GetGuid(metadata.GetModuleDefinition().Mvid).ToByteArray();
        Clear(code.AsSpan().IndexOf(identity), identity.Length);

        const int TimeStamp = 4;
        Clear(reader.PEHeaders.CoffHeaderStartOffset + TimeStamp, sizeof(int));
        var table = reader.PEHeaders.PEHeader!.DebugTableDirectory;
        if (reader.PEHeaders.TryGetDirectoryOffset(table, out int debugging))
            Clear(debugging, table.Size);
        foreach (var entry in reader.ReadDebugDirectory())
            Clear(entry.DataPointer, entry.DataSize);
        return ContentFile.HashOf(code);

        void Clear(int start, int length) => code.AsSpan(start, length).Clear();
    }
}
