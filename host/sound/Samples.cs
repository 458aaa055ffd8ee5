namespace Zorlane.Host;

/// <summary>
/// The samples of a sound, of which only those that are needed next have to be decoded. Positions count on over all rounds of a
/// loop. The buffer holds the whole sound, or only the part around the current position.
/// </summary>
internal sealed class Samples
{
    /// <summary>Enough for a millisecond at the highest pitch and the packet that it ends in.</summary>
    private const int Window = 5 * SoundFile.Packet;

    private readonly short[] _ring;
    private readonly int _length;
    private readonly long _last;

    /// <summary>Used by the thread that mixes. Null when the whole sound is ready.</summary>
    private SoundDecoder? _decoder;

    /// <summary>The number of samples that another thread has decoded.</summary>
    private long _ahead;

    /// <param name="file">A file written by <see cref="SoundFile.Write"/>.</param>
    /// <param name="isWhole">True keeps the whole sound, for any number of voices. False is for a single playback.</param>
    /// <param name="reportDamage">Called on any thread for each part that can't be decoded. That part is silent.</param>
    public Samples(ReadOnlyMemory<byte> file, int frames, int channels, bool isWhole, Action<string>? reportDamage = null)
    {
        (Frames, Channels) = (frames, channels);
        (_length, _last) = isWhole ? (frames, frames) : (Window, long.MaxValue);
        _ring = new short[_length * channels];
        _decoder = new SoundDecoder(file, frames, channels, _ring, reportDamage);
        if (isWhole)
            DecodeAhead(new SoundDecoder(file, frames, channels, _ring, reportDamage));
    }

    public Samples(short[] samples, int channels)
    {
        (_ring, Channels) = (samples, channels);
        _ahead = _last = _length = Frames = samples.Length / channels;
    }

    /// <summary>The length of one round.</summary>
    public int Frames { get; }

    public int Channels { get; }

    /// <summary>Returns a sample, which must be decoded and still in the buffer.</summary>
    public short this[int slot, int channel] => _ring[(slot + _length) % _length * Channels + channel];

    /// <summary>Returns the buffer index at which a round begins.</summary>
    public int FindSlot(long round) => (int)(round % _length);

    /// <summary>
    /// Returns the decoder if something before this position isn't decoded yet, else null. Only for the thread that mixes.
    /// </summary>
    public SoundDecoder? FindMissing(long place)
    {
        place = Math.Min(place, _last);
        if (Volatile.Read(ref _ahead) == _last)
            _decoder = null;
        return _decoder is null || _decoder.Decoded >= place || Volatile.Read(ref _ahead) >= place ? null : _decoder;
    }

    /// <summary>
    /// Decodes the whole sound on another thread. If that thread is late, the one that mixes doesn't wait for it but decodes the
    /// beginning, too. Both write the same samples.
    /// </summary>
    private void DecodeAhead(SoundDecoder decoder) => Task.Run(() =>
    {
        while (decoder.Decoded < _last)
        {
            decoder.DecodePacket();
            Volatile.Write(ref _ahead, decoder.Decoded);
        }
    });
}
