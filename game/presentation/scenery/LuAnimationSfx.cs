using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>The sounds of an animated character.</summary>
public sealed class LuAnimationSfx : Asset
{
    /// <summary>Each one has the name of its ground's tag.</summary>
    [FromTemplate] public List<ZoAudioClip>? Footsteps;

    [FromTemplate] public ZoAudioClip? LeapSfx, ThumbsUpSfx, ClapSfx;
}
