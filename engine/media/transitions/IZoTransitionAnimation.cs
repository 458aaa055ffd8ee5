using Zorlane.Engine.Core;

namespace Zorlane.Engine.Media;

/// <summary>Shows an object with an animation and hides it again.</summary>
public interface IZoTransitionAnimation
{
    bool enabled { get; set; }
    ZoYieldInstruction StartTransitionIn();
    ZoYieldInstruction StartTransitionOut();

    /// <summary>Sets the state after the entry without playing the animation.</summary>
    void SetTransitionIn();

    /// <summary>Sets the state after the exit without playing the animation.</summary>
    void SetTransitionOut();
}
