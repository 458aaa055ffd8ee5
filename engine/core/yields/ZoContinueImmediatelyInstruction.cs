/*
 * Overrides only its text, so stepping and pooling are inherited from the base classes.
 */
namespace Zorlane.Engine.Core;

public static partial class ZoYield
{
    /// <summary>Is done at once.</summary>
    public sealed class ZoContinueImmediatelyInstruction : ZoPoolableYieldInstruction<ZoContinueImmediatelyInstruction>
    {
        public override string ToString() => "ContinueImmediately";
    }
}
