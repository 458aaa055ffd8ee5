using System.Linq;
using System.Text.Json;
using Lumbrel.Content.Pictures;
using SkiaSharp;

namespace Lumbrel.Content.Tests;

public sealed class PictureTests : TrialTest
{
    [Test]
    public void PictureLiesPremultipliedOnItsPageWithEmptyMargins()
    {
        _trial.Write("Art/dot.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 256 256"><path d="M64 32H192V160H64z" fill="#ff8000" opacity=".5"/></svg>""");
        Assert.That(_trial.Run([new PictureStep()], [new AtlasStep()]), Is.Empty);

        var form = JsonDocument.Parse(_trial.Made("Art/dot.svg")).RootElement;
        int[] at = [.. form.GetProperty("at").EnumerateArray().Select(number => number.GetInt32())];
        Assert.That(at[2..], Is.EqualTo(new[] { 84, 84 }), "80 pixels of ink, 2 empty on each side");
        Assert.That(form.GetProperty("trimmed").EnumerateArray().Select(number => number.GetSingle()),
            Is.EqualTo(new[] { 38 / 160f, 58 / 160f, 38 / 160f, 18 / 160f }).Within(1e-4f));

        using var page = SKBitmap.Decode(_trial.Made("Art/page-0.png"), new SKImageInfo(92, 92, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        var inside = page.GetPixel(at[0] + 40, at[1] + 40);
        Assert.That((inside.Red, inside.Alpha), Is.EqualTo(((byte)128, (byte)128)).Within(1), "colours are multiplied by their alpha");
        Assert.That(page.GetPixel(at[0] + 1, at[1] + 40).Alpha, Is.Zero);

        using var half = SKBitmap.Decode(_trial.Made("Art/page-0.half"));
        Assert.That((half.Width, half.Height), Is.EqualTo((46, 46)), "for small windows");
    }

    [Test]
    public void PicturesThatReachTheirEdgeJoinWithoutASeam()
    {
        _trial.Write("Art/floor.svg", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 256 64"><path d="M0 0H256V64H0z" fill="#fff"/></svg>""");
        Assert.That(_trial.Run([new PictureStep()], [new AtlasStep()]), Is.Empty);
        var form = JsonDocument.Parse(_trial.Made("Art/floor.svg")).RootElement;
        Assert.That(form.GetProperty("at").ToString(), Is.EqualTo("[4, 4, 160, 40]"));
        using var page = SKBitmap.Decode(_trial.Made("Art/page-0.png"));
        Assert.That(page.GetPixel(1, 1).Alpha, Is.EqualTo(255), "the gutter repeats the edge");
    }

    [TestCase("<svg viewBox='0 0 256 256'>\n<path d='M0 0H9V9z'>\n</svg>", "Art/a.svg:3")]
    [TestCase("<svg>\n<path d='M0 0H9V9z'/></svg>", "Art/a.svg:1 viewBox expected \"0 0 WIDTH HEIGHT\", 256 for each board square")]
    [TestCase("<svg viewBox='0 0 256 256'>\n<path d='M0 0H9V9z' fill='url(#glow)'/></svg>", "Art/a.svg:2 fill nothing has the id \"glow\"")]
    [TestCase("<svg viewBox='0 0 256 256'>\n<text>Hi</text></svg>", "Art/a.svg:2 <text> lettering isn't drawn the same everywhere; draw the letters as paths")]
    [TestCase("<svg viewBox='0 0 256 256' data-cut='130'><path d='M0 0H9V9z'/></svg>", "Art/a.svg:1 data-cut 130 from each side leaves nothing between")]
    [TestCase("<svg viewBox='0 0 256 256'><path d='M300 300H320V320z'/></svg>", "Art/a.svg:1  draws nothing")]
    public void RefusesWithLineAndRemedy(string svg, string fault)
    {
        _trial.Write("Art/a.svg", svg.Replace("<svg", "<svg xmlns='http://www.w3.org/2000/svg'"));
        Assert.That(_trial.Run([new PictureStep()]).Select(Trial.TextOf), Is.EqualTo(new[] { fault }).Using<string>((found, expected) => found.StartsWith(expected, StringComparison.Ordinal)));
    }
}
