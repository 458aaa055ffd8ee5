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

    /// <summary>In bytes, with the length before it.</summary>
    private const int ShortestPacket = 3;

    private const int LongestPacket = 4000;

    /// <summary>The number of packets in a row that mark the place where a damaged file can be read again.</summary>
    private const int SurePackets = 3;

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
            if (packet[0] != FirstByte(channels))
                throw new InvalidOperationException($"The encoder has chosen the form {packet[0]}, expected {FirstByte(channels)}.");
            BinaryPrimitives.WriteUInt16LittleEndian(head, (ushort)size);
            file.Write(head[..2]);
            file.Write(packet, 0, size);
        }
        return file.ToArray();
    }

    internal static bool HasHeader(ReadOnlySpan<byte> file) =>
        file.Length >= HeadLength && file[6] is 1 or 2 && BinaryPrimitives.ReadInt32LittleEndian(file) > 0;

    /// <summary>Returns false if the file is too short for the length that its header states.</summary>
    internal static bool IsLongEnough(ReadOnlySpan<byte> file) =>
        file.Length > HeadLength && BinaryPrimitives.ReadInt32LittleEndian(file) / Packet <= file.Length / ShortestPacket;

    /// <summary>
    /// Returns the packet at a place in the file and moves the place behind it. Where the file is damaged, the place moves to the
    /// next packet that can be found, and an exception is thrown.
    /// </summary>
    internal static ReadOnlySpan<byte> ReadPacket(ReadOnlySpan<byte> file, int channels, ref int at)
    {
        if (TryRead(file, channels, at, out var packet))
        {
            at += 2 + packet.Length;
            return packet;
        }
        int damaged = at;
        while (at < file.Length && !HasPackets(file, channels, at))
            at++;
        throw new InvalidDataException($"there is no packet from byte {damaged} to {at}");
    }

    private static bool HasPackets(ReadOnlySpan<byte> file, int channels, int at)
    {
        for (int i = 0; i < SurePackets && at < file.Length; i++)
        {
            if (!TryRead(file, channels, at, out var packet))
                return false;
            at += 2 + packet.Length;
        }
        return true;
    }

    private static bool TryRead(ReadOnlySpan<byte> file, int channels, int at, out ReadOnlySpan<byte> packet)
    {
        packet = default;
        if (at + 2 >= file.Length)
            return false;
        int length = BinaryPrimitives.ReadUInt16LittleEndian(file[at..]);
        if (length is 0 or > LongestPacket || length > file.Length - at - 2 || file[at + 2] != FirstByte(channels))
            return false;
        packet = file.Slice(at + 2, length);
        return true;
    }

    /// <summary>All packets have the same form, which their first byte describes: music of full bandwidth, 20 ms in one piece.</summary>
    private static byte FirstByte(int channels) => (byte)(channels == 1 ? 0xF8 : 0xFC);
}
