/*
 * Registers the reader for .clip files, which parses the JSON and reports problems as faults of
 * the source.
 */
using System.Text.Json;

namespace Zorlane.Host;

internal sealed partial class AssetKinds
{
    partial void AddClips() => Add(".clip", ReadClip);

    private static Clip? ReadClip(AssetSource source)
    {
        try
        {
            var reader = new ClipReader(source.Path, source.FindClass, source.Load<HostObject>, fault => source.Fault(fault.Line, fault.Place, fault.Message));
            return reader.Read(Node.Read(source.Bytes.Span));
        }
        catch (JsonException e)
        {
            source.Fault((int)(e.LineNumber ?? 0) + 1, "", $"this is no JSON: {e.Message}");
            return null;
        }
    }
}
