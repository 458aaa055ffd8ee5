using System.Globalization;
using System.Linq;
using System.Text;
using Lumbrel.Content.Pages;
using SkiaSharp;
using Zorlane.Host;

namespace Lumbrel.Content.Pictures;

/// <summary>
/// Places the drawn pictures of each top folder on shared pages, so that most of a frame is one draw call, and writes the
/// position of each. Very large ones get their own page, which is only read when a scene shows them. Most windows show no more
/// than half of the pixels in each direction, so every page also has a copy of that size.
/// </summary>
internal sealed class AtlasStep : IStep
{
    private const int LargestPage = PngReader.MostPixels;
    private const int OwnPageFrom = 700_000; // pixels

    /// <summary>Empty pixels around a picture, which give a rotated picture smooth edges without multisampling.</summary>
    private const int Margin = 2;

    /// <summary>Additional pixels, so that neighbours aren't visible in small mipmaps.</summary>
    private const int Gutter = 4;

    public void Plan(Workshop workshop)
    {
        foreach (var folder in workshop.MadeIn("", PictureStep.Extension).GroupBy(picture => picture.Path[..(picture.Path.IndexOf('/') + 1)]))
            workshop.Add(new Job(this, [.. folder], made => Make(folder.Key, [.. folder], made)));
    }

    private static void Make(string folder, ContentFile[] files, JobOutput made)
    {
        var pictures = files.AsParallel().AsOrdered().Select(file => new Placed(file.Path[..^PictureStep.Extension.Length], DrawnPicture.Read(file.ReadBytes()))).ToList();
        int pages = 0;
        MakePages(pictures.Where(picture => picture.Width * picture.Height < OwnPageFrom));
        foreach (var large in pictures.Where(picture => picture.Width * picture.Height >= OwnPageFrom))
            MakePages([large]);

        void MakePages(IEnumerable<Placed> together)
        {
            Placed[] sorted = [.. together.OrderByDescending(picture => picture.Height).ThenByDescending(picture => picture.Width)];
            if (sorted.Length == 0)
                return;
            var (width, heights, places) = Packer.Pack([.. sorted.Select(picture => (picture.Width + 2 * Gutter, picture.Height + 2 * Gutter))], LargestPage);
            if (sorted.Length == 1)
                width = sorted[0].Width + 2 * Gutter;
            width = Even(width);

            byte[][] pixels = [.. heights.Select(height => new byte[width * Even(height) * 4])];
            for (int i = 0; i < sorted.Length; i++)
            {
                var (page, x, y) = places[i];
                sorted[i].CopyTo(pixels[page], width, x + Gutter, y + Gutter);
                made.Keep(sorted[i].Path, sorted[i].Describe($"{folder}page-{pages + page}.png", x + Gutter, y + Gutter));
            }
            foreach (byte[] page in pixels)
            {
                int height = page.Length / 4 / width;
                made.Keep($"{folder}page-{pages}.png", Encode(page, width, height));
                made.Keep($"{folder}page-{pages++}{Texture.HalfExtension}", Encode(Halve(page, width, height), width / 2, height / 2));
            }
        }
    }

    private static int Even(int length) => length + length % 2;

    private static byte[] Encode(byte[] page, int width, int height) =>
        PngWriter.Encode(page, new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));

    private static byte[] Halve(byte[] page, int width, int height)
    {
        byte[] half = new byte[page.Length / 4];
        Texture.Halve(page, width, height, 4, half);
        return half;
    }

    /// <summary>The part of a picture that is placed on a page.</summary>
    private sealed class Placed
    {
        private readonly DrawnPicture _picture;
        private readonly int _left;
        private readonly int _top;

        public Placed(string path, DrawnPicture picture)
        {
            Path = path;
            _picture = picture;
            (Width, Height) = (picture.Width, picture.Height);
            if (picture.Cut > 0)
                return;

            int left = Enumerable.Range(0, picture.Width).First(HasInkInColumn), right = Enumerable.Range(0, picture.Width).Last(HasInkInColumn) + 1;
            int top = Enumerable.Range(0, picture.Height).First(HasInkInRow), bottom = Enumerable.Range(0, picture.Height).Last(HasInkInRow) + 1;

            // A picture that reaches its own edge is meant to join its neighbour there, so it gets no margin, which would be
            // visible.
            _left = left == 0 ? 0 : left - Margin;
            _top = top == 0 ? 0 : top - Margin;
            Width = (right == picture.Width ? right : right + Margin) - _left;
            Height = (bottom == picture.Height ? bottom : bottom + Margin) - _top;
        }

        public string Path { get; }

        public int Width { get; }

        public int Height { get; }

        /// <summary>Copies the picture to the page, with the gutter, which repeats the outermost pixels.</summary>
        public void CopyTo(byte[] page, int pageWidth, int x, int y)
        {
            for (int row = -Gutter; row < Height + Gutter; row++)
            {
                int fromY = _top + Math.Clamp(row, 0, Height - 1);
                if (fromY < 0 || fromY >= _picture.Height)
                    continue;
                for (int column = -Gutter; column < Width + Gutter; column++)
                {
                    int fromX = _left + Math.Clamp(column, 0, Width - 1);
                    if (fromX >= 0 && fromX < _picture.Width)
                        Array.Copy(_picture.Pixels, (fromY * _picture.Width + fromX) * 4, page, ((y + row) * pageWidth + x + column) * 4, 4);
                }
            }
        }

        /// <summary>Returns the sprite in the format that the host reads.</summary>
        public byte[] Describe(string page, int x, int y)
        {
            float scale = _picture.PixelsPerSquare;
            float right = (_picture.Width - _left - Width) / scale, bottom = (_picture.Height - _top - Height) / scale;
            var text = new StringBuilder();
            text.Append(CultureInfo.InvariantCulture, $"{{ \"page\": \"{page}\", \"at\": [{x}, {y}, {Width}, {Height}], ");
            text.Append(CultureInfo.InvariantCulture, $"\"size\": [{_picture.Squares:0.####}, {_picture.Height / scale:0.####}], \"trimmed\": [{_left / scale:0.####}, {bottom:0.####}, {right:0.####}, {_top / scale:0.####}]");
            if (_picture.Cut > 0)
                text.Append(CultureInfo.InvariantCulture, $", \"cut\": [{_picture.Cut}, {_picture.Cut}, {_picture.Cut}, {_picture.Cut}], \"borders\": [{_picture.Border}, {_picture.Border}, {_picture.Border}, {_picture.Border}]");
            return Encoding.UTF8.GetBytes(text.Append(" }").ToString());
        }

        private bool HasInkInColumn(int x) => Enumerable.Range(0, _picture.Height).Any(y => _picture.AlphaAt(x, y) > 0);

        private bool HasInkInRow(int y) => Enumerable.Range(0, _picture.Width).Any(x => _picture.AlphaAt(x, y) > 0);
    }
}
