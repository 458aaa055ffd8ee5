using Zorlane.Engine.Config;

namespace Lumbrel.Backend;

/// <summary>When the game was installed. Of several known dates the earliest counts; the minimum date stands for "not known".</summary>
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
