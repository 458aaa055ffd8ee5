namespace Lumbrel.Content.Pictures;

/// <summary>A picture as pixels, on its way to a page: premultiplied red, green, blue, alpha, rows from the top.</summary>
/// <param name="Width">In pixels, of the whole picture.</param>
/// <param name="Squares">Board squares that the whole picture is wide.</param>
/// <param name="Cut">Pixels of the borders that keep their width when it is stretched; 0 for one that scales.</param>
/// <param name="Border">How wide those borders are drawn, in squares.</param>
internal sealed record DrawnPicture(int Width, int Height, float Squares, int Cut, float Border, byte[] Pixels)
{
    public float PixelsPerSquare => Width / Squares;

    public byte AlphaAt(int x, int y) => Pixels[((y * Width) + x) * 4 + 3];

    public byte[] ToBytes()
    {
        var stream = new MemoryStream(Pixels.Length + 20);
        using var writer = new BinaryWriter(stream);
        writer.Write(Width);
        writer.Write(Height);
        writer.Write(Squares);
        writer.Write(Cut);
        writer.Write(Border);
        writer.Write(Pixels);
        return stream.ToArray();
    }

    public static DrawnPicture Read(byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes));
        return new DrawnPicture(reader.ReadInt32(), reader.ReadInt32(), reader.ReadSingle(), reader.ReadInt32(), reader.ReadSingle(), bytes[20..]);
    }
}
