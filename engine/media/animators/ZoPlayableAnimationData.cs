using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>An animation as given in content: a clip, a timeline, a director or one of our own clip assets, and its target.</summary>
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
