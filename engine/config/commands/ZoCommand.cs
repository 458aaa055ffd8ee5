namespace Zorlane.Engine.Config;

/// <summary>
/// A change that a later copy of a file makes to a value instead of giving it new content: add to a list, remove a key, change
/// how later copies merge. Each kind of value implements the commands it accepts in <c>ProcessCommand</c>.
/// </summary>
public abstract class ZoCommand : ZoDictionary, IZoCommand
{
    public override bool IsReadonly => true;
}
