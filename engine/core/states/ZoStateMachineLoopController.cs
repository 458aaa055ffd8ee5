namespace Zorlane.Engine.Core;

/// <summary>Shows the active state's loops below the machine's own.</summary>
public sealed class ZoStateMachineLoopController(string name, ZoStateMachine machine) : ZoLoopController(name, stopOnEmpty: false)
{
    public override string ToLogString(string tabs, ZoLoopStats.StatsFilter statsFilter, string? nameFilter)
    {
        string text = base.ToLogString(tabs, statsFilter, nameFilter);
        if (!machine.HasActiveState)
            return text;

        string gap = statsFilter.HasFlag(ZoLoopStats.StatsFilter.Controllers) ? "\n" + Tabs + Tabs : "";
        var state = machine.ActiveState;
        return text
            + gap + state.Loops.ToLogString(tabs + Tabs, statsFilter, nameFilter)
            + gap + state.InputController.ToLogString(tabs + Tabs, statsFilter, nameFilter);
    }

    public override ZoLoopStats GetLoopStats(ZoLoopStats stats)
    {
        base.GetLoopStats(stats);
        if (machine.HasActiveState)
        {
            machine.ActiveState.Loops.GetLoopStats(stats);
            machine.ActiveState.InputController.GetLoopStats(stats);
        }
        return stats;
    }
}
