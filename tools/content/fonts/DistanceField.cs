namespace Lumbrel.Content.Fonts;

/// <summary>
/// Calculates the distance of each point from a shape's outline: exact squared distances, first along the columns, then along the
/// rows. Partly covered edge pixels show where between them the outline is.
/// </summary>
internal static class DistanceField
{
    private const float Far = 1e12f;

    /// <summary>Returns signed distances in pixels, positive inside.</summary>
    /// <param name="cover">The coverage of each pixel by the shape, from 0 to 255.</param>
    public static float[] Measure(ReadOnlySpan<byte> cover, int width, int height)
    {
        float[] toInside = new float[cover.Length], toOutside = new float[cover.Length];
        for (int i = 0; i < cover.Length; i++)
        {
            float share = cover[i] / 255f;
            toInside[i] = share >= 1 ? 0 : share <= 0 ? Far : MathF.Pow(MathF.Max(0, 0.5f - share), 2);
            toOutside[i] = share >= 1 ? Far : share <= 0 ? 0 : MathF.Pow(MathF.Max(0, share - 0.5f), 2);
        }
        Spread(toInside, width, height);
        Spread(toOutside, width, height);
        for (int i = 0; i < cover.Length; i++)
            toInside[i] = MathF.Sqrt(toOutside[i]) - MathF.Sqrt(toInside[i]);
        return toInside;
    }

    private static void Spread(float[] squared, int width, int height)
    {
        int longest = Math.Max(width, height);
        float[] line = new float[longest], limits = new float[longest + 1];
        int[] lowest = new int[longest];
        for (int x = 0; x < width; x++)
            SpreadLine(squared.AsSpan(x), width, height, line, lowest, limits);
        for (int y = 0; y < height; y++)
            SpreadLine(squared.AsSpan(y * width), 1, width, line, lowest, limits);
    }

    /// <summary>
    /// The result at each point is the lowest of the parabolas on all points of its line. Only parabolas that are lowest
    /// somewhere are kept, with the limits between them.
    /// </summary>
    private static void SpreadLine(Span<float> values, int step, int count, float[] line, int[] lowest, float[] limits)
    {
        for (int i = 0; i < count; i++)
            line[i] = values[i * step];

        int last = 0;
        lowest[0] = 0;
        limits[0] = float.NegativeInfinity;
        limits[1] = float.PositiveInfinity;
        for (int i = 1; i < count; i++)
        {
            float meet = Meet(line, lowest[last], i);
            while (meet <= limits[last])
                meet = Meet(line, lowest[--last], i);
            lowest[++last] = i;
            limits[last] = meet;
            limits[last + 1] = float.PositiveInfinity;
        }

        for (int i = 0, at = 0; i < count; i++)
        {
            while (limits[at + 1] < i)
                at++;
            float away = i - lowest[at];
            values[i * step] = (away * away) + line[lowest[at]];
        }
    }

    private static float Meet(float[] line, int first, int second) =>
        (float)((line[second] + (double)second * second - line[first] - (double)first * first) / (2.0 * (second - first)));
}
