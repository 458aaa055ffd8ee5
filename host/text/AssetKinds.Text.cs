namespace Zorlane.Host;

internal sealed partial class AssetKinds
{
    partial void AddFonts() => Add(".font", Font.Read);
}
