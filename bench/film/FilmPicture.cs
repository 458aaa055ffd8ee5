/*
 * Holds a frame as raw pixels that can be cut, numbered, joined into a sheet and saved. Join and
 * Cut return new pictures and leave their sources alone, whereas Number draws into the picture's
 * own Pixels, so it has to run before Join if the number should show in the sheet. The row
 * arithmetic relies on Pixels holding Width * Height * 4 bytes without padding between rows.
 */
using Lumbrel.Desktop;

namespace Lumbrel.Bench;

/// <summary>A picture with four bytes per pixel, top row first.</summary>
internal sealed record FilmPicture(int Width, int Height, byte[] Pixels)
{
    private const int Gap = 4;
    private const int DigitWidth = 3;
    private const int DigitHeight = 5;

    /// <summary>Digits of three by five dots, with the upper left dot in the highest bit.</summary>
    private static readonly int[] _digits = [0x7b6f, 0x2c97, 0x73e7, 0x73cf, 0x5bc9, 0x79cf, 0x79ef, 0x7249, 0x7bef, 0x7bcf];

    /// <summary>Joins pictures in rows of the given number of columns, with white gaps between them.</summary>
    public static FilmPicture Join(List<FilmPicture> pictures, int columns)
    {
        columns = Math.Min(columns, pictures.Count);
        int cellWidth = 0, cellHeight = 0;
        foreach (var picture in pictures)
            (cellWidth, cellHeight) = (Math.Max(cellWidth, picture.Width + Gap), Math.Max(cellHeight, picture.Height + Gap));
        // Rounds the rows up: five pictures in three columns need (5 + 2) / 3 = 2. The list must
        // not be empty, because columns would then be 0 and the division would throw.
        int rows = (pictures.Count + columns - 1) / columns, width = columns * cellWidth - Gap, height = rows * cellHeight - Gap;
        var joined = new FilmPicture(width, height, new byte[width * height * 4]);
        joined.Pixels.AsSpan().Fill(byte.MaxValue);
        for (int i = 0; i < pictures.Count; i++)
            pictures[i].CopyTo(joined, i % columns * cellWidth, i / columns * cellHeight);
        return joined;
    }

    /// <summary>Returns a part of the picture, clipped to its edges.</summary>
    public FilmPicture Cut(int left, int top, int width, int height)
    {
        (width, height) = (Math.Min(left + width, Width), Math.Min(top + height, Height));
        (left, top) = (Math.Clamp(left, 0, Width - 1), Math.Clamp(top, 0, Height - 1));
        (width, height) = (Math.Max(1, width - left), Math.Max(1, height - top));
        // The right and bottom edges were computed before left and top were clamped, so a left of
        // -10 with a width of 30 gives 20 columns from 0. At least one pixel remains.
        var part = new FilmPicture(width, height, new byte[width * height * 4]);
        for (int y = 0; y < height; y++)
            Pixels.AsSpan(((top + y) * Width + left) * 4, width * 4).CopyTo(part.Pixels.AsSpan(y * width * 4));
        return part;
    }

    /// <summary>Writes a number into the upper left corner.</summary>
    public void Number(int number)
    {
        int dot = Math.Max(2, Math.Min(Width, Height) / 80), x = dot;
        Fill(0, 0, (number.ToString("D3").Length * (DigitWidth + 1) + 1) * dot, (DigitHeight + 2) * dot, byte.MaxValue);
        foreach (char digit in number.ToString("D3"))
        {
            for (int i = 0; i < DigitWidth * DigitHeight; i++)
            {
                // Bits run row by row from bit 14 down. For a 1 (0x2c97), i = 4 tests bit 10,
                // which is set, and fills the middle dot of the second row.
                if ((_digits[digit - '0'] >> (DigitWidth * DigitHeight - 1 - i) & 1) != 0)
                    Fill(x + i % DigitWidth * dot, (1 + i / DigitWidth) * dot, dot, dot, 0);
            }
            x += (DigitWidth + 1) * dot;
        }
    }

    public void Write(string file)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        PictureTaker.Write(Width, Height, Pixels, file);
    }

    private void CopyTo(FilmPicture other, int left, int top)
    {
        for (int y = 0; y < Height; y++)
            Pixels.AsSpan(y * Width * 4, Width * 4).CopyTo(other.Pixels.AsSpan(((top + y) * other.Width + left) * 4));
    }

    private void Fill(int left, int top, int width, int height, byte value)
    {
        // Clips only at the right and bottom, so left and top must already lie inside the picture.
        for (int y = top; y < Math.Min(top + height, Height); y++)
            Pixels.AsSpan((y * Width + left) * 4, Math.Min(width, Width - left) * 4).Fill(value);
    }
}
