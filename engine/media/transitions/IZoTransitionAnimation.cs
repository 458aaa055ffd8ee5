using Zorlane.Engine.Core;

namespace Zorlane.Engine.Media;

/// <summary>Brings something in and takes it out again.</summary>
public interface IZoTransitionAnimation
{
    bool enabled { get; set; }
    ZoYieldInstruction StartTransitionIn();
    ZoYieldInstruction StartTransitionOut();

    /// <summary>Shows how it is when it has come in, without playing it.</summary>
    void SetTransitionIn();

    /// <summary>Shows how it is when it has gone, without playing it.</summary>
    void SetTransitionOut();
}
