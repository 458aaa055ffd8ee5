using System.Buffers.Binary;
using Concentus;
using Concentus.Enums;

namespace Zorlane.Host;

/// <summary>
/// The format of sounds in the package: a short header, then Opus packets of 20 ms. Little-endian: samples per channel (4 bytes),
/// samples to skip at the beginning (2), channels (1), kilobits per second (1), then each packet after its length (2).
/// </summary>
public static class SoundFile
{
    public const int Rate = 48_000;

    internal const int Packet = Rate / 50;
    internal const int HeadLength = 8;

    private const int LongestPacket = 4000;

    /// <summary>Encodes samples between −1 and 1, with the channels interleaved.</summary>
    /// <param name="samples">48,000 per second and channel.</param>
    /// <param name="channels">1 or 2.</param>
    /// <param name="loops">Encodes the beginning as following on the end, so that the loop has no audible seam.</param>
    public static byte[] Write(ReadOnlySpan<float> samples, int channels, bool loops = false)
    {
        int length = samples.Length / channels;
        if (length == 0)
            throw new ArgumentException("A sound needs at least one sample.", nameof(samples));

        OpusCodecFactory.AttemptToUseNativeLibrary = false;
        var encoder = OpusCodecFactory.CreateEncoder(Rate, channels, OpusApplication.OPUS_APPLICATION_AUDIO);
        int kilobits = channels == 1 ? 80 : 128;
        encoder.Bitrate = kilobits * 1000;
        encoder.Complexity = 10;
        encoder.SignalType = OpusSignal.OPUS_SIGNAL_MUSIC;

        // The codec needs a few packets to warm up; for a loop these are the end of the previous round.
        int lead = loops ? 4 * Packet : 0;
        int skip = lead + encoder.Lookahead;
        var file = new MemoryStream();
        Span<byte> head = stackalloc byte[HeadLength];
        BinaryPrimitives.WriteInt32LittleEndian(head, length);
        BinaryPrimitives.WriteUInt16LittleEndian(head[4..], (ushort)skip);
        head[6] = (byte)channels;
        head[7] = (byte)kilobits;
        file.Write(head);

        var frame = new float[Packet * channels];
        var packet = new byte[LongestPacket];
        for (int at = -lead; at < length + encoder.Lookahead; at += Packet)
        {
            for (int i = 0; i < Packet; i++)
            {
                int from = loops ? ((at + i) % length + length) % length : at + i;
                for (int channel = 0; channel < channels; channel++)
                    frame[i * channels + channel] = from < length ? samples[from * channels + channel] : 0f;
            }
            int size = encoder.Encode(frame, Packet, packet, packet.Length);
            BinaryPrimitives.WriteUInt16LittleEndian(head, (ushort)size);
            file.Write(head[..2]);
            file.Write(packet, 0, size);
        }
        return file.ToArray();
    }
}
