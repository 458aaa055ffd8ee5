/*
 * Writes interleaved stereo samples as 32-bit floats behind a 44-byte header, whose sizes are
 * computed from the sample count before any data is written.
 */
using System.Runtime.InteropServices;

namespace Lumbrel.Bench;

/// <summary>Writes samples as a WAV file.</summary>
internal static class WaveFile
{
    public const int Rate = 48_000;
    private const int Channels = 2;
    private const short Floats = 3;

    /// <param name="samples">Left and right samples interleaved.</param>
    public static void Write(string file, List<float> samples)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        using var writer = new BinaryWriter(File.Create(file));
        int bytes = samples.Count * sizeof(float);
        writer.Write("RIFF"u8);
        // Counts what follows this field: 4 bytes for WAVE, 24 for the format chunk and 8 for the
        // data chunk's header, plus the samples.
        writer.Write(36 + bytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write(Floats);
        writer.Write((short)Channels);
        writer.Write(Rate);
        // Bytes per second: 48,000 * 2 * 4 = 384,000.
        writer.Write(Rate * Channels * sizeof(float));
        writer.Write((short)(Channels * sizeof(float)));
        writer.Write((short)(8 * sizeof(float)));
        writer.Write("data"u8);
        writer.Write(bytes);
        writer.Write(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(samples)));
    }
}
