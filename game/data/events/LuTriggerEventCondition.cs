using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Waits for one kind of record and stays met until its event fires.</summary>
public abstract class LuTriggerEventCondition : LuEventCondition
{
    protected bool Triggered { get; set; }

    public override bool WasMet(LuGameLogic logic) => Triggered;
    public override float GetProgress() => Triggered ? 1f : 0f;
    public override float GetRequiredProgress() => 1f;
    public override string GetGoalText(float partialProgress, bool useShortText, LuConfigViewTable viewTable) => "";
    public override void ResetProgress() => Triggered = false;
}
