/*
 * Polls a playable animation at each step, in an order of tests that decides which state wins.
 */
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Zorlane.Engine.Core;

public static partial class ZoYield
{
    /// <summary>Waits for the end of a playable animation. Its animator may be switched off meanwhile.</summary>
    public sealed class ZoWaitForPlayableAnimation : ZoPoolableYieldInstruction<ZoWaitForPlayableAnimation>
    {
        public ZoPlayableAnimation Animation { get; set; }
        public HostObject? Context { get; set; }

        public override bool Step(bool immediateStep)
        {
            // Comes first, so an animation that is no longer valid ends the wait and isn't queried
            // further.
            if (!Animation.IsValid())
                return false;
            // Tested before the play state, so a repeating animation keeps the loop waiting even
            // while paused.
            if (Animation.IsInfiniteRepeating())
                return true;
            // A paused animation counts as ended, even before its last frame.
            return Animation.GetPlayState() != PlayState.Paused && !Animation.IsAtEnd();
        }

        public override void Dispose()
        {
            Animation = default;
            Context = null;
            base.Dispose();
        }

        public override string ToString() => "WaitForPlayableAnimation";
    }
}
