using System.Linq;
using System.Numerics;
using System.Text;

namespace Zorlane.Host.Tests;

/// <summary>Tests texts in a font whose letters are all half as wide as high. A and V are 0.1 closer.</summary>
public sealed class TextLayoutTests : HostTest
{
    private protected override PackageFolder Fill(PackageFolder package)
    {
        var glyphs = new StringBuilder();
        for (char c = ' '; c <= 'z'; c++)
            glyphs.Append(c > ' ' ? $"{(int)c}, 0, 0, 5, 8, 0, 8, 5," : $"{(int)c}, 0, 0, 0, 0, 0, 0, 5,");
        string font = $$"""{ "page": "Fonts/roboto-bold.png", "size": 10, "ascent": 8, "descent": 2, "glyphs": [{{glyphs.ToString().TrimEnd(',')}}], "kerning": [65, 86, -1] }""";
        return package.Add("Assets/Fonts/roboto-bold.font", font).Add("Assets/Fonts/roboto-bold.png", PngSamples.Grey8);
    }

    // Each letter as "line@left" in tenths of a square, relative to the object.
    [TestCase("ab", "0@-5 0@0", TestName = "A text stands around its object")]
    [TestCase("AVA", "0@-7 0@-3 0@2", TestName = "Pairs of letters are kerned")]
    [TestCase("a\nbc", "0@-3 1@-5 1@0", TestName = "Each line is centred by itself")]
    [TestCase("aü", "0@-5 0@0", TestName = "A character that the font lacks is shown as a question mark")]
    [TestCase("a\u202fbc", "0@-10 0@0 0@5", TestName = "A space that the font lacks is shown as a space")]
    public void Plain(string text, string expected) =>
        Assert.That(Place($$"""{ "name": "text", "Label": { "Size": 1, "Text": "{{text.Replace("\n", "\\n", StringComparison.Ordinal)}}" } }"""), Is.EqualTo(expected));

    [TestCase("aa bb", "0@-10 0@-5 1@-10 1@-5", TestName = "Wraps at a space")]
    [TestCase("aaaaa b", "0@-10 0@-5 0@0 0@5 1@-10 1@0", TestName = "Wraps within a word that no line can hold")]
    [TestCase("a a a b", "0@-10 0@0 1@-10 1@0", 3f, TestName = "Lines are about equally long")]
    public void Wrapped(string text, string expected, float width = 2f) =>
        Assert.That(Place(FormattableString.Invariant($$"""{ "name": "text", "at": [{{width / 2 - 1}}, 0], "Rectangle": { "Size": [{{width}}, 2] }, "Label": { "Size": 1, "Align": [0, 1], "Text": "{{text}}" } }""")), Is.EqualTo(expected));

    [TestCase("abc", "0@-10 0@-5 0@0", TestName = "A number that fits keeps its size")]
    [TestCase("aaa aaaa", "0@-10 0@-8 0@-5 0@0 0@2 0@5 0@7", TestName = "A number of any length stays on one line")]
    public void Shrinking(string text, string expected) =>
        Assert.That(Place($$"""{ "name": "text", "Rectangle": { "Size": [2, 2] }, "Label": { "Size": 1, "Align": [0, 0.5], "Shrinks": true, "Text": "{{text}}" } }"""), Is.EqualTo(expected));

    [Test]
    public void AScrollViewCutsLettersToo()
    {
        _test.Read("""{ "name": "view", "Rectangle": { "Size": [0.4, 2] }, "ScrollView": {}, "children": [ { "name": "text", "Label": { "Size": 1, "Text": "abc" } } ] }""");
        _test.Step();
        var places = _test.Drawn.Vertices.ToArray().Select(static vertex => vertex.Pixels.X).ToList();
        Assert.That((places.Min(), places.Max()), Is.EqualTo((660f, 700f)));
    }

    [TestCase("<b>a</b>", 1, TestName = "Tags are not shown")]
    [TestCase("a<b", 3, TestName = "Anything but a tag is text")]
    [TestCase("</i>", 4, TestName = "An end without a beginning is text")]
    [TestCase("<size=200%><color=#ff0000>a</color></size>a", 2, TestName = "Tags can be nested")]
    public void Rich(string text, int letters)
    {
        Place($$"""{ "name": "text", "RichLabel": { "Size": 1, "Text": "{{text}}" } }""");
        Assert.That(_test.Drawn.Vertices.Length / 4, Is.EqualTo(letters));
    }

    [Test]
    public void TagsChangeSizeAndColour()
    {
        Place("""{ "name": "text", "RichLabel": { "Size": 1, "Color": "#0000ff80", "Text": "a<size=200%><color=#ff0000>b</color></size>" } }""");
        var quads = _test.Drawn.Vertices;
        float HeightOf(int letter) => _test.Drawn.Vertices[letter * 4 + 1].Pixels.Y - _test.Drawn.Vertices[letter * 4].Pixels.Y;
        Assert.That((HeightOf(0), HeightOf(1)), Is.EqualTo((80f, 160f)));
        Assert.That((quads[0].Color, quads[4].Color), Is.EqualTo((0x80800000, 0x80000080)), "Alpha is the text's");
    }

    private string Place(string template)
    {
        _test.Read(template);
        _test.Step();
        Assert.That(_test.Errors, Is.Empty);
        return string.Join(' ', _test.Drawn.Vertices.ToArray().Chunk(4).Select(quad => quad[0].Pixels - new Vector2(680))
            .GroupBy(low => low.Y).SelectMany((line, number) => line.Select(low => FormattableString.Invariant($"{number}@{MathF.Floor(low.X / 10 + 0.01f)}"))));
    }
}
