namespace Zorlane.Engine.Core;

/// <summary>
/// Marks an object as returned to its pool, so that returning it needs no search. Only for classes with a single pool, which
/// alone sets the mark.
/// </summary>
public interface IZoPooled
{
    bool IsPooled { get; set; }
}
