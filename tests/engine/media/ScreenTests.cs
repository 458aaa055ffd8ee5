using System.Globalization;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;
using Zorlane.Host.Headless;

namespace Zorlane.Engine.Tests;

public class ScreenTests : HostTest
{
    private const int PhoneHeight = 2436;
    private const float PixelsPerSquare = PhoneHeight / 13.6f;

    [TestCase("None", 0f, 1f)]
    [TestCase("iPhoneX", 102 / 1920f, 2304 / 1920f)]
    public void FitsAPanelToTheSafeArea(string phone, float low, float high)
    {
        var panel = (Rectangle)_host.Read($$"""{ "name": "Panel", "Rectangle": {}, "ZoFitPanelToSafeArea": { "phoneToSimulate": "{{phone}}" } }""").Transform;
        Assert.That((panel.AnchorLow.Y, panel.AnchorHigh.Y), Is.EqualTo((low, high)).Within(1e-5f));
    }

    [TestCase(6.5f, 6.5f - 132 / PixelsPerSquare, TestName = "A panel in the notch comes down")]
    [TestCase(-6.5f, -6.5f + 102 / PixelsPerSquare, TestName = "A panel in the lower corners goes up")]
    [TestCase(0f, 0f, TestName = "A panel between them stays")]
    public void MovesAPanelOutOfTheNotch(float y, float expected)
    {
        _host.Dispose();
        _host = new HeadlessHost(width: 1125, height: PhoneHeight);
        _host.Read("""{ "name": "Camera", "Camera": { "IsMain": true } }""");
        var panel = (Rectangle)_host.Read(string.Create(
            CultureInfo.InvariantCulture,
            $$"""{ "name": "Panel", "at": [0, {{y}}], "Rectangle": { "Size": [1, 1] }, "ZoOffsetBySafeArea": { "_force": true } }""")).Transform;
        Assert.That(panel.Offset.Y, Is.EqualTo(expected).Within(0.01f));
    }

    [Test]
    public void GivesACanvasTheCameraOfTheInterface()
    {
        var camera = _host.Read("""{ "name": "Camera", "Camera": {}, "ZoUseCameraForUI": {} }""").Get<Camera>();
        var canvas = _host.Read("""{ "name": "Canvas", "Rectangle": {}, "Canvas": {}, "ZoFindUICamera": {} }""").Get<Canvas>()!;
        Assert.That(canvas.Camera, Is.SameAs(camera));
    }

    [Test]
    public void ADragBeginsAfterTheSameWayOnEveryScreen()
    {
        var drag = _host.Read("""
            { "name": "Input", "ZoAdjustDragThresholdByDPI": { "eventSystemTemplate": "./Rules" },
              "children": [ { "name": "Rules", "PointerRules": { "DragThreshold": 7 } } ] }
            """).Get<ZoAdjustDragThresholdByDPI>()!;
        Assert.That(ZoAdjustDragThresholdByDPI.Instance, Is.SameAs(drag));
        var rules = drag.Object.GetBelow<PointerRules>()!;
        Assert.That(rules.DragThreshold, Is.EqualTo(50)); // this screen doesn't report its density
        drag.ResetEventSystem();
        Assert.That((rules.IsAlive(), drag.Object.GetBelow<PointerRules>()!.DragThreshold), Is.EqualTo((false, 50)));
    }

    [Test]
    public void CheatsAreNotInTheGame() => Assert.That(_host.Read("""{ "name": "Cheat", "ZoCheat": {} }""").IsAlive(), Is.False);

    [Test]
    public void AllKindsOfLoopsCountTheSame([Values] ZoLoopTester.LoopType type)
    {
        var text = _host.Read($$"""{ "name": "A", "Label": {}, "ZoLoopTester": { "_displayText": ".", "_loopType": "{{type}}" } }""").Get<Label>()!;
        _host.Step();
        Assert.That(text.Text, Is.EqualTo("1"));
        _host.Step(8, seconds: 0.25);
        Assert.That(text.Text, Is.EqualTo("3"));
    }

    [TestCase(60)]
    [TestCase(240)]
    public void ShowsTheFrameRateAlsoOfFastScreens(int framesPerSecond)
    {
        var text = _host.Read("""{ "name": "A", "RichLabel": {}, "ZoFPSCounter": { "CountLabel": "." } }""").Get<RichLabel>()!;
        _host.Step(1, 1.0 / framesPerSecond);
        Assert.That(text.Text, Is.EqualTo("0,00"));
        _host.Step(500, 1.0 / framesPerSecond);
        Assert.That(float.Parse(text.Text, CultureInfo.CurrentCulture), Is.EqualTo(framesPerSecond).Within(1));
    }

    [Test]
    public void NamesObjectsByTheirPlace()
    {
        var child = _host.Read("""{ "name": "Root", "children": [ { "name": "Child", "Label": {} } ] }""").GetBelow<Label>()!;
        string name = $"[Host]->Root->Child->Label ({child.Object.Id})";
        Assert.That(child.GetDeepName(includeInstanceId: true), Is.EqualTo(name));
        Assert.That(child.Object.GetHierarchyPath(), Is.EqualTo("[Host]->Root->Child"));

        var sinkBefore = ZoDebug.Sink;
        ZoDebug.Sink = new ZoHostLogSink(_host.Host);
        ZoDebug.LogProd("Here", context: child);
        ZoDebug.Sink = sinkBefore;
        Assert.That(_host.Lines[^1], Does.EndWith("Here; context = " + name));
        child.Object.Destroy();
        Assert.That(child.GetDeepName(), Is.EqualTo("null"));
    }
}
