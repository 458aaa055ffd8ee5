using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>One animation of a playable animator, passed around by value.</summary>
public struct ZoPlayableAnimation
{
    public readonly bool IsValid() => throw new NotImplementedException();
    public readonly bool IsInfiniteRepeating() => throw new NotImplementedException();
    public readonly bool IsAtEnd() => throw new NotImplementedException();
    public readonly PlayState GetPlayState() => throw new NotImplementedException();
}
