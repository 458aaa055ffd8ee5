using Zorlane.Host;
using Zorlane.Host.Headless;

namespace Lumbrel.Window.Tests;

/// <summary>Tests the pixels that the window really shows.</summary>
public sealed class DrawingTests
{
    private const string Scene = """
        { "name": "scene", "children": [
            { "name": "camera", "Camera": { "IsMain": true, "Background": "#204060", "LeastWidth": 8 } },
            { "name": "red", "at": [-2, 2], "Picture": { "Size": [2, 2], "Color": "#ff0000" } },
            { "name": "glass", "at": [-1, 2], "Picture": { "Size": [1, 1], "Color": "#0000ff80" } },
            { "name": "light", "at": [2, 2], "Picture": { "Size": [1, 1], "Color": "#604020", "Material": { "class": "Material", "Shader": "Add" } } },
            { "name": "turned", "at": [0, -2], "angle": 45, "Picture": { "Size": [2, 0.5], "Color": "#00ff00" } },
            { "name": "screen", "Rectangle": {}, "Canvas": {}, "children": [
                { "name": "corner", "at": [-0.5, -0.5], "Rectangle": { "AnchorLow": [1, 1], "AnchorHigh": [1, 1], "Size": [1, 1] }, "Picture": { "Color": "#ffffff" } } ] } ] }
        """;

    [Test]
    public void TheWindowShowsTheListOfTheHeadlessHost()
    {
        DrawList expected;
        using (var headless = new HeadlessHost(width: 500, height: 800))
        {
            headless.Read(Scene);
            headless.Step();
            expected = headless.Drawn;
        }

        using var test = new WindowHost(500, 800);
        test.Read(Scene);
        test.Step(2);
        var drawn = test.Host.Screen.List;
        Assert.That(drawn.Vertices.ToArray(), Is.EqualTo(expected.Vertices.ToArray()));
        Assert.That(test.Errors, Is.Empty);

        // An empty place, one object, two overlapping objects, added light, and an interface.
        Assert.That(test.ShownAt("red", -0.25f), Is.EqualTo("ff0000"));
        Assert.That(test.ShownAt("glass", 0.25f), Is.EqualTo("1020b0"));
        Assert.That(test.ShownAt("glass", -0.25f), Is.EqualTo("7f0080"));
        Assert.That(test.ShownAt("light", 0), Is.EqualTo("808080"));
        Assert.That(test.ShownAt("turned", 0), Is.EqualTo("00ff00"));
        Assert.That(test.ShownAt("turned", 0.49f), Is.EqualTo("204060"));
        Assert.That(test.ShownAt("corner", 0), Is.EqualTo("ffffff"));
    }
}
