namespace Zorlane.Host;

public class Toggle : Widget
{
    /// <summary>Raised when it changes, even by code.</summary>
    public event Action<bool>? Changed;

    /// <summary>Whether the toggle is on. The last one in a group stays on, unless the group allows all to be off.</summary>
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

    /// <summary>Visible while the toggle is on.</summary>
    [FromTemplate] public Drawable? Mark { get; set; }

    [FromTemplate] public ToggleGroup? Group { get; set; }

    // Content fills the fields one after another, so the group only applies after waking.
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
