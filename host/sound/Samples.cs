using System.Buffers.Binary;
using Concentus;

namespace Zorlane.Host;

/// <summary>
/// The samples of a sound, decoded a few seconds before they are played, or at the latest when they are needed. Positions count
/// on over all rounds of a loop. The buffer holds the whole sound, or only some seconds around the current position.
/// </summary>
internal sealed class Samples
{
    /// <summary>Decoding ahead begins when less than the short lead is ready, and goes on up to the long lead.</summary>
    private const int ShortLead = 3 * SoundFile.Rate, LongLead = 6 * SoundFile.Rate;

    private const int Window = 8 * SoundFile.Rate;

    private readonly Lock _lock = new();
    private readonly ReadOnlyMemory<byte> _file;
    private readonly Action<string>? _reportDamage;
    private readonly short[] _ring;
    private readonly int _length;
    private readonly long _last;

    /// <summary>The number of samples at the beginning that only warm up the codec, and how many of them have been skipped.</summary>
    private readonly int _skip;
    private int _skipped;

    private IOpusDecoder? _decoder;

    /// <summary>The position of the next packet in the file.</summary>
    private int _next = SoundFile.HeadLength;

    private long _decoded;
    private volatile bool _isDecoding;

    /// <param name="file">A file written by <see cref="SoundFile.Write"/>.</param>
    /// <param name="isWhole">True keeps the whole sound, for any number of voices. False keeps some seconds, for a single
    /// playback.</param>
    /// <param name="reportDamage">Called on any thread for each part that can't be decoded. That part is silent.</param>
    public Samples(ReadOnlyMemory<byte> file, int frames, int channels, bool isWhole, Action<string>? reportDamage = null)
    {
        _reportDamage = reportDamage;
        (_file, Frames, Channels) = (file, frames, channels);
        _skip = BinaryPrimitives.ReadUInt16LittleEndian(file.Span[4..]);
        (_length, _last) = isWhole ? (frames, frames) : (Window, long.MaxValue);
        _ring = new short[_length * channels];
    }

    public Samples(short[] samples, int channels)
    {
        (_ring, Channels) = (samples, channels);
        _decoded = _last = _length = Frames = samples.Length / channels;
    }

    /// <summary>The length of one round.</summary>
    public int Frames { get; }

    public int Channels { get; }

    /// <summary>Returns a sample, which must be decoded and still in the buffer.</summary>
    public short this[int slot, int channel] => _ring[(slot + _length) % _length * Channels + channel];

    /// <summary>Returns the buffer index at which a round begins.</summary>
    public int FindSlot(long round) => (int)(round % _length);

    /// <summary>Decodes everything before this position at once, and what follows on another thread.</summary>
    public void Prepare(long place)
    {
        if (!_isDecoding && Volatile.Read(ref _decoded) < Math.Min(place + ShortLead, _last))
            DecodeAhead(Math.Min(place + LongLead, _last));
        Decode(Math.Min(place, _last));
    }

    /// <summary>Decodes on another thread, packet by packet: a long sound in one go would occupy a processor for a second.</summary>
    private void DecodeAhead(long until)
    {
        _isDecoding = true;
        Task.Run(() =>
        {
            try
            {
                for (long place; (place = Volatile.Read(ref _decoded)) < until;)
                    Decode(Math.Min(place + SoundFile.Packet, until));
            }
            finally
            {
                _isDecoding = false;
            }
        });
    }

    private void Decode(long until)
    {
        if (Volatile.Read(ref _decoded) >= until)
            return;
        lock (_lock)
        {
            while (_decoded < until)
                DecodePacket();
        }
    }

    private void DecodePacket()
    {
        Span<short> packet = stackalloc short[SoundFile.Packet * 2];
        if (_next < _file.Length)
            DecodeInto(packet);

        int skip = Math.Min(SoundFile.Packet, _skip - _skipped);
        _skipped += skip;
        int left = Frames - (int)(_decoded % Frames);
        int count = Math.Min(SoundFile.Packet - skip, left);
        var heard = packet.Slice(skip * Channels, count * Channels);
        int at = FindSlot(_decoded) * Channels;
        int fitting = Math.Min(heard.Length, _ring.Length - at);
        heard[..fitting].CopyTo(_ring.AsSpan(at));
        heard[fitting..].CopyTo(_ring);
        if (count == left)
        {
            _decoder?.ResetState();
            (_next, _skipped) = (SoundFile.HeadLength, 0);
        }
        Volatile.Write(ref _decoded, _decoded + count);
    }

    /// <summary>Decodes the next packet. A damaged one is silent, like the missing part of a truncated file.</summary>
    private void DecodeInto(Span<short> packet)
    {
        try
        {
            if (_decoder is null)
            {
                OpusCodecFactory.AttemptToUseNativeLibrary = false;
                _decoder = OpusCodecFactory.CreateDecoder(SoundFile.Rate, Channels);
            }
            _decoder.Decode(SoundFile.ReadPacket(_file.Span, Channels, ref _next), packet, SoundFile.Packet);
        }
        catch (Exception e)
        {
            // The decoder may have stopped halfway, so it isn't used again.
            _decoder = null;
            packet.Clear();
            _reportDamage?.Invoke(e.Message);
        }
    }
}
