namespace Zorlane.Host;

internal sealed partial class AssetKinds
{
    partial void AddSounds() => Add(".sound", static source => Sound.Read(source.Bytes));
}
