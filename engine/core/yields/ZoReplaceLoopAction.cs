/*
 * Carries a loop's new body in one of three fields, one for each kind of body, along with the
 * instruction to run first. ZoYield.StopAndReplace passes one body and two nulls to Get.
 */
namespace Zorlane.Engine.Core;

public static partial class ZoYield
{
    /// <summary>Replaces the loop's body.</summary>
    public sealed class ZoReplaceLoopAction : ZoPoolableYieldInstruction<ZoReplaceLoopAction>
    {
        public ZoCoroutine? EnumeratorAction { get; private set; }
        public ZoYieldInstruction? FirstYieldInstruction { get; private set; }
        public ZoSwitchLoop? SwitchAction { get; private set; }
        public ZoUpdateLoop? UpdateAction { get; private set; }

        public override void Dispose()
        {
            EnumeratorAction = null;
            // Only the reference is dropped. The first instruction isn't disposed here.
            FirstYieldInstruction = null;
            SwitchAction = null;
            UpdateAction = null;
            base.Dispose();
        }

        public override string ToString() => "ReplaceLoop";

        internal static ZoReplaceLoopAction Get(ZoCoroutine? routine, ZoSwitchLoop? switchLoop, ZoUpdateLoop? updateLoop, ZoYieldInstruction? first)
        {
            // Fails only if all three bodies are null.
            ZoAssert.AssertIsNotNull((object?)routine ?? (object?)switchLoop ?? updateLoop);
            var instruction = Pool.Get();
            instruction.EnumeratorAction = routine;
            instruction.SwitchAction = switchLoop;
            instruction.UpdateAction = updateLoop;
            // After Get this is never null, because a missing first instruction becomes a pooled
            // ContinueImmediately.
            instruction.FirstYieldInstruction = first ?? ContinueImmediately;
            return instruction;
        }
    }
}
