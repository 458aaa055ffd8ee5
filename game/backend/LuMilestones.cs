using Zorlane.Engine.Config;

namespace Lumbrel.Backend;

/// <summary>Named flags that are never cleared once they are set, even if copies of the profile are merged.</summary>
public sealed class LuMilestones() : ZoDictionary<ZoBool>(ZoValidityChecks.Optional)
{
    public void SetCompleted(string seenFlag)
        => Set(seenFlag, new ZoBool(true).SetMergeRule(ZoMergeRule.Max), ZoValueSource.UnsavedChanges, definesParent: true);

    public bool IsCompleted(string seenFlag) => GetValue(seenFlag, null) is { Value: true };

    public new LuMilestones DisableSync() => (LuMilestones)base.DisableSync();

    /// <summary>Flags that are set stay set, even if another copy says otherwise.</summary>
    protected override void DecodeInternal(ZoJsonNode? node, ZoValueSource source)
    {
        KeepSetFlags();
        base.DecodeInternal(node, source);
        KeepSetFlags();
    }

    private void KeepSetFlags()
    {
        foreach (var flag in Values)
            flag.SetMergeRule(ZoMergeRule.Max);
    }
}
