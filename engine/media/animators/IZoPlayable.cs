using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Plays an animation: a playable of a graph, a director, or a standalone behaviour.</summary>
public interface IZoPlayable
{
    bool IsValid();
    void SetSpeed(double value);
    double GetSpeed();
    double GetDuration();
    void SetTime(double time);
    double GetTime();

    /// <summary>
    /// The playable's identity in the graph. Like <see cref="GetPlayable"/>, it only exists for the host's playables.
    /// </summary>
    Playable? GetHandle();

    bool IsHostPlayable();
    Playable? GetPlayable();
    PlayState GetPlayState();
    void SetPlayState(PlayState state);
    void Evaluate(double deltaTime);
    void Destroy();
}
