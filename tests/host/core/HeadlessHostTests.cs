/*
 * Reads a button from a template, taps it and lets two frames pass, after which Clicked must have
 * come exactly once.
 */
namespace Zorlane.Host.Tests;

public sealed class HeadlessHostTests : HostTest
{
    [Test]
    public void AButtonIsTapped()
    {
        var pause = _test.Read("""{ "name": "Pause", "Rectangle": { "Size": [1, 1] }, "Button": {} }""").Get<Button>()!;
        int clicks = 0;
        pause.Clicked += () => clicks++;
        _test.Tap(pause.Object);
        _test.Step(frames: 2);
        Assert.That(clicks, Is.EqualTo(1));
    }
}
