namespace Zorlane.Host;

public sealed class Curve
{
    public Curve(params CurveKey[] keys) => throw null!;
    public float Evaluate(float time) => throw null!;
}
