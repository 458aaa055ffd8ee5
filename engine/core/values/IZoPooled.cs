namespace Zorlane.Engine.Core;

/// <summary>
/// Lets an object carry the mark that it lies in its pool, so that returning it needs no search. For classes that have
/// one pool only, which alone sets the mark.
/// </summary>
public interface IZoPooled
{
    bool IsPooled { get; set; }
}
