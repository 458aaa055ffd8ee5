using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>The base of dialogs that are confirmed with one button and closed with another.</summary>
public class LuTwoButtonDialogView : ZoSceneView
{
    [FromTemplate] public RichLabel? TitleText { get; private set; }
    [FromTemplate] public RichLabel? BodyText { get; private set; }
    [FromTemplate] public ZoButton? ActionButton { get; private set; }
    [FromTemplate] public ZoButton? CancelButton { get; private set; }

    /// <summary>Closes the dialog when the player clicks outside it.</summary>
    [FromTemplate] public ZoInvisibleButton? InvisibleCancelButton { get; private set; }

    public Label? ActionButtonText { get; private set; }
    public Label? CancelButtonText { get; private set; }

    public void Activate(object? unused) => Activate();

    protected override void DoAwake()
    {
        if (ActionButton is not null)
        {
            ActionButtonText = GetTextComponent(ActionButton);
            RegisterButton(ActionButton);
        }
        if (CancelButton is not null)
        {
            CancelButtonText = GetTextComponent(CancelButton);
            RegisterButton(CancelButton);
        }
        if (InvisibleCancelButton is not null)
            RegisterButton(InvisibleCancelButton);
    }
}
