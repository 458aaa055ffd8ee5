namespace Zorlane.Host;

/// <summary>A group of toggles of which only one can be on.</summary>
public sealed class ToggleGroup : Component
{
    [FromTemplate] public bool AllowAllOff { get; set; }

    internal List<Toggle> Members { get; } = [];

    internal bool HasOther(Toggle than) => Members.Exists(member => member != than && member.IsOn);

    internal void SwitchOffOthers(Toggle than)
    {
        foreach (var member in Members)
        {
            if (member != than)
                member.IsOn = false;
        }
    }
}
