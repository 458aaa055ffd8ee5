using System.Linq;

namespace Zorlane.Host;

/// <summary>A value over time: cubic between keys, constant before the first and after the last.</summary>
public sealed class Curve(params CurveKey[] keys)
{
    private readonly CurveKey[] _keys = [.. keys.OrderBy(key => key.Time)];

    /// <summary>Returns the value at a time; 0 if there are no keys. An infinite slope keeps the earlier key's value until the next key.</summary>
    public float Evaluate(float time)
    {
        if (_keys.Length == 0)
            return 0f;
        if (!(time > _keys[0].Time))
            return _keys[0].Value;
        if (time >= _keys[^1].Time)
            return _keys[^1].Value;

        int next = 1;
        while (_keys[next].Time <= time)
            next++;
        var (a, b) = (_keys[next - 1], _keys[next]);
        if (!float.IsFinite(a.SlopeOut) || !float.IsFinite(b.SlopeIn))
            return a.Value;

        float span = b.Time - a.Time;
        float x = (time - a.Time) / span;
        float rise = Cubic.Share(x);
        return a.Value + rise * (b.Value - a.Value) + span * (Cubic.Start(x) * a.SlopeOut + Cubic.End(x) * b.SlopeIn);
    }
}
