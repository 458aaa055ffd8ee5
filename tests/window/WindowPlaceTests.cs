using Lumbrel.Desktop;

namespace Lumbrel.Window.Tests;

public sealed class WindowPlaceTests
{
    [TestCase(1920, 1040, 1f, 0, 0, "1386x780", TestName = "A wide screen gets a wide window")]
    [TestCase(3440, 1400, 1f, 0, 0, "1866x1050", TestName = "An extra wide screen, too")]
    [TestCase(1920, 1020, 1.5f, 0, 0, "1360x765", TestName = "Larger content leaves the window's share of the screen")]
    [TestCase(1280, 984, 1f, 0, 0, "526x936", TestName = "A narrow screen gets the tall window")]
    [TestCase(1080, 1880, 2f, 0, 0, "1003x1784", TestName = "An upright screen, too")]
    [TestCase(1920, 1040, 1f, 700, 500, "700x500", TestName = "The player's size stays")]
    [TestCase(1366, 728, 1f, 540, 960, "382x680", TestName = "The player's size shrinks with the screen")]
    [TestCase(0, 0, 1f, 0, 0, "540x960", TestName = "A screen of unknown size")]
    public void SizesOfTheFirstWindow(int screenWidth, int screenHeight, float scale, int width, int height, string expected)
    {
        var size = new WindowPlace(width, height, false).FitInto(screenWidth, screenHeight, scale);
        Assert.That($"{size.Width}x{size.Height}", Is.EqualTo(expected));
    }
}
