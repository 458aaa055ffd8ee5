/*
 * Draws one picture or line per case and reads the finished vertices back, four for each quad. The
 * window's middle is at pixel 680 and a square has 100 pixels, so positions can be worked out by
 * hand. Sprite descriptions and pages are put into the package first, then a template uses them,
 * then a step fills the drawn list.
 */
using System.Linq;
using System.Numerics;

namespace Zorlane.Host.Tests;

/// <summary>Tests the quads of a picture, in tenths of a square from its middle: "left,bottom right,top".</summary>
public sealed class PictureTests : HostTest
{
    // 10 pixels per square. The sprite is one square, and its page has 100 x 100 pixels.
    private const string Baked = """{ "page": "Art/page.png", "at": [10, 20, 10, 10], "size": [1, 1] }""";
    /// <summary>
    /// The left half of the square was empty and isn't on the page, which holds 5 x 10 pixels. The
    /// quad must cover just the right half.
    /// </summary>
    private const string Trimmed = """{ "page": "Art/page.png", "at": [10, 20, 5, 10], "size": [1, 1], "trimmed": [0.5, 0, 0, 0] }""";
    /// <summary>
    /// The cuts split the page's 30 pixels into thirds, while the borders are drawn 0.5 squares
    /// wide. At a height of 1 the two borders use it up, so the middle row vanishes and 6 of 9
    /// quads are left.
    /// </summary>
    private const string Frame = """{ "page": "Art/page.png", "at": [0, 0, 30, 30], "size": [3, 3], "cut": [10, 10, 10, 10], "borders": [0.5, 0.5, 0.5, 0.5] }""";

    [TestCase(Baked, "", "-5,-5 5,5", TestName = "Whole")]
    [TestCase(Trimmed, "", "0,-5 5,5", TestName = "Without its empty margin")]
    [TestCase(Baked, """, "Size": [2, 1]""", "-10,-5 10,5", TestName = "Stretched")]
    [TestCase(Baked, """, "Fill": 0.3""", "-5,-5 -2,5", TestName = "Filled from the left")]
    [TestCase(Baked, """, "Fill": 0""", "", TestName = "Empty")]
    [TestCase(Baked, """, "Fill": 0.5, "FillFrom": "Ring" """, "0,-5 5,5; 0,-5 5,0", TestName = "Half a ring is the right half")]
    [TestCase(Frame, """, "Size": [2, 1]""", "-10,0 -5,5; -5,0 5,5; 5,0 10,5; -10,-5 -5,0; -5,-5 5,0; 5,-5 10,0", TestName = "Borders keep their width; no height is left between them")]
    public void Shapes(string baked, string fields, string expected)
    {
        // The host already exists here, so the files need a Rescan before the template may name
        // them. The extra fields go straight behind "Sprite" and bring their own leading comma.
        _package.Add("Assets/Art/it.svg", baked).Add("Assets/Art/page.png", PngSamples.MakePage(100, 100));
        _test.Host.Files.Rescan();
        _test.Read($$"""{ "name": "it", "Picture": { "Sprite": "Art/it.svg"{{fields}} } }""");
        _test.Step();
        Assert.That(_test.Errors, Is.Empty);

        var quads = _test.Drawn.Vertices.ToArray().Chunk(4).Select(quad =>
        {
            // Only the bounds of a quad are compared, so quads of a ring may seem to overlap in
            // the text.
            var corners = quad.Select(vertex => (vertex.Pixels - new Vector2(680)) / 10).ToList();
            return FormattableString.Invariant($"{corners.Min(c => c.X):0},{corners.Min(c => c.Y):0} {corners.Max(c => c.X):0},{corners.Max(c => c.Y):0}");
        });
        Assert.That(string.Join("; ", quads), Is.EqualTo(expected));
    }

    [Test]
    public void ALineRepeatsItsTextureAlongTheWorldsAxes()
    {
        var it = _test.Read("""{ "name": "line", "at": [1, 0], "angle": 45, "scale": 3, "Line": { "StartWidth": 1, "EndWidth": 0.5 } }""");
        var line = it.Get<Line>()!;
        line.End = new Vector3(0, 4, 0);
        line.Materials[0].Texture = new Texture(20, 10, new byte[800]);
        _test.Step();
        var quad = _test.Drawn.Vertices;
        // The line runs from x = 1 straight up by 4 squares: the object's angle and scale don't
        // count. Half the widths, 50 and 25 pixels, lie to either side of x = 780.
        Assert.That((quad[0].Pixels, quad[2].Pixels), Is.EqualTo((new Vector2(830, 680), new Vector2(755, 1080))));
        // At a width of 1 the 20 x 10 texture is 2 squares long, so it fits twice into 4.
        Assert.That((quad[0].Texture, quad[2].Texture), Is.EqualTo((new Vector2(0, 1), new Vector2(2, 0))));
    }

    [Test]
    public void OwnMaterialsAreCopies()
    {
        var shared = new Material("Sprite");
        var (a, b) = (_test.Host.Scenes.Create("a").Add<Picture>(), _test.Host.Scenes.Create("b").Add<Picture>());
        (a.Size, b.Size, a.Material, b.Material) = (Vector2.One, Vector2.One, shared, shared);
        // Asking for Materials gives "a" its own copy, so the shared one stays white for "b". Red
        // is the lowest byte of a vertex color.
        a.Materials[0].Color = new Color(1, 0, 0);
        _test.Step();
        Assert.That((_test.Drawn.Vertices[0].Color, _test.Drawn.Vertices[4].Color), Is.EqualTo((0xFF0000FF, 0xFFFFFFFF)));
    }
}
