using System.Linq;
using System.Text.Json;
using Zorlane.Host;

namespace Lumbrel.Content.Fonts;

/// <summary>Finds captions whose key has no English text. A player would see nothing.</summary>
internal sealed class CaptionStep : IStep
{
    private const string Texts = "StreamingAssets/Config/DisplayText_";
    private const string English = Texts + "en-US.zoconfig";

    public void Plan(Workshop workshop)
    {
        ContentFile[] authored = [.. workshop.Authored.Where(TextStep.HasTexts)];
        if (authored.FirstOrDefault(file => file.Path == English) is not { } english)
            return;
        foreach (var file in authored.Where(file => !file.Path.StartsWith(Texts, StringComparison.Ordinal)))
            workshop.Add(new Job(this, [file, english], made => Check(file, english, made)));
    }

    private static void Check(ContentFile file, ContentFile english, JobOutput made)
    {
        if (!file.ReadText().Contains("\"_textKey\"", StringComparison.Ordinal))
            return;
        HashSet<string> known = [.. Node.Read(english.ReadBytes())["Text"]!.Members.Select(static text => text.Name)];
        foreach (var caption in file.ReadValues())
        {
            if (caption["_textKey"] is { Kind: JsonValueKind.String } key && caption["_englishText"]?.Kind != JsonValueKind.String && !known.Contains(key.Text))
                made.Fault(file, key.Line, "", $"the caption \"{key.Text}\" has no text; write it into {English}");
        }
    }
}
