using System.Buffers.Binary;

namespace Zorlane.Host;

/// <summary>A sound. Short ones are decoded once, when first played; long ones such as music each time, since they are too large to keep.</summary>
public sealed class Sound : Asset
{
    private const float LongestKept = 10f;

    /// <summary>Null if the sound wasn't read from a file.</summary>
    private readonly Func<ReadOnlyMemory<byte>>? _readFile;

    private Samples? _samples;

    private Sound(ReadOnlyMemory<byte> file, Func<ReadOnlyMemory<byte>> readFile)
    {
        Frames = BinaryPrimitives.ReadInt32LittleEndian(file.Span);
        Channels = file.Span[6];
        _readFile = IsLarge ? readFile : () => file;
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

    /// <summary>Reads a file written by <see cref="SoundFile.Write"/>. The file of a long sound is read again each time it is played.</summary>
    internal static Sound Read(Func<ReadOnlyMemory<byte>> readFile)
    {
        var file = readFile();
        if (file.Length <= SoundFile.HeadLength || file.Span[6] is not (1 or 2) || BinaryPrimitives.ReadInt32LittleEndian(file.Span) <= 0)
            throw new InvalidDataException("This isn't a sound file of the package.");
        return new Sound(file, readFile);
    }

    /// <summary>Returns the samples for a playback from the beginning.</summary>
    internal Samples Open()
    {
        if (_samples is not null)
            return _samples;
        var samples = new Samples(_readFile!(), Frames, Channels, isWhole: !IsLarge);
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
}
