using Zorlane.Engine.Config;

namespace Lumbrel.Backend;

/// <summary>
/// The date on which the game was installed. If several dates are known, the earliest counts. The minimum date means "not known".
/// </summary>
public sealed class LuInstallDate : ZoDateTime
{
    public LuInstallDate() : base(DateTime.MaxValue.ToUniversalTime()) => MergeRule = ZoMergeRule.Custom;

    protected override DateTime CustomMerge(DateTime currentValue, DateTime newValue, out bool changed)
    {
        var current = currentValue.ToUniversalTime();
        var other = newValue.ToUniversalTime();
        var unknown = DateTime.MinValue.ToUniversalTime();
        changed = current == unknown || (other != unknown && other < current);
        return changed ? newValue : currentValue;
    }
}
