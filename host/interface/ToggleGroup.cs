namespace Zorlane.Host;

/// <summary>A group of toggles of which only one can be on.</summary>
public sealed class ToggleGroup : Component
{
    [FromTemplate] public bool AllowAllOff { get; set; }

    internal List<Toggle> Members { get; } = [];

    internal bool HasOther(Toggle than) => Members.Exists(member => member != than && member.IsOn);

    internal void SwitchOffOthers(Toggle than)
    {
        // Handlers of Changed may switch toggles on and off again, or destroy them.
        foreach (var member in Members.ToArray())
        {
            if (member != than && than.IsOn)
                member.IsOn = false;
        }
    }
}
