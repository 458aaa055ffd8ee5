using System.Linq;
using System.Numerics;

namespace Zorlane.Host.Tests;

/// <summary>Tests content that is larger than the view around it.</summary>
public sealed class ScrollViewTests : HostTest
{
    // The views are 2 squares wide and high, around the middle of the window.
    [TestCase("""{ "name": "it", "at": [0.9, -0.9], "Picture": { "Size": [1, 1] } }""", "4,-10 10,-4", TestName = "A picture that hangs out is cut")]
    [TestCase("""{ "name": "it", "at": [3, 0], "Picture": { "Size": [1, 1] } }""", "", TestName = "A picture outside isn't drawn")]
    [TestCase("""{ "name": "it", "angle": 45, "Picture": { "Size": [2, 2] } }""", "-10,-10 10,10", TestName = "A turned picture loses its corners")]
    [TestCase("""{ "name": "it", "at": [1, 0], "Group": {}, "children": [ { "name": "in", "at": [-0.5, 0], "Picture": { "Size": [4, 1] } } ] }""", "-10,-5 10,5", TestName = "A group can't leave the view")]
    [TestCase("""{ "name": "it", "at": [1, 0], "Rectangle": { "Size": [1, 4] }, "ScrollView": {}, "children": [ { "name": "in", "Picture": { "Size": [4, 4] } } ] }""", "5,-10 10,10", TestName = "A view within a view shows only what both show")]
    public void ShowsWhatLiesInIt(string content, string expected)
    {
        _test.Read($$"""{ "name": "view", "Rectangle": { "Size": [2, 2] }, "ScrollView": {}, "children": [ {{content}} ] }""");
        _test.Step();
        var corners = _test.Drawn.Vertices.ToArray().Select(static vertex => (vertex.Pixels - new Vector2(680)) / 10).ToList();
        string shown = corners.Count == 0 ? "" : FormattableString.Invariant($"{corners.Min(c => c.X):0},{corners.Min(c => c.Y):0} {corners.Max(c => c.X):0},{corners.Max(c => c.Y):0}");
        Assert.That(shown, Is.EqualTo(expected));
        Assert.That(_test.Errors, Is.Empty);
    }

    [Test]
    public void AClippedPictureKeepsItsPartOfTheTexture()
    {
        var picture = _test.Read("""
            { "name": "view", "Rectangle": { "Size": [2, 2] }, "ScrollView": {}, "children": [ { "name": "it", "at": [1, 0], "Picture": {} } ] }
            """).GetBelow<Picture>()!;
        picture.Sprite = new Sprite(new Texture(4, 4, new byte[64]), Vector2.One);
        _test.Step();
        var points = _test.Drawn.Vertices.ToArray().Select(static vertex => vertex.Texture).ToList();
        Assert.That((points.Min(static point => point.X), points.Max(static point => point.X)), Is.EqualTo((0f, 0.5f)));
    }

    [Test]
    public void ClippedWidgetsGetNoEvents()
    {
        int clicks = 0, behind = 0;
        var back = _test.Read("""{ "name": "back", "Rectangle": { "Size": [8, 8] }, "Button": {} }""").Get<Button>()!;
        var button = _test.Read("""
            { "name": "view", "Rectangle": { "Size": [2, 2] }, "ScrollView": {}, "children": [ { "name": "button", "Rectangle": { "Size": [6, 1] }, "Button": {} } ] }
            """).GetBelow<Button>()!;
        back.Clicked += () => behind++;
        button.Clicked += () => clicks++;
        foreach (float x in (ReadOnlySpan<float>)[680 + 90, 680 + 110])
        {
            _test.Send(new WindowEvent(WindowEventKind.PointerDown, new Vector2(x, 680)));
            _test.Send(new WindowEvent(WindowEventKind.PointerUp, new Vector2(x, 680)));
            _test.Step(2);
        }
        Assert.That((clicks, behind), Is.EqualTo((1, 1)));
    }

    [Test]
    public void ALongListIsScrolledByWheelAndFinger()
    {
        var view = _test.Read("""
            { "name": "view", "at": [0, 3], "Rectangle": { "Size": [2, 2] }, "ScrollView": { "Content": "./list" }, "children": [
                { "name": "list", "Rectangle": { "Size": [2, 6], "Pivot": [0.5, 1] }, "children": [
                    { "name": "upper", "at": [0, 1.75], "Rectangle": { "Size": [2, 2.5] }, "Button": {} }, { "name": "lower", "at": [0, -1.25], "Rectangle": { "Size": [2, 3.5] }, "Button": {} } ] } ] }
            """).Get<ScrollView>()!;
        int clicks = 0;
        foreach (var button in view.Object.GetAll<Button>(below: true))
            button.Clicked += () => clicks++;
        _test.Step();
        var place = _test.Host.Screen.Find(view.Transform);
        _test.Send(new WindowEvent(WindowEventKind.Scrolled, place, -1));
        _test.Step();
        Assert.That((view.Scrolled, view.Content!.LocalPosition.Y), Is.EqualTo((0.75f, 2f)));

        // The button under the finger moves with it.
        _test.Send(new WindowEvent(WindowEventKind.PointerDown, place - new Vector2(0, 50)));
        _test.Send(new WindowEvent(WindowEventKind.PointerMoved, place + new Vector2(0, 50)));
        _test.Step();
        _test.Send(new WindowEvent(WindowEventKind.PointerUp, place + new Vector2(0, 50)));
        _test.Step();
        Assert.That((view.Scrolled, clicks), Is.EqualTo((0.5f, 0)));

        // What the player has scrolled to the place of the last press can be pressed at once.
        _test.Send(new WindowEvent(WindowEventKind.PointerDown, place));
        _test.Send(new WindowEvent(WindowEventKind.PointerUp, place));
        _test.Step(2);
        Assert.That(clicks, Is.EqualTo(1));
    }
}
