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

    [Test]
    public void TrialText()
    {
        using var test = new WindowHost(1000, 900, "/work/content/artifacts/package");
        var cameraObject = test.Host.Scenes.Create("Camera");
        var camera = cameraObject.Add<Camera>();
        camera.IsMain = true;
        camera.Size = 450;
        camera.Background = new Color(1, 0.97f, 0.92f);
        float y = 420;
        foreach (string font in (string[])["Assets/Fonts/roboto-bold.font", "Assets/Fonts/roboto-black.font"])
            foreach (int size in (int[])[12, 14, 18, 24, 40, 72])
            {
                var it = test.Host.Scenes.Create($"T{size}");
                y -= size * 0.6f;
                it.Transform.Position = new Vector3(-480, y, 0);
                y -= size * 0.6f;
                var label = it.Add<RichLabel>();
                label.Font = test.Host.Assets.Load<Font>(font);
                label.Size = size;
                label.Align = new Vector2(0, 0.5f);
                label.Color = new Color(0.17f, 0.19f, 0.38f);
                label.Text = "AVATAR To. Wyłódź é 1,250 € <color=#e02040>Ж</color> <i>it</i> <b>bold</b>";
            }
        var shaded = test.Host.Scenes.Create("S");
        shaded.Transform.Position = new Vector3(0, -390, 0);
        var l = shaded.Add<Label>();
        l.Text = "SPIN  7";
        l.Size = 80;
        l.Font = test.Host.Assets.Load<Font>("Assets/Fonts/roboto-black.font");
        l.Materials[0]["Shadow"] = new Vector4(0, -0.08f, 0, 0);
        l.Materials[0]["ShadowColor"] = new Vector4(0, 0.4f, 0.42f, 1);
        l.Materials[0]["Outline"] = new Vector4(0.05f, 0, 0, 0);
        l.Materials[0]["OutlineColor"] = new Vector4(0.1f, 0.1f, 0.3f, 1);
        test.Step(3);
        PngWriter.Write("/work/scratch/hoststage/t.png", test.Picture.Width, test.Picture.Height, test.Picture.Pixels);
        Assert.That(test.Errors, Is.Empty);
    }
}
