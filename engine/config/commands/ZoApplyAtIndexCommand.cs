/*
 * Pairs a list index with the JSON to merge into the element there; the constructor with arguments
 * sets both as defaults that apply at once.
 */
namespace Zorlane.Engine.Config;

/// <summary>Merges content into an element of a list.</summary>
public sealed class ZoApplyAtIndexCommand : ZoCommand
{
    public readonly ZoReadonlyInt Index = new(ZoValidityChecks.NotEmpty);
    public readonly ZoJsonValue Content = new();

    public ZoApplyAtIndexCommand()
    {
    }

    public ZoApplyAtIndexCommand(int index, ZoJsonNode content)
    {
        Index.SetDefault(index, applyNow: true);
        Content.SetDefault(content, applyNow: true);
    }
}
