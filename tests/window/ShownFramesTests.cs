using Lumbrel.Desktop;
using Zorlane.Host;

namespace Lumbrel.Window.Tests;

public sealed class ShownFramesTests : IRenderer
{
    private string _calls = "";

    [Test]
    public void OnlyFramesThatAreShownOrCapturedAreDrawn()
    {
        bool isDue = true;
        var frames = new ShownFrames(this, () => isDue, _ => _calls += "wait ");
        Play(captures: false);
        isDue = false;
        Play(captures: false);
        Play(captures: true);
        Assert.That(_calls, Is.EqualTo("draw show wait draw capture show "));

        void Play(bool captures)
        {
            frames.Draw(new DrawList());
            if (captures)
                frames.Capture();
            frames.Present(new Pacing());
        }
    }

    void IRenderer.Draw(DrawList frame) => _calls += "draw ";

    Texture IRenderer.Capture()
    {
        _calls += "capture ";
        return new Texture(1, 1);
    }

    void IRenderer.Present(Pacing pacing) => _calls += "show ";
}
