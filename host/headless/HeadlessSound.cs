namespace Zorlane.Host.Headless;

/// <summary>Requests as many samples as a frame is long, on the thread that steps the host.</summary>
internal sealed class HeadlessSound : ISoundOutput
{
    private const int Rate = 48_000;

    private FillSamples? _fill;
    private float[] _samples = [];
    private int _length;
    private double _owed;

    public ReadOnlySpan<float> Samples => _samples.AsSpan(0, _length);

    public void Start(FillSamples fill) => _fill = fill;

    public void Stop() => _fill = null;

    public void Play(double seconds)
    {
        _owed += seconds * Rate;
        int count = (int)Math.Round(_owed);
        _owed -= count;
        _length = 2 * count;
        if (_samples.Length < _length)
            _samples = new float[_length];
        var samples = _samples.AsSpan(0, _length);
        samples.Clear();
        _fill?.Invoke(samples);
    }
}
