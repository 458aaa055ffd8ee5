using System.Linq;
using System.Text.Json;
using Zorlane.Host;

namespace Lumbrel.Content.Fonts;

/// <summary>
/// Finds texts that are missing. A caption without an English text is an error, because a player would see nothing. A text that
/// another language lacks is shown in English, so it is only a warning, and authors can translate later.
/// </summary>
internal sealed class CaptionStep : IStep
{
    private const string Texts = "StreamingAssets/Config/DisplayText_";
    private const string English = Texts + "en-US.zoconfig";
    private const string Untranslated = "Untranslated/";

    public void Plan(Workshop workshop)
    {
        ContentFile[] authored = [.. workshop.Authored.Where(TextStep.HasTexts)];
        if (authored.FirstOrDefault(file => file.Path == English) is not { } english)
            return;
        ContentFile[] others = [.. workshop.AuthoredIn(Texts).Where(file => file != english)];
        foreach (var file in authored.Except(others))
            workshop.Add(new Job(this, [file, english, .. others], made => Check(file, english, others, made)));
    }

    /// <summary>Returns a warning for each text that a language lacks.</summary>
    public static List<ContentFault> Find(Workshop workshop) =>
        [.. workshop.MadeIn(Untranslated).SelectMany(static made => JsonSerializer.Deserialize<List<ContentFault>>(made.ReadBytes())!)];

    private static void Check(ContentFile file, ContentFile english, ContentFile[] others, JobOutput made)
    {
        var texts = file == english ? ReadTexts(english) : FindCaptions(file, english, made);
        if (texts.Count == 0)
            return;
        var missing = new List<ContentFault>();
        foreach (var other in others)
        {
            HashSet<string> known = [.. ReadTexts(other).Select(static text => text.Name)];
            missing.AddRange(texts.Where(text => !known.Contains(text.Name))
                .Select(text => new ContentFault(file.Path, text.Line, "", $"the text \"{text.Name}\" is shown in English; translate it in {other.Path}")));
        }
        if (missing.Count > 0)
            made.Keep(Untranslated + file.Path, JsonSerializer.SerializeToUtf8Bytes(missing));
    }

    /// <summary>Returns the captions that bring their own English text, and reports those without any.</summary>
    private static List<(string Name, int Line)> FindCaptions(ContentFile file, ContentFile english, JobOutput made)
    {
        var own = new List<(string Name, int Line)>();
        if (!file.ReadText().Contains("\"_textKey\"", StringComparison.Ordinal))
            return own;
        HashSet<string> known = [.. ReadTexts(english).Select(static text => text.Name)];
        foreach (var caption in file.ReadValues())
        {
            if (caption["_textKey"] is not { Kind: JsonValueKind.String } key || known.Contains(key.Text))
                continue;
            if (caption["_englishText"]?.Kind == JsonValueKind.String)
                own.Add((key.Text, key.Line));
            else
                made.Fault(file, key.Line, "", $"the caption \"{key.Text}\" has no text; write it into {English}");
        }
        return own;
    }

    private static List<(string Name, int Line)> ReadTexts(ContentFile language) =>
        Node.Read(language.ReadBytes())["Text"]!.Members.ConvertAll(static text => (text.Name, text.Value.Line));
}
