namespace Zorlane.Host;

/// <summary>Reads a sound between its samples: a cubic through the four around the place.</summary>
internal static class Resampler
{
    private const float Scale = 1f / short.MaxValue;

    public static (float Left, float Right) Read(short[] samples, int channels, int frames, double at, bool wraps)
    {
        int frame = (int)at;
        float x = (float)(at - frame);
        float left = ReadChannel(samples, channels, 0, frames, frame, x, wraps);
        return (left, channels == 1 ? left : ReadChannel(samples, channels, 1, frames, frame, x, wraps));
    }

    private static float ReadChannel(short[] samples, int channels, int channel, int frames, int frame, float x, bool wraps)
    {
        float here = samples[frame * channels + channel];
        if (x == 0f)
            return here * Scale;

        float before = At(frame - 1), next = At(frame + 1), last = At(frame + 2);
        float a = 0.5f * (last - before) + 1.5f * (here - next);
        float b = before - 2.5f * here + 2f * next - 0.5f * last;
        float c = 0.5f * (next - before);
        return (((a * x + b) * x + c) * x + here) * Scale;

        float At(int place)
        {
            if ((uint)place >= (uint)frames)
            {
                if (!wraps)
                    return 0f;
                place = (place + frames) % frames;
            }
            return samples[place * channels + channel];
        }
    }
}
