using System.Buffers.Binary;

namespace Zorlane.Host;

/// <summary>Something to hear. It is decoded when it is first played; music each time anew, since it is too large to be kept.</summary>
public sealed class Sound : Asset
{
    private const float Large = 10f;

    private readonly ReadOnlyMemory<byte> _file;
    private Samples? _samples;

    private Sound(ReadOnlyMemory<byte> file)
    {
        _file = file;
        Frames = BinaryPrimitives.ReadInt32LittleEndian(file.Span);
        Channels = file.Span[6];
    }

    /// <summary>A sound made of samples between −1 and 1.</summary>
    internal Sound(ReadOnlySpan<float> samples, int channels)
    {
        Frames = samples.Length / channels;
        Channels = channels;
        var rounded = new short[samples.Length];
        for (int i = 0; i < samples.Length; i++)
            rounded[i] = (short)MathF.Round(Math.Clamp(samples[i], -1f, 1f) * short.MaxValue);
        _samples = new Samples(rounded, channels);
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

    /// <summary>The samples for one who plays it from the beginning.</summary>
    internal Samples Open()
    {
        if (_samples is null && Length > Large)
            return new Samples(_file, Frames, Channels, isWhole: false);
        return _samples ??= new Samples(_file, Frames, Channels, isWhole: true);
    }

    /// <summary>Frees the samples, for all but those who just play it; they are decoded anew when somebody wants to hear them again.</summary>
    internal override void Unload()
    {
        if (!_file.IsEmpty)
            _samples = null;
    }
}
