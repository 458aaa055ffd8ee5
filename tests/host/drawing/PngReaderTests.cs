/*
 * Writes pictures with PngSamples and reads them back, then damages a file in several ways.
 */
namespace Zorlane.Host.Tests;

public sealed class PngReaderTests
{
    [TestCase(1)]
    [TestCase(4)]
    public void EveryWayOfStoringRowsIsRead(int channels)
    {
        var pixels = new byte[37 * 11 * channels];
        new Random(7).NextBytes(pixels);
        // Rows use the filters 0 to 4 in turn, so 11 rows have each at least twice.
        var file = PngSamples.Make(37, 11, channels, pixels, 0, 1, 2, 3, 4);
        Assert.That(PngReader.ReadSize(file), Is.EqualTo((37, 11, channels)));
        var read = new byte[pixels.Length];
        PngReader.ReadPixels(file, read);
        Assert.That(read, Is.EqualTo(pixels));
    }

    [Test]
    public void ABrokenFileIsRefused()
    {
        var file = PngSamples.Grey8;
        // Byte 60 lies within the first data chunk.
        Assert.That(() => PngReader.ReadPixels(file.AsMemory(0, 60), new byte[64]), Throws.InstanceOf<IOException>().Or.InstanceOf<InvalidDataException>());
        Assert.That(() => PngReader.ReadSize("<svg/>"u8), Throws.InstanceOf<InvalidDataException>());
        // Byte 24 is the bit depth, right after width and height.
        file[24] = 16;
        Assert.That(() => PngReader.ReadSize(file), Throws.InstanceOf<InvalidDataException>());
    }
}
