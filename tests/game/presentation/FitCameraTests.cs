/*
 * Checks which orthographic size the camera gets for a screen's shape, and that an unusable
 * setting is reported.
 */
using Zorlane.Host;

namespace Lumbrel.Tests.Presentation;

public sealed class FitCameraTests : ViewTest
{
    /// <summary>
    /// Width by height gives 0.45, 0.5625 and 0.75. The first valid entry at least that wide wins
    /// (9/19.5 ≈ 0.46, 9/16 = 0.5625), otherwise the default of 5.
    /// </summary>
    [TestCase(1080, 2400, 7f, TestName = "The first shape that is wide enough counts")]
    [TestCase(1080, 1920, 6f, TestName = "A shape counts for screens just like it")]
    [TestCase(1536, 2048, 5f, TestName = "Wider screens take the usual size")]
    public void ChoosesTheSizeByTheScreensShape(int width, int height, float size)
    {
        Test.Resize(width, height);
        var camera = Test.Read("""
            { "Camera": { "Size": 1 }, "LuFitCamera": { "defaultOrthographicSize": 5, "screenSettings": [ [0, 1, 9], [9, 19.5, 7], [9, 16, 6] ] } }
            """).Get<Camera>()!;
        Assert.That(camera.Size, Is.EqualTo(size));
        Assert.That(Test.Lines, Has.Some.Contains("Invalid Fit Camera size data"));
    }
}
