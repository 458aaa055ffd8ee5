namespace Zorlane.Engine.Media;

/// <summary>A text shown to the player: written in English, translated by keys.</summary>
public interface IZoDisplayText
{
    string? LocalizedText { get; }
    string? EnglishText { get; set; }

    /// <summary>The key of a text that is used in several places.</summary>
    string? TextKey { get; set; }

    /// <summary>The key of the text in this one place.</summary>
    string? FieldKey { get; }

    string? GetLocalizedText(bool fallbackToEnglish);
    string? GetEnglishPreviewText();
    void Set(IZoDisplayText dna);
    bool HasTextKey();
    string? GetKeyUsedInConfig();
    void ApplyModifiedProperties(object? parentFile);
    void Reset();
}
