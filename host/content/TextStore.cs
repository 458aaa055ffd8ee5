using System.Text;

namespace Zorlane.Host;

/// <summary>A single asset read from a text instead of a file.</summary>
internal sealed class TextStore(string text) : AssetStore
{
    public override IEnumerable<string> Paths => [];

    public override bool Has(string path) => false;

    public override byte[] Read(string path) => Encoding.UTF8.GetBytes(text);
}
