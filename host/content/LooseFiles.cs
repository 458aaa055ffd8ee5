namespace Zorlane.Host;

/// <summary>Assets that are separate files in the package folder.</summary>
internal sealed class LooseFiles(Files files) : AssetStore
{
    public override IEnumerable<string> Paths => files.Index.Files;

    public override bool Has(string path) => files.Has(path);

    public override byte[] Read(string path) => Files.WhenFree(files.Locate(path), File.ReadAllBytes);
}
