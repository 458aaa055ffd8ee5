namespace Zorlane.Engine.Media;

/// <summary>Suggests a key for a text that has none yet.</summary>
public interface IZoTextKeySuggestion
{
    string GetSuggestion();
    bool HasFullKeySuggestion();
}
