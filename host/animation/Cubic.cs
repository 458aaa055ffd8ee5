namespace Zorlane.Host;

/// <summary>The cubic between two keys, taken apart: how far the value has come at x (0 to 1), and what each end's slope adds.</summary>
internal static class Cubic
{
    public static float Share(float x) => x * x * (3f - 2f * x);

    public static float Start(float x) => x * (1f - x) * (1f - x);

    public static float End(float x) => x * x * (x - 1f);
}
