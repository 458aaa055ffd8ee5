namespace Zorlane.Host;

/// <summary>Interpolates between samples with a cubic through the four nearest.</summary>
internal static class Resampler
{
    private const float Scale = 1f / short.MaxValue;

    /// <param name="slot">The index of the sound's first sample.</param>
    public static (float Left, float Right) Read(Samples samples, int slot, double at, bool wraps)
    {
        int frame = (int)at;
        float x = (float)(at - frame);
        float left = ReadChannel(samples, 0, slot, frame, x, wraps);
        return (left, samples.Channels == 1 ? left : ReadChannel(samples, 1, slot, frame, x, wraps));
    }

    private static float ReadChannel(Samples samples, int channel, int slot, int frame, float x, bool wraps)
    {
        float here = samples[slot + frame, channel];
        if (x == 0f)
            return here * Scale;

        float before = At(frame - 1), next = At(frame + 1), last = At(frame + 2);
        float a = 0.5f * (last - before) + 1.5f * (here - next);
        float b = before - 2.5f * here + 2f * next - 0.5f * last;
        float c = 0.5f * (next - before);
        return (((a * x + b) * x + c) * x + here) * Scale;

        float At(int place) => wraps || (uint)place < (uint)samples.Frames ? samples[slot + place, channel] : 0f;
    }
}
