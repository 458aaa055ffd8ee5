using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;

namespace Lumbrel.Flow;

/// <summary>Shown until a task of the back end, or a condition of the caller, is complete.</summary>
public sealed class LuStateWaitDialog : LuDialogState<LuWaitDialogView>
{
    public delegate bool CheckIfCompleteCallback();

    private readonly LuBackgroundTask? _task;
    private readonly CheckIfCompleteCallback? _checkIfComplete;

    public LuStateWaitDialog(LuBackgroundTask task) : base(LuGameConfig.Dialogs.WaitDialog.ValueNotNull) => _task = task;

    public LuStateWaitDialog(CheckIfCompleteCallback checkIfComplete) : base(LuGameConfig.Dialogs.WaitDialog.ValueNotNull) => _checkIfComplete = checkIfComplete;

    public override string GetName() => "LuStateWaitDialog";

    protected override void ActivateDialogView(LuWaitDialogView dialogView) => dialogView.Activate();

    protected override ZoYieldInstruction PostTransitionIn()
    {
        if (_task is { State: LuBackgroundTask.TaskState.NotStarted })
            LuBackEnd.Instance.StartTask(_task, onCompletion: null);
        StartLoop(Monitor, "LuStateWaitDialog", immediateFirstStep: false, ZoLoopPhase.Update);
        return ZoYield.Continue;
    }

    private IEnumerator<ZoYieldInstruction> Monitor()
    {
        while (_task is null ? _checkIfComplete?.Invoke() != true : !_task.IsComplete())
            yield return ZoYield.Continue;
        yield return CloseDialog(_task);
    }
}
