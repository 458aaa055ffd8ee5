namespace Zorlane.Engine.Core;

/// <summary>Lets the owner of loops pause or stop them through its own state, which is checked at every step.</summary>
public interface IZoLoopRemoteControl
{
    bool IsPausingLoop();
    bool IsStoppingLoop();
}
