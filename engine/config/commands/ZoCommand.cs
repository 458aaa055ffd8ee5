namespace Zorlane.Engine.Config;

/// <summary>
/// Something that a later copy of a file does to a value instead of giving it new content: add to a list, remove a key,
/// change how later copies merge. What a command does stands in the <c>ProcessCommand</c> of the kinds that accept it.
/// </summary>
public abstract class ZoCommand : ZoDictionary, IZoCommand
{
    public override bool IsReadonly => true;
}
