/*
 * Pairs a list position with the JSON of the element to insert there; the constructor with
 * arguments sets both as defaults that apply at once.
 */
namespace Zorlane.Engine.Config;

/// <summary>Inserts a new element into a list.</summary>
public sealed class ZoInsertAtIndexCommand : ZoCommand
{
    public readonly ZoReadonlyInt Index = new(ZoValidityChecks.Positive);
    public readonly ZoJsonValue Content = new();

    public ZoInsertAtIndexCommand()
    {
    }

    public ZoInsertAtIndexCommand(int index, ZoJsonNode content)
    {
        Index.SetDefault(index, applyNow: true);
        Content.SetDefault(content, applyNow: true);
    }
}
