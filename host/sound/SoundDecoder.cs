using System.Buffers.Binary;
using Concentus;

namespace Zorlane.Host;

/// <summary>Decodes a sound in a loop, packet by packet, into a buffer that is filled again from its beginning when it is full.</summary>
/// <param name="file">A file written by <see cref="SoundFile.Write"/>.</param>
/// <param name="frames">The length of one round.</param>
/// <param name="reportDamage">Called for each part that can't be decoded. That part is silent.</param>
internal sealed class SoundDecoder(ReadOnlyMemory<byte> file, int frames, int channels, short[] buffer, Action<string>? reportDamage)
{
    /// <summary>The number of samples at the beginning that only warm up the codec, and how many of them have been skipped.</summary>
    private readonly int _skip = BinaryPrimitives.ReadUInt16LittleEndian(file.Span[4..]);
    private int _skipped;

    private IOpusDecoder? _decoder;

    /// <summary>The position of the next packet in the file.</summary>
    private int _next = SoundFile.HeadLength;

    /// <summary>The number of decoded samples, counted on over all rounds.</summary>
    public long Decoded { get; private set; }

    /// <summary>Decodes up to 20 ms, which takes about 0.1 ms.</summary>
    public void DecodePacket()
    {
        Span<short> packet = stackalloc short[SoundFile.Packet * 2];
        if (_next < file.Length)
            DecodeInto(packet);

        int skip = Math.Min(SoundFile.Packet, _skip - _skipped);
        _skipped += skip;
        int left = frames - (int)(Decoded % frames);
        int count = Math.Min(SoundFile.Packet - skip, left);
        var heard = packet.Slice(skip * channels, count * channels);
        int at = (int)(Decoded * channels % buffer.Length);
        int fitting = Math.Min(heard.Length, buffer.Length - at);
        heard[..fitting].CopyTo(buffer.AsSpan(at));
        heard[fitting..].CopyTo(buffer);
        if (count == left)
        {
            _decoder?.ResetState();
            (_next, _skipped) = (SoundFile.HeadLength, 0);
        }
        Decoded += count;
    }

    /// <summary>Decodes the next packet. A damaged one is silent, like the missing part of a truncated file.</summary>
    private void DecodeInto(Span<short> packet)
    {
        try
        {
            if (_decoder is null)
            {
                OpusCodecFactory.AttemptToUseNativeLibrary = false;
                _decoder = OpusCodecFactory.CreateDecoder(SoundFile.Rate, channels);
            }
            _decoder.Decode(SoundFile.ReadPacket(file.Span, channels, ref _next), packet, SoundFile.Packet);
        }
        catch (Exception e)
        {
            // The decoder may have stopped halfway, so it isn't used again.
            _decoder = null;
            packet.Clear();
            reportDamage?.Invoke(e.Message);
        }
    }
}
