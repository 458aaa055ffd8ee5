using System.Buffers.Binary;
using Concentus;

namespace Zorlane.Host;

/// <summary>
/// The decoded samples of a sound. They are available a few seconds before they are heard, or at the latest when they are needed.
/// Positions continue from round to round. There is memory for the whole sound, or for the seconds around the current position.
/// </summary>
internal sealed class Samples
{
    /// <summary>
    /// The number of samples decoded in advance. If fewer than the short lead are left, decoding continues up to the long one.
    /// </summary>
    private const int ShortLead = 3 * SoundFile.Rate, LongLead = 6 * SoundFile.Rate;

    private const int Window = 8 * SoundFile.Rate;

    private readonly Lock _lock = new();
    private readonly ReadOnlyMemory<byte> _file;
    private readonly short[] _ring;
    private readonly int _length;
    private readonly long _last;

    /// <summary>The number of samples at the beginning that only initialise the codec, and the number already skipped.</summary>
    private readonly int _skip;
    private int _skipped;

    private IOpusDecoder? _decoder;

    /// <summary>The position of the next packet in the file.</summary>
    private int _next = SoundFile.HeadLength;

    private long _decoded;
    private volatile bool _isDecoding;

    /// <param name="file">A file written by <see cref="SoundFile.Write"/>.</param>
    /// <param name="isWhole">Whether any number of voices can play it repeatedly. Otherwise it can be played once, by a single
    /// voice.</param>
    public Samples(ReadOnlyMemory<byte> file, int frames, int channels, bool isWhole)
    {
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

    /// <summary>The number of frames in one round.</summary>
    public int Frames { get; }

    public int Channels { get; }

    /// <summary>A sample that is decoded and not long past.</summary>
    public short this[int slot, int channel] => _ring[(slot + _length) % _length * Channels + channel];

    /// <summary>The start of a round in the memory for samples.</summary>
    public int FindSlot(long round) => (int)(round % _length);

    /// <summary>Decodes everything up to this position, if necessary, and starts to decode the following samples.</summary>
    public void Prepare(long place)
    {
        if (!_isDecoding && Volatile.Read(ref _decoded) < Math.Min(place + ShortLead, _last))
            DecodeAhead(Math.Min(place + LongLead, _last));
        Decode(Math.Min(place, _last));
    }

    /// <summary>Decodes on another thread, in parts, because a whole long piece would take a second of processor time.</summary>
    private void DecodeAhead(long until)
    {
        _isDecoding = true;
        Task.Run(() =>
        {
            for (long place; (place = Volatile.Read(ref _decoded)) < until;)
                Decode(Math.Min(place + SoundFile.Packet, until));
            _isDecoding = false;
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
        if (_decoder is null)
        {
            OpusCodecFactory.AttemptToUseNativeLibrary = false;
            _decoder = OpusCodecFactory.CreateDecoder(SoundFile.Rate, Channels);
        }
        var file = _file.Span;
        Span<short> packet = stackalloc short[SoundFile.Packet * 2];
        int frames = 0;
        if (_next + 2 <= file.Length)
        {
            int length = BinaryPrimitives.ReadUInt16LittleEndian(file[_next..]);
            var content = file.Slice(_next + 2, Math.Min(length, file.Length - _next - 2));
            _next += 2 + length;
            frames = _decoder.Decode(content, packet, SoundFile.Packet);
        }
        // An incomplete file ends in silence.
        if (frames <= 0)
            frames = SoundFile.Packet;

        int skip = Math.Min(frames, _skip - _skipped);
        _skipped += skip;
        int left = Frames - (int)(_decoded % Frames);
        int count = Math.Min(frames - skip, left);
        var heard = packet.Slice(skip * Channels, count * Channels);
        int at = FindSlot(_decoded) * Channels;
        int fitting = Math.Min(heard.Length, _ring.Length - at);
        heard[..fitting].CopyTo(_ring.AsSpan(at));
        heard[fitting..].CopyTo(_ring);
        if (count == left)
        {
            _decoder.ResetState();
            (_next, _skipped) = (SoundFile.HeadLength, 0);
        }
        Volatile.Write(ref _decoded, _decoded + count);
    }
}
