/*
 * Maps picture file extensions to their readers: Sprite for .svg, Texture for .png.
 */
namespace Zorlane.Host;

internal sealed partial class AssetKinds
{
    partial void AddPictures()
    {
        Add(".svg", Sprite.Read);
        Add(".png", Texture.Read);
    }
}
