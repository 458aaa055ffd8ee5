using Zorlane.Host.Headless;

namespace Zorlane.Host.Tests;

public sealed class HeadlessHostTests
{
    [Test]
    public void AButtonIsTapped()
    {
        using var test = new HeadlessHost();
        var pause = test.Read("""{ "name": "Pause", "Rectangle": { "Size": [1, 1] }, "Button": {} }""").Get<Button>()!;
        int clicks = 0;
        pause.Clicked += () => clicks++;
        test.Tap(pause.Object);
        test.Step(frames: 2);
        Assert.That(clicks, Is.EqualTo(1));
    }
}
