namespace Zorlane.Engine.Media;

/// <summary>A text shown to the player: written in English, translated by keys.</summary>
public interface IZoDisplayText
{
    string? LocalizedText { get; }
    string? EnglishText { get; set; }

    /// <summary>Names a text that several places share.</summary>
    string? TextKey { get; set; }

    /// <summary>Names the text of this one place.</summary>
    string? FieldKey { get; }

    string? GetLocalizedText(bool fallbackToEnglish);
    string? GetEnglishPreviewText();
    void Set(IZoDisplayText dna);
    bool HasTextKey();
    string? GetKeyUsedInConfig();
    void ApplyModifiedProperties(object? parentFile);
    void Reset();
}
