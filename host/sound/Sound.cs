using System.Buffers.Binary;
using Concentus;

namespace Zorlane.Host;

/// <summary>Something to hear. It is decoded when it is first played: on the side, and at the latest when its turn comes.</summary>
public sealed class Sound : Asset
{
    private const float Large = 10f;

    /// <summary>Samples that are decoded before they are due.</summary>
    private const int ShortLead = 3 * SoundFile.Rate, LongLead = 6 * SoundFile.Rate;

    private readonly Lock _lock = new();
    private readonly ReadOnlyMemory<byte> _file;

    /// <summary>How many samples at the beginning only warm the codec up, and how many of them have been left out.</summary>
    private readonly int _skip;
    private int _skipped;

    private short[]? _samples;
    private IOpusDecoder? _decoder;

    /// <summary>Where the next packet stands in the file.</summary>
    private int _next;

    private volatile int _decoded;
    private volatile bool _isDecoding;
    private int _listeners;

    private Sound(ReadOnlyMemory<byte> file)
    {
        _file = file;
        var head = file.Span;
        Frames = BinaryPrimitives.ReadInt32LittleEndian(head);
        _skip = BinaryPrimitives.ReadUInt16LittleEndian(head[4..]);
        Channels = head[6];
    }

    /// <summary>A sound made of samples between −1 and 1.</summary>
    internal Sound(ReadOnlySpan<float> samples, int channels)
    {
        Frames = samples.Length / channels;
        Channels = channels;
        _samples = new short[samples.Length];
        for (int i = 0; i < samples.Length; i++)
            _samples[i] = (short)MathF.Round(Math.Clamp(samples[i], -1f, 1f) * short.MaxValue);
        _decoded = Frames;
    }

    /// <summary>Seconds.</summary>
    public float Length => Frames / (float)SoundFile.Rate;

    internal int Frames { get; }

    internal int Channels { get; }

    /// <summary>Reads what <see cref="SoundFile.Write"/> has written.</summary>
    internal static Sound Read(ReadOnlyMemory<byte> file)
    {
        if (file.Length <= SoundFile.HeadLength || file.Span[6] is not (1 or 2) || BinaryPrimitives.ReadInt32LittleEndian(file.Span) <= 0)
            throw new InvalidDataException("This is no sound of the package.");
        return new Sound(file);
    }

    /// <summary>Somebody begins to play it.</summary>
    internal void Begin() => Interlocked.Increment(ref _listeners);

    /// <summary>Somebody has played it. Music is too large to be kept for the next time.</summary>
    internal void End()
    {
        if (Interlocked.Decrement(ref _listeners) == 0 && Length > Large)
            Unload();
    }

    /// <summary>Begins to decode, so that playing never has to wait for it.</summary>
    internal void Prepare() => DecodeAhead(0);

    /// <summary>The samples, of which at least the first so many are decoded.</summary>
    internal short[] Take(int frames)
    {
        DecodeAhead(frames);
        return Decode(frames);
    }

    /// <summary>Frees the samples, unless it is just played; they are decoded anew when somebody wants to hear them again.</summary>
    internal override void Unload()
    {
        if (_file.IsEmpty || Volatile.Read(ref _listeners) > 0)
            return;
        lock (_lock)
        {
            _samples = null;
            _decoder = null;
            _isDecoding = false;
            _next = _skipped = _decoded = 0;
        }
    }

    /// <summary>Keeps a lead on another thread. All of a long piece at once would take a second of a processor.</summary>
    private void DecodeAhead(int from)
    {
        int until = Math.Min(Frames, from + LongLead);
        if (_isDecoding || _decoded >= Math.Min(Frames, from + ShortLead))
            return;
        _isDecoding = true;
        Task.Run(() =>
        {
            while (_decoded < until && _isDecoding)
                Decode(_decoded + SoundFile.Packet);
            _isDecoding = false;
        });
    }

    private short[] Decode(int frames)
    {
        frames = Math.Min(frames, Frames);
        if (_decoded >= frames && _samples is { } ready)
            return ready;
        lock (_lock)
        {
            _samples ??= new short[Frames * Channels];
            while (_decoded < frames)
                DecodePacket(_samples);
            return _samples;
        }
    }

    private void DecodePacket(short[] samples)
    {
        if (_decoder is null)
        {
            OpusCodecFactory.AttemptToUseNativeLibrary = false;
            _decoder = OpusCodecFactory.CreateDecoder(SoundFile.Rate, Channels);
            _next = SoundFile.HeadLength;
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
        // A file that breaks off ends in silence.
        if (frames <= 0)
        {
            _decoded = Frames;
            return;
        }
        int skip = Math.Min(frames, _skip - _skipped);
        _skipped += skip;
        int count = Math.Min(frames - skip, Frames - _decoded);
        packet.Slice(skip * Channels, count * Channels).CopyTo(samples.AsSpan(_decoded * Channels));
        _decoded += count;
    }
}
