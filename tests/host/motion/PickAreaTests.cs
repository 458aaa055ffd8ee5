using System.Numerics;

namespace Zorlane.Host.Tests;

public sealed class PickAreaTests : HostTest
{
    [TestCase(0.9f, 0f, "Ground", "Near")]
    [TestCase(1.5f, 0f, "Ground", "Far")]
    [TestCase(0f, 0f, "Sky", null)]
    [TestCase(9f, 0f, "Ground", null)]
    public void ARayFindsTheFirstOfItsLayer(float x, float y, string layer, string? expected)
    {
        foreach (var (name, z, size) in new[] { ("Far", 5f, 4f), ("Near", 2f, 2f), ("Beyond", 50f, 40f) })
        {
            var area = _test.Host.Scenes.Create(name).Add<PickArea>();
            area.Transform.Position = new Vector3(0f, 0f, z);
            (area.Size, area.Layer) = (new Vector2(size), "Ground");
        }
        Assert.That(PickArea.CastRay(new Vector3(x, y, 0f), new Vector3(0f, 0f, 2f), length: 10f, layer)?.Name, Is.EqualTo(expected));
    }
}
