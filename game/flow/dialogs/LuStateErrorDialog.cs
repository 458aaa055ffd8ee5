using Lumbrel.Data;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;

namespace Lumbrel.Flow;

/// <summary>Reports an error to the player.</summary>
public sealed class LuStateErrorDialog(string title, string message) : LuDialogState<LuErrorDialogView>(LuGameConfig.Dialogs.ErrorDialog.ValueNotNull)
{
    public override string GetName() => "Error Dialog";

    public override ZoYieldInstruction? DoProcessButtonClick(IZoButton button) =>
        button == DialogView.CloseButton ? CloseDialog(null) : base.DoProcessButtonClick(button);

    protected override void ActivateDialogView(LuErrorDialogView dialogView)
    {
        dialogView.Activate();
        dialogView.DialogTitle.Text = title;
        dialogView.DialogBody.Text = message;
    }
}
