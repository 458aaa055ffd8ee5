namespace Zorlane.Engine.Core;

public static partial class ZoYield
{
    /// <summary>Holds its loop back until the next step.</summary>
    public sealed class ZoContinueYieldInstruction : ZoPoolableYieldInstruction<ZoContinueYieldInstruction>
    {
        public override bool Step(bool immediateStep) => immediateStep;

        public override string ToString() => "Continue";
    }
}
