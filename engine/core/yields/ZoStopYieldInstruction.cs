/*
 * Step returns true on every call, so stepping never reports this instruction as done, and
 * EndsChain is true too.
 */
namespace Zorlane.Engine.Core;

public static partial class ZoYield
{
    /// <summary>Makes the controller end the loop.</summary>
    public sealed class ZoStopYieldInstruction : ZoPoolableYieldInstruction<ZoStopYieldInstruction>
    {
        public override bool EndsChain => true;

        public override bool Step(bool immediateStep) => true;

        public override string ToString() => "Stop";
    }
}
