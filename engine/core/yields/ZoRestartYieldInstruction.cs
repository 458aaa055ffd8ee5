namespace Zorlane.Engine.Core;

public static partial class ZoYield
{
    /// <summary>Makes the controller start the body from its beginning.</summary>
    public sealed class ZoRestartYieldInstruction : ZoPoolableYieldInstruction<ZoRestartYieldInstruction>
    {
        public override bool EndsChain => true;

        public override string ToString() => "Restart";
    }
}
