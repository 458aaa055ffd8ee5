/*
 * Returns the suggestion and the full-key mark exactly as they were given at construction.
 */
namespace Zorlane.Engine.Media;

public sealed class ZoSimpleTextKeySuggestion(string suggestion, bool isFullKey) : IZoTextKeySuggestion
{
    public string GetSuggestion() => suggestion;

    public bool HasFullKeySuggestion() => isFullKey;
}
