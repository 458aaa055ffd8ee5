using System.Buffers.Binary;

namespace Zorlane.Host;

/// <summary>A sound. It is decoded when it is first played. Music is decoded each time, because it is too large to keep.</summary>
public sealed class Sound : Asset
{
    private const float Large = 10f;

    /// <summary>Null if it wasn't read from a file.</summary>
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

    private bool IsLarge => Length > Large;

    internal int Frames { get; }

    internal int Channels { get; }

    /// <summary>Reads a file written by <see cref="SoundFile.Write"/>. Music is read again each time it is played.</summary>
    internal static Sound Read(Func<ReadOnlyMemory<byte>> readFile)
    {
        var file = readFile();
        if (file.Length <= SoundFile.HeadLength || file.Span[6] is not (1 or 2) || BinaryPrimitives.ReadInt32LittleEndian(file.Span) <= 0)
            throw new InvalidDataException("This is no sound of the package.");
        return new Sound(file, readFile);
    }

    /// <summary>Returns the samples for playback from the beginning.</summary>
    internal Samples Open()
    {
        if (_samples is not null)
            return _samples;
        var samples = new Samples(_readFile!(), Frames, Channels, isWhole: !IsLarge);
        if (!IsLarge)
            _samples = samples;
        return samples;
    }

    /// <summary>Frees the samples, except for current playbacks. They are decoded again when the sound is played next.</summary>
    internal override void Unload()
    {
        if (_readFile is not null)
            _samples = null;
    }
}
