using System.Linq;
using System.Numerics;
using Zorlane.Host.Headless;

namespace Zorlane.Host.Tests;

public sealed class LayoutTests
{
    private const string Card = """
        { "name": "Screen", "Rectangle": {}, "Canvas": {}, "children": [
            { "name": "Corner", "at": [-1, -1], "Rectangle": { "AnchorLow": [1, 1], "AnchorHigh": [1, 1], "Size": [1, 1] }, "Picture": {} },
            { "name": "Bar", "Rectangle": { "AnchorLow": [0, 0], "AnchorHigh": [1, 0], "Pivot": [0.5, 0], "Size": [-2, 1] }, "Picture": {},
              "children": [ { "name": "Middle", "Rectangle": { "Size": [0.5, 0.5] }, "Picture": {} } ] } ] }
        """;

    private HeadlessHost _test = null!;

    [SetUp]
    public void SetUp() => _test = new HeadlessHost(width: 400, height: 1360);

    [TearDown]
    public void TearDown() => _test.Dispose();

    [Test]
    public void ThingsKeepTheirPlacesWhenTheWindowChanges()
    {
        // A view without a camera is 13.6 squares high: 100 pixels a square, then 50.
        _test.Read(Card);
        _test.Step();
        Assert.That(Describe(), Is.EqualTo("Corner 250,1210 100x100; Bar 100,0 200x100; Middle 175,25 50x50"));

        _test.Resize(1000, 680);
        _test.Step();
        Assert.That(Describe(), Is.EqualTo("Corner 925,605 50x50; Bar 50,0 900x50; Middle 488,13 25x25"));
    }

    [Test]
    public void PlacesAreRightAtOnce()
    {
        var bar = _test.Read(Card).Transform.Children[1];
        var middle = (Rectangle)bar.Children[0];
        ((Rectangle)bar).Size += new Vector2(0, 2);
        Assert.That(middle.Position.Y, Is.EqualTo(-6.8f + 1.5f).Within(1e-4));

        middle.Position = new Vector3(1, 2, 0);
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
        Assert.That(bar.LowerLeft, Is.EqualTo(new Vector2(1, 0)));
        bar.LowerLeft = new Vector2(1.5f, -0.5f);
        bar.GetCorners(after);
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

        // 400 pixels for 8 squares: the window is too narrow for a view of 10 squares' height.
        Assert.That(before, Is.EqualTo("Corner 325,1285 50x50; Bar 50,0 300x50; Middle 188,13 25x25; gem 175,655 50x50"));
        camera.Transform.Position += new Vector3(0, 1, 0);
        _test.Step();
        Assert.That(Describe(), Is.EqualTo(before.Replace("175,655", "175,605", StringComparison.Ordinal)));
    }

    private string Describe() => string.Join("; ", _test.Drawn.Items.ToArray().Select(item =>
        FormattableString.Invariant($"{item.Source.Name} {item.Pixels.X:0},{item.Pixels.Y:0} {item.Pixels.Width:0}x{item.Pixels.Height:0}")));
}
