using System.Buffers.Binary;

namespace Zorlane.Host;

/// <summary>A sound. Short ones are decoded once, when first played; long ones such as music each time, since they are too large to keep.</summary>
public sealed class Sound : Asset
{
    private const float LongestKept = 10f;

    /// <summary>Null if the sound wasn't read from a file.</summary>
    private readonly Func<ReadOnlyMemory<byte>>? _readFile;

    private readonly Action<string>? _reportFault;
    private bool _isDamaged;

    private Samples? _samples;

    private Sound(ReadOnlySpan<byte> head, Func<int, ReadOnlyMemory<byte>> read, Action<string>? reportFault)
    {
        Frames = BinaryPrimitives.ReadInt32LittleEndian(head);
        Channels = head[6];
        _reportFault = reportFault;
        _readFile = () => read(int.MaxValue);
        if (!IsLarge)
        {
            var file = _readFile();
            _readFile = () => file;
        }
    }

    /// <summary>Creates a sound from samples between −1 and 1.</summary>
    internal Sound(ReadOnlySpan<float> samples, int channels)
    {
        Frames = samples.Length / channels;
        Channels = channels;
        var rounded = new short[samples.Length];
        for (int i = 0; i < samples.Length; i++)
            rounded[i] = (short)MathF.Round(Math.Clamp(samples[i], -1f, 1f) * short.MaxValue);
        _samples = new Samples(rounded, channels);
    }

    /// <summary>In seconds.</summary>
    public float Length => Frames / (float)SoundFile.Rate;

    private bool IsLarge => Length > LongestKept;

    internal int Frames { get; }

    internal int Channels { get; }

    /// <summary>Reads a file written by <see cref="SoundFile.Write"/>. A long sound is only read as a whole when it is played.</summary>
    /// <param name="read">Returns at least so many bytes from the beginning of the file, or all if it is shorter.</param>
    /// <param name="reportFault">Called on any thread, at most once, when a part of the sound can't be played and is silent.</param>
    internal static Sound Read(Func<int, ReadOnlyMemory<byte>> read, Action<string>? reportFault = null)
    {
        var head = read(SoundFile.HeadLength).Span;
        if (!SoundFile.HasHeader(head))
            throw new InvalidDataException("This isn't a sound file of the package.");
        return new Sound(head, read, reportFault);
    }

    /// <summary>Returns the samples for a playback from the beginning.</summary>
    internal Samples Open()
    {
        if (_samples is not null)
            return _samples;
        var samples = new Samples(ReadFile(), Frames, Channels, isWhole: !IsLarge, ReportDamage);
        if (!IsLarge)
            _samples = samples;
        return samples;
    }

    /// <summary>Frees the samples. Current playbacks go on; the next one decodes the sound again.</summary>
    internal override void Unload()
    {
        if (_readFile is not null)
            _samples = null;
    }

    /// <summary>Returns an empty file, which is silent, if the sound can't be read any more.</summary>
    private ReadOnlyMemory<byte> ReadFile()
    {
        try
        {
            var file = _readFile!();
            if (SoundFile.HasHeader(file.Span) && SoundFile.IsLongEnough(file.Span))
                return file;
            ReportDamage("it is too short");
        }
        catch (Exception e)
        {
            ReportDamage(e.Message);
        }
        return new byte[SoundFile.HeadLength];
    }

    private void ReportDamage(string damage)
    {
        if (!Interlocked.Exchange(ref _isDamaged, true))
            _reportFault?.Invoke($"can't be played as a whole: {damage}");
    }
}
