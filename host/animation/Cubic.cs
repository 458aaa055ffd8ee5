namespace Zorlane.Host;

/// <summary>
/// The terms of the cubic between two keys: the share of the second value at x (0 to 1), and the factors for the slope at each
/// end.
/// </summary>
internal static class Cubic
{
    public static float Share(float x) => x * x * (3f - 2f * x);

    public static float Start(float x) => x * (1f - x) * (1f - x);

    public static float End(float x) => x * x * (x - 1f);
}
