using System.Linq;
using System.Text.Json;
using Lumbrel.Content.Fonts;
using SkiaSharp;

namespace Lumbrel.Content.Tests;

public sealed class FontTests : TrialTest
{
    [Test]
    public void BakesFieldWidthsAndKerning()
    {
        _trial.Write("Fonts/a.font", """{ "file": "Roboto-Black.ttf", "characters": ["A-B", " VI"] } // few""");
        Assert.That(_trial.Run([NewStep()]), Is.Empty);

        var form = JsonDocument.Parse(_trial.Made("Fonts/a.font")).RootElement;
        float[][] glyphs = [.. form.GetProperty("glyphs").EnumerateArray().Select(number => number.GetSingle()).Chunk(8)];
        Assert.That(glyphs.Select(glyph => (char)glyph[0]), Is.EqualTo(" ABIV"));
        Assert.That(glyphs[0][7], Is.GreaterThan(10), "a blank has a width and no box");

        float[][] kerning = [.. form.GetProperty("kerning").EnumerateArray().Select(number => number.GetSingle()).Chunk(3)];
        Assert.That(kerning.Single(pair => pair[0] == 'A' && pair[1] == 'V')[2], Is.LessThan(-1));
        Assert.That(kerning.Any(pair => pair[0] == 'I' && pair[1] == 'I'), Is.False);

        // The I is a single vertical stem. From the left side of its box the field rises evenly by 127.5 in 10 pixels, to 128 on
        // the outline.
        using var page = SKBitmap.Decode(_trial.Made("Fonts/a.png"));
        float[] stem = glyphs[3];
        int row = (int)(stem[2] + (stem[4] / 2));
        int[] climb = [.. Enumerable.Range(0, 12).Select(x => (int)page.GetPixel((int)stem[1] + x, row).Red)];
        Assert.That(climb.Zip(climb.Skip(1), (first, second) => second - first), Is.All.EqualTo(12.75).Within(1.3));
        Assert.That(climb[0], Is.LessThan(14));
    }

    [Test]
    public void RefusesWhatTheFontLacks()
    {
        _trial.Write("Fonts/a.font", """{ "file": "Roboto-Black.ttf", "characters": ["A→"] }""");
        _trial.Write("Fonts/b.font", """{ "file": "Robot.ttf", "characters": ["A"] }""");
        Assert.That(_trial.Run([NewStep()]).Select(Trial.TextOf), Is.EqualTo(new[]
        {
            "Fonts/a.font:1 characters \"→\" (U+2192) isn't in Roboto-Black.ttf",
            "Fonts/b.font:1 file the fonts' package has no \"Robot.ttf\"",
        }));
    }

    private static FontStep NewStep() => new((string)AppContext.GetData("Lumbrel.Fonts")!);
}
