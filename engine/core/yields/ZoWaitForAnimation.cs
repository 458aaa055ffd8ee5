using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Zorlane.Engine.Core;

public static partial class ZoYield
{
    /// <summary>Waits for the end of an animator's state.</summary>
    public sealed class ZoWaitForAnimation : ZoPoolableYieldInstruction<ZoWaitForAnimation>
    {
        public Animator? Animator { get; set; }
        public int AnimStateHash { get; set; }

        // The animator needs one step before a newly requested state becomes its active one.
        public override bool Step(bool immediateStep) => immediateStep || !Animator!.IsStateFinished(AnimStateHash, layerIndex: 0);

        public override void Dispose()
        {
            Animator = null;
            AnimStateHash = 0;
            base.Dispose();
        }

        public override string ToString() => "WaitForAnimation";
    }
}
