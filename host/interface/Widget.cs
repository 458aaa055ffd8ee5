using System.Numerics;

namespace Zorlane.Host;

/// <summary>Receives pointer events over its <see cref="Rectangle"/>. Used by itself, this class blocks what is behind it.</summary>
public class Widget : Component, IPointerTarget
{
    /// <summary>Null until the widget first appears, because its animator may begin in another state.</summary>
    private Mood? _shown;

    private Sprite? _normal;
    private bool _isUnderPointer;
    private bool _isHeld;

    private enum Mood { Normal, Highlighted, Pressed, Disabled }

    /// <summary>Raised when the widget is pressed although it can't react.</summary>
    public event Action? Refused;

    [FromTemplate]
    public bool Interactable
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    } = true;

    public bool CanReact => Interactable && EnabledInTree;

    /// <summary>False if the player sees what lies behind the widget instead of the widget.</summary>
    public virtual bool IsSeen => true;

    /// <summary>
    /// True if a press only puts the widget away, and the player may soon want to press what lies behind it. Such a press is a click
    /// wherever in the window it ends.
    /// </summary>
    [FromTemplate] public bool IsNotice { get; set; }

    /// <summary>True if a press can't be taken back, as one that ends a match. Hammering never hits such a widget when it appears.</summary>
    [FromTemplate] public bool IsFinal { get; set; }

    /// <summary>How the widget reacts visibly to the pointer.</summary>
    [FromTemplate] public WidgetLook Look { get; set; }

    /// <summary>For the look Sprites: the picture that changes. In a mood without a sprite below, the picture shows its original one.</summary>
    [FromTemplate] public Picture? Face { get; set; }

    [FromTemplate] public Sprite? Highlighted { get; set; }

    [FromTemplate] public Sprite? Pressed { get; set; }

    [FromTemplate] public Sprite? Disabled { get; set; }

    /// <summary>For the look Animation: enters the state "Normal", "Highlighted", "Pressed" or "Disabled" at each change.</summary>
    [FromTemplate] public Animator? Animator { get; set; }

    /// <summary>Also called while the widget can't react; then only its look changes.</summary>
    public virtual void OnPointer(PointerEvent e)
    {
        if (e.Kind is PointerEventKind.Enter or PointerEventKind.Exit)
            _isUnderPointer = e.Kind == PointerEventKind.Enter;
        else if (e is { Kind: PointerEventKind.Down or PointerEventKind.Up, Button: 0 })
            _isHeld = e.Kind == PointerEventKind.Down;
        Refresh();
        if (e is { Kind: PointerEventKind.Down, Button: 0 } && !CanReact)
            Refused?.Invoke();
    }

    internal override void Join()
    {
        Host.Layout.Widgets.Add(this);
        Refresh();
    }

    internal override void Leave()
    {
        Host.Layout.Widgets.Remove(this);
        _isUnderPointer = _isHeld = false;
        Refresh();
    }

    /// <summary>Returns true if a pixel of the window lies in the widget.</summary>
    internal bool IsUnder(Vector2 pixels, in Matrix3x2 toPixels) => Transform is Rectangle rectangle
        && Matrix3x2.Invert(Pen.Flatten(rectangle.World) * toPixels, out var back) && rectangle.Holds(Vector2.Transform(pixels, back));

    /// <summary>Updates the look if the mood has changed.</summary>
    internal virtual void Refresh()
    {
        if (Look == WidgetLook.None || !IsAwake)
            return;
        var mood = !CanReact && EnabledInTree ? Mood.Disabled : !_isUnderPointer ? Mood.Normal : _isHeld ? Mood.Pressed : Mood.Highlighted;
        if (mood == _shown)
            return;
        if (Look == WidgetLook.Sprites && Face.IsAlive())
        {
            if (_shown is null or Mood.Normal)
                _normal = Face.Sprite;
            Face.Sprite = mood switch
            {
                Mood.Normal => null,
                Mood.Highlighted => Highlighted,
                Mood.Pressed => Pressed,
                Mood.Disabled => Disabled,
            } ?? _normal;
        }
        else if (Look == WidgetLook.Animation && Animator.IsAlive() && Animator.States is not null)
            Animator.Play(NameHash.Of(mood.ToString()));
        _shown = mood;
    }
}
