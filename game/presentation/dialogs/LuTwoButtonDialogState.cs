using Zorlane.Engine.Core;
using Zorlane.Engine.Media;

namespace Lumbrel.Presentation;

/// <summary>A dialog that is confirmed with its action button, or closed with a cancel button or Escape.</summary>
public abstract class LuTwoButtonDialogState<T>(ZoScene dialogScene) : LuDialogState<T>(dialogScene) where T : LuTwoButtonDialogView
{
    /// <summary>The result of the action button. It differs for each class of view.</summary>
    public static readonly object ActionButtonPressed = new();

    /// <summary>The result of closing the dialog without a confirmation.</summary>
    public static readonly object CancelButtonPressed = new();

    public override ZoYieldInstruction? DoProcessKeys() =>
        ZoInput.Instance.GetKeyDown(ZoInput.AndroidBackButton, consume: true) ? CloseDialog(CancelButtonPressed) : base.DoProcessKeys();

    public override ZoYieldInstruction? DoProcessButtonClick(IZoButton button)
    {
        if (button == DialogView.ActionButton)
            return CloseDialog(ActionButtonPressed);
        if (button == DialogView.CancelButton || button == DialogView.InvisibleCancelButton)
            return CloseDialog(CancelButtonPressed);
        return base.DoProcessButtonClick(button);
    }
}
