namespace Zorlane.Host;

public class Widget : Component, IPointerTarget
{
    [FromTemplate] public bool Interactable { get; set; } = default!;
    public bool CanReact { get; } = default!;
    public virtual void OnPointer(PointerEvent e) { }
    [FromTemplate] public WidgetLook Look { get; set; } = default!;
    [FromTemplate] public Picture? Face { get; set; } = default!;
    [FromTemplate] public Sprite? Highlighted { get; set; } = default!;
    [FromTemplate] public Sprite? Pressed { get; set; } = default!;
    [FromTemplate] public Sprite? Disabled { get; set; } = default!;
    [FromTemplate] public Animator? Animator { get; set; } = default!;
}
