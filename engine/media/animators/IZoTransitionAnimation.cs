using Zorlane.Engine.Core;

namespace Zorlane.Engine.Media;

/// <summary>Something below a scene view that comes in and goes out with it.</summary>
public interface IZoTransitionAnimation
{
    /// <summary>The component's own switch; its view passes over one that is off.</summary>
    bool enabled { get; set; }

    ZoYieldInstruction StartTransitionIn();
    ZoYieldInstruction StartTransitionOut();

    /// <summary>Shows the end of coming in without playing it.</summary>
    void SetTransitionIn();

    /// <summary>Shows the end of going out without playing it.</summary>
    void SetTransitionOut();
}
