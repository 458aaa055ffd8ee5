using System.Numerics;
using System.Text.Json;

namespace Zorlane.Host;

/// <summary>
/// A picture on an atlas page that it shares with others. The content build writes this description to the picture's own path:
/// <code>
/// { "page": "Art/page-0.png",          // premultiplied, two transparent pixels around each picture
///   "at": [2, 2, 256, 256],            // pixels on the page, from its upper left corner: x, y, width, height
///   "size": [1, 1],                    // of the whole picture, in board squares
///   "trimmed": [0, 0, 0, 0],           // squares of empty margin that are not on the page: left, bottom, right, top; may be missing
///   "cut": [80, 80, 80, 80],           // pixels of the borders that keep their width, same order; may be missing
///   "borders": [0.3, 0.3, 0.3, 0.3] }  // how wide they are drawn, in squares
/// </code>
/// </summary>
public sealed class Sprite : Asset
{
    /// <summary>The resolution of pictures on atlas pages, in pixels per board square: enough for 13.6 squares in 2,160 rows.</summary>
    public const float PixelsPerSquare = 160;

    public Sprite(Texture texture, Vector2 size) : this(texture, size, new Rect(0, 0, texture.Width, texture.Height))
    {
    }

    internal Sprite(Texture texture, Vector2 size, Rect at)
    {
        Texture = texture;
        Size = size;
        var page = new Vector2(texture.Width, texture.Height);
        UpperLeft = new Vector2(at.X, at.Y) / page;
        LowerRight = new Vector2(at.X + at.Width, at.Y + at.Height) / page;
    }

    /// <summary>In squares of the board.</summary>
    public Vector2 Size { get; }

    public Texture Texture { get; }

    /// <summary>The sprite's corners on the atlas page, in texture coordinates.</summary>
    internal Vector2 UpperLeft { get; }

    internal Vector2 LowerRight { get; }

    /// <summary>The margins that aren't on the page, as fractions of the size: left, bottom, right, top.</summary>
    internal Vector4 Trimmed { get; private init; }

    /// <summary>Width of the fixed borders on the page, in texture coordinates.</summary>
    internal Vector4 Cut { get; private init; }

    /// <summary>The drawn width of the fixed borders, in squares.</summary>
    internal Vector4 Borders { get; private init; }

    /// <summary>Reports a picture that can't be read and returns an invisible one, because a picture without a sprite is a white area.</summary>
    internal static Sprite Read(AssetSource source)
    {
        try
        {
            if (TryRead(source) is { } sprite)
                return sprite;
        }
        catch (Exception e)
        {
            source.FaultUnreadable(e);
        }
        return new Sprite(Texture.Clear, Vector2.One);
    }

    private static Sprite? TryRead(AssetSource source)
    {
        using var document = JsonDocument.Parse(source.Bytes);
        var form = document.RootElement;
        if (source.Load<Texture>(form.GetProperty("page").GetString()!, 0, "page") is not { } page)
            return null;

        var at = ReadFour(form, "at");
        var size = form.GetProperty("size");
        var squares = new Vector2(size[0].GetSingle(), size[1].GetSingle());
        var perPage = new Vector4(page.Width, page.Height, page.Width, page.Height);
        return new Sprite(page, squares, new Rect(at.X, at.Y, at.Z, at.W))
        {
            Trimmed = ReadFour(form, "trimmed") / new Vector4(squares, squares.X, squares.Y),
            Cut = ReadFour(form, "cut") / perPage,
            Borders = ReadFour(form, "borders"),
        };
    }

    private static Vector4 ReadFour(JsonElement form, string name) =>
        form.TryGetProperty(name, out var four) ? new Vector4(four[0].GetSingle(), four[1].GetSingle(), four[2].GetSingle(), four[3].GetSingle()) : default;
}
