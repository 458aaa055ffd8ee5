using Zorlane.Engine.Config;

namespace Lumbrel.Backend;

/// <summary>Named flags that stay set once they are set, also when copies of the profile merge.</summary>
public sealed class LuMilestones() : ZoDictionary<ZoBool>(ZoValidityChecks.Optional)
{
    public void SetCompleted(string seenFlag)
        => Set(seenFlag, new ZoBool(true).SetMergeRule(ZoMergeRule.Max), ZoValueSource.UnsavedChanges, definesParent: true);

    public bool IsCompleted(string seenFlag) => GetValue(seenFlag, null) is { Value: true };

    public new LuMilestones DisableSync() => (LuMilestones)base.DisableSync();

    /// <summary>Flags that come from a file stay set, too, when another copy says otherwise.</summary>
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
