namespace Lumbrel.Content.Pictures;

/// <summary>
/// A picture as pixels before it is placed on a page: premultiplied red, green, blue and alpha, starting with the top row.
/// </summary>
/// <param name="Width">The width of the whole picture in pixels.</param>
/// <param name="Squares">The width of the whole picture in squares of the board.</param>
/// <param name="Cut">The pixels of the borders that keep their width when it is stretched, or 0 for a picture that scales.</param>
/// <param name="Border">The drawn width of these borders, in squares.</param>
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
