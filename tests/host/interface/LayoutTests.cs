/*
 * Lays out small interfaces in windows of various sizes and compares the rectangles of the drawn
 * items in pixels. The window starts at 400 x 1360, and a test reads its templates, steps the host
 * so that layout and drawing run, and lets Describe turn the result into text. Two tests read
 * places without a step, as those must be right as soon as a value is set. Pixels count from the
 * lower left corner.
 */
using System.Linq;
using System.Numerics;

namespace Zorlane.Host.Tests;

public sealed class LayoutTests : HostTest
{
    /// <summary>
    /// "Corner" hangs on the upper right, one square in from both edges. "Bar" stretches between
    /// the left and right edges, so its width of -2 means two squares less than the screen.
    /// "Middle" has no anchors of its own and sits in the centre of "Bar".
    /// </summary>
    private const string Card = """
        { "name": "Screen", "Rectangle": {}, "Canvas": {}, "children": [
            { "name": "Corner", "at": [-1, -1], "Rectangle": { "AnchorLow": [1, 1], "AnchorHigh": [1, 1], "Size": [1, 1] }, "Picture": {} },
            { "name": "Bar", "Rectangle": { "AnchorLow": [0, 0], "AnchorHigh": [1, 0], "Pivot": [0.5, 0], "Size": [-2, 1] }, "Picture": {},
              "children": [ { "name": "Middle", "Rectangle": { "Size": [0.5, 0.5] }, "Picture": {} } ] } ] }
        """;

    [SetUp]
    public void MakeWindowNarrow() => _test.Resize(400, 1360);

    [Test]
    public void ThingsKeepTheirPlacesWhenTheWindowChanges()
    {
        // A view without a camera is 13.6 squares high, which gives 100 pixels per square, then 50.
        _test.Read(Card);
        _test.Step();
        // The screen is 4 x 13.6 squares. The middle of "Corner" is at (3, 12.6), which gives
        // 250,1210 for its lower left, and "Bar" is 4 - 2 = 2 squares wide.
        Assert.That(Describe(), Is.EqualTo("Corner 250,1210 100x100; Bar 100,0 200x100; Middle 175,25 50x50"));

        _test.Resize(1000, 680);
        _test.Step();
        // Now the screen is 20 squares wide, so "Bar" has 18, or 900 pixels. Sizes in squares stay
        // as they are.
        Assert.That(Describe(), Is.EqualTo("Corner 925,605 50x50; Bar 50,0 900x50; Middle 488,13 25x25"));
    }

    [Test]
    public void PlacesAreRightAtOnce()
    {
        var bar = _test.Read(Card).Transform.Children[1];
        var middle = (Rectangle)bar.Children[0];
        ((Rectangle)bar).Size += new Vector2(0, 2);
        // "Bar" stands on the lower edge at -6.8 and is now 3 high, so its middle is 1.5 above
        // that.
        Assert.That(middle.Position.Y, Is.EqualTo(-6.8f + 1.5f).Within(1e-4));

        middle.Position = new Vector3(1, 2, 0);
        // The offset counts from the middle of "Bar", at (0, -5.3), so the world's (1, 2) becomes
        // (1, 7.3).
        Assert.That(Vector2.Distance(middle.Offset, new Vector2(1, 2 + 6.8f - 1.5f)), Is.LessThan(1e-4));
        middle.SetParent(null);
        Assert.That(Vector3.Distance(middle.Position, new Vector3(1, 2, 0)), Is.LessThan(1e-4));
    }

    [Test]
    public void SettingTheLowerLeftCornerLeavesTheUpperRightOne()
    {
        var bar = (Rectangle)_test.Read(Card).Transform.Children[1];
        Span<Vector3> before = stackalloc Vector3[4], after = stackalloc Vector3[4];
        bar.GetCorners(before);
        // The corner is measured from the lower anchor: of the two squares that "Bar" is narrower,
        // one falls on the left.
        Assert.That(bar.LowerLeft, Is.EqualTo(new Vector2(1, 0)));
        bar.LowerLeft = new Vector2(1.5f, -0.5f);
        bar.GetCorners(after);
        // Corners 0 and 2 are the lower left and the upper right. Moving the first must change
        // size and offset together, or the second would move too.
        Assert.That(Vector3.Distance(after[2], before[2]), Is.LessThan(1e-4));
        Assert.That(Vector3.Distance(after[0], before[0] + new Vector3(0.5f, -0.5f, 0)), Is.LessThan(1e-4));
    }

    [Test]
    public void ARowCentresItsActiveChildren()
    {
        var row = _test.Read("""
            { "name": "row", "Row": { "Step": [2, 0] }, "children": [
                { "name": "a", "Picture": { "Size": [1, 1] } }, { "name": "off", "active": false }, { "name": "b", "Picture": { "Size": [1, 1] } } ] }
            """);
        _test.Step();
        // Two active children with a step of 2 stand at -1 and 1. The inactive one is skipped and
        // keeps its 0.
        Assert.That(row.Transform.Children.Select(child => child.LocalPosition.X), Is.EqualTo(new[] { -1f, 0, 1 }));
        row.Transform.Children[1].Object.Active = true;
        _test.Step();
        Assert.That(row.Transform.Children.Select(child => child.LocalPosition.X), Is.EqualTo(new[] { -2f, 0, 2 }));
    }

    [Test]
    public void ARowThatIsTooShortClosesUp()
    {
        var row = _test.Read("""
            { "name": "row", "Rectangle": { "Size": [3, 1] }, "Row": { "Step": [2, 0] }, "children": [ { "name": "a" }, { "name": "b" }, { "name": "c" } ] }
            """);
        _test.Step();
        // A step of 2 would need 4 squares from the first to the last child, but the row is 3
        // wide, so the step shrinks to 1.
        Assert.That(row.Transform.Children.Select(child => child.LocalPosition.X), Is.EqualTo(new[] { -1f, 0, 1 }));
    }

    [Test]
    public void AnInterfaceDoesNotShakeWithItsCamera()
    {
        var camera = _test.Read("""{ "name": "camera", "at": [3, 0], "Camera": { "IsMain": true, "Size": 5, "LeastWidth": 8 } }""");
        _test.Read(Card);
        _test.Read("""{ "name": "gem", "at": [3, 0], "Picture": { "Size": [1, 1] } }""");
        _test.Step();
        string before = Describe();

        // 400 pixels show 8 squares, so the window is too narrow for a height of 10 squares.
        Assert.That(before, Is.EqualTo("Corner 325,1285 50x50; Bar 50,0 300x50; Middle 188,13 25x25; gem 175,655 50x50"));
        camera.Transform.Position += new Vector3(0, 1, 0);
        _test.Step();
        // The camera rises by one square, so the gem sinks by 50 pixels, while the canvas remains
        // where it was.
        Assert.That(Describe(), Is.EqualTo(before.Replace("175,655", "175,605", StringComparison.Ordinal)));
    }

    // The normal view is 8 high and at least 4 wide, the zoomed one 6 high and at least 9 wide. At 1125 x 1000 both have 125
    // pixels per square.
    [TestCase(500, 1000, "gem 188,313 125x125; near 188,438 125x125; usual 188,438 125x125", 1f)]
    [TestCase(1120, 1000, "gem 498,313 125x125; near 498,438 125x125; usual 498,438 125x125", 1f)]
    [TestCase(1260, 1000, "gem 560,430 140x140; near 560,430 140x140; usual 568,438 125x125", 0f)]
    [TestCase(3000, 1200, "gem 1400,500 200x200; near 1400,500 200x200; usual 1425,525 150x150", 0f)]
    public void TheCameraComesNearWhereThatMakesThingsLarger(int width, int height, string drawn, float middle)
    {
        // Near counts from the camera: its middle is (0, -1), and with the camera at (0, 1) the
        // zoomed view is centred on the world's 0.
        var camera = _test.Read("""{ "name": "camera", "at": [0, 1], "Camera": { "IsMain": true, "Size": 4, "LeastWidth": 4, "Near": [-4.5, -4, 9, 6] } }""").Get<Camera>()!;
        _test.Read("""{ "name": "gem", "Picture": { "Size": [1, 1] } }""");
        _test.Read("""{ "Rectangle": {}, "Canvas": { "InWorld": true }, "children": [ { "name": "near", "Picture": { "Size": [1, 1] } } ] }""");
        _test.Read("""{ "Rectangle": {}, "Canvas": {}, "children": [ { "name": "usual", "Picture": { "Size": [1, 1] } } ] }""");
        _test.Step();
        // The window changes after a first frame, so the choice between the views has to be made
        // anew.
        _test.Resize(width, height);
        _test.Step();
        Assert.That(Describe(), Is.EqualTo(drawn));
        Assert.That(Vector3.Distance(camera.ToWorld(new Vector2(width, height) / 2), new Vector3(0, middle, 0)), Is.LessThan(1e-4));
    }

    /// <summary>
    /// Gives name, lower left corner and size for each item in drawing order. Pixels are rounded,
    /// so 487.5 reads as 488.
    /// </summary>
    private string Describe() => string.Join("; ", _test.Drawn.Items.ToArray().Select(item =>
        FormattableString.Invariant($"{item.Source.Name} {item.Pixels.X:0},{item.Pixels.Y:0} {item.Pixels.Width:0}x{item.Pixels.Height:0}")));
}
