namespace Lumbrel.Content.Files;

/// <summary>
/// Copies files without changes: everything below `StreamingAssets` to the package's root, the resources, and the list of layers.
/// </summary>
internal sealed class CopyStep : IStep
{
    private const string Shipped = "StreamingAssets/";

    public void Plan(Workshop workshop)
    {
        foreach (var file in workshop.AuthoredIn(Shipped))
            Copy(file, file.Path[Shipped.Length..]);
        foreach (var file in workshop.AuthoredIn("Resources/"))
            Copy(file, file.Path);
        foreach (var file in workshop.AuthoredIn("Layers.txt"))
            Copy(file, file.Path);

        void Copy(ContentFile file, string path) => workshop.Add(new Job(this, [file], made => made.Ship(path, file.ReadBytes())));
    }
}
