namespace Zorlane.Engine.Core;

/// <summary>Lets the owner of loops pause or stop them just by its own condition. Asked at every step.</summary>
public interface IZoLoopRemoteControl
{
    bool IsPausingLoop();
    bool IsStoppingLoop();
}
