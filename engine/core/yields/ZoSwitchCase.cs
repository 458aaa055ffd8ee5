/*
 * Carries the number of the next case, which ZoYield.SwitchCase sets after taking the instruction
 * from the pool and Dispose resets to 0.
 */
namespace Zorlane.Engine.Core;

public static partial class ZoYield
{
    /// <summary>Sets the next case of a switch loop.</summary>
    public sealed class ZoSwitchCase : ZoPoolableYieldInstruction<ZoSwitchCase>
    {
        public int NextCase { get; set; }

        public override bool EndsChain => true;

        public override void Dispose()
        {
            NextCase = 0;
            base.Dispose();
        }

        public override string ToString() => "SwitchCase";
    }
}
