using System.Numerics;
using Lumbrel.Desktop;
using Zorlane.Host;

namespace Lumbrel.Window.Tests;

public sealed class DrawingTests
{
    [Test]
    public void Trial()
    {
        using var test = new WindowHost();
        var cameraObject = test.Host.Scenes.Create("Camera");
        var camera = cameraObject.Add<Camera>();
        camera.IsMain = true;
        camera.Background = new Color(0.2f, 0.3f, 0.5f);
        byte[] pixels = new byte[64 * 64 * 4];
        for (int y = 0; y < 64; y++)
            for (int x = 0; x < 64; x++)
            {
                bool inside = (x - 32) * (x - 32) + (y - 32) * (y - 32) < 900;
                int at = (y * 64 + x) * 4;
                if (inside)
                    (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = ((byte)(x * 4), (byte)(y * 4), 128, 255);
            }
        var sprite = new Sprite(new Texture(64, 64, pixels), new Vector2(1, 1));
        for (int i = 0; i < 6; i++)
        {
            var it = test.Host.Scenes.Create($"P{i}");
            it.Transform.Position = new Vector3(i - 2.5f, i - 2.5f, 0);
            it.Transform.LocalAngles = new Vector3(0, 0, i * 15);
            var picture = it.Add<Picture>();
            picture.Sprite = sprite;
            if (i == 1)
                picture.Material = new Material("Add");
            if (i == 2)
                (picture.Fill, picture.FillFrom) = (0.7f, FillFrom.Ring);
            if (i == 3)
                (picture.Fill, picture.FillFrom) = (0.5f, FillFrom.Left);
            if (i == 4)
                (picture.Tiled, picture.Size) = (true, new Vector2(2.5f, 1.2f));
        }
        test.Step(3);
        PngWriter.Write("/work/scratch/hoststage/a.png", test.Picture.Width, test.Picture.Height, test.Picture.Pixels);
        Assert.That(test.Errors, Is.Empty);
    }
}
