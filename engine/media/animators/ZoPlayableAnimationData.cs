using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>An animation as content names it: a clip, a timeline, a director or a clip asset of our own, and what it acts on.</summary>
public struct ZoPlayableAnimationData
{
    public static readonly HostObject[] Empty = [];

    [FromTemplate(Alone = true)] public HostObject? Animation;
    [FromTemplate] private HostObject[]? _genericBindings;

    public ZoPlayableAnimationData(HostObject? animation, HostObject[]? genericBindings)
    {
        Animation = animation;
        _genericBindings = genericBindings;
    }

    public readonly HostObject[] GenericBindings => _genericBindings ?? Empty;

    public readonly bool HasAnimation() => Animation.IsAlive();
}
