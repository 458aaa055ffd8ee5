using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>What plays an animation: a playable of a graph, a director, or a standalone behaviour.</summary>
public interface IZoPlayable
{
    bool IsValid();
    void SetSpeed(double value);
    double GetSpeed();
    double GetDuration();
    void SetTime(double time);
    double GetTime();

    /// <summary>The playable's graph-side identity; like <see cref="GetPlayable"/> it is there for the host's playables only.</summary>
    Playable? GetHandle();

    bool IsHostPlayable();
    Playable? GetPlayable();
    PlayState GetPlayState();
    void SetPlayState(PlayState state);
    void Evaluate(double deltaTime);
    void Destroy();
}
