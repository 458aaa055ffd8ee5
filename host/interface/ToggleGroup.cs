namespace Zorlane.Host;

/// <summary>Switches all other toggles off when one of them is switched on.</summary>
public sealed class ToggleGroup : Component
{
    [FromTemplate] public bool AllowAllOff { get; set; }

    internal List<Toggle> Members { get; } = [];

    internal bool HasOther(Toggle than) => Members.Exists(member => member != than && member.IsOn);

    internal void SwitchOffOthers(Toggle than)
    {
        // The listeners of a change may switch toggles on and off again, or destroy them.
        foreach (var member in Members.ToArray())
        {
            if (member != than && than.IsOn)
                member.IsOn = false;
        }
    }
}
