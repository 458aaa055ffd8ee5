namespace Zorlane.Host;

public class Toggle : Widget
{
    /// <summary>True while the toggle is on. The last toggle of a group that is on can't be switched off, unless the group allows it.</summary>
    [FromTemplate]
    public bool IsOn
    {
        get;
        set
        {
            if (field == value || (!value && EnabledInGroup is { AllowAllOff: false } group && !group.HasOther(this)))
                return;
            field = value;
            ShowMark();
            if (value)
                EnabledInGroup?.SwitchOffOthers(this);
        }
    }

    /// <summary>Visible while the toggle is on.</summary>
    [FromTemplate] public Drawable? Mark { get; set; }

    [FromTemplate] public ToggleGroup? Group { get; set; }

    // The template sets the fields one by one, so the group only counts once the toggle is enabled.
    private ToggleGroup? EnabledInGroup => IsSwitchedOn && Group.IsAlive() ? Group : null;

    public override void OnPointer(PointerEvent e)
    {
        base.OnPointer(e);
        if (e is { Kind: PointerEventKind.Click, Button: 0 } && CanReact)
            IsOn = !IsOn;
    }

    internal override void Join()
    {
        base.Join();
        if (Group.IsAlive())
            Group.Members.Add(this);
        ShowMark();
    }

    internal override void Leave()
    {
        Group?.Members.Remove(this);
        base.Leave();
    }

    private void ShowMark()
    {
        if (IsAwake && Mark.IsAlive())
            Mark.Enabled = IsOn;
    }
}
