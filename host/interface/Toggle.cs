namespace Zorlane.Host;

public class Toggle : Widget
{
    /// <summary>Heard when it changes, by code, too.</summary>
    public event Action<bool>? Changed;

    /// <summary>The last one that is on in a group stays on, unless the group allows all to be off.</summary>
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
            Changed?.Invoke(value);
        }
    }

    /// <summary>Shows while it is on.</summary>
    [FromTemplate] public Drawable? Mark { get; set; }

    [FromTemplate] public ToggleGroup? Group { get; set; }

    // Content fills the fields one by one; a group counts from waking on.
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
