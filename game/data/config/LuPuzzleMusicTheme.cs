using Zorlane.Engine.Config;
using Zorlane.Host;

namespace Lumbrel.Data;

/// <summary>The music of a puzzle: its track with the tempo, and the music for the end of the puzzle.</summary>
public sealed class LuPuzzleMusicTheme : ZoDictionary
{
    public readonly ZoAssetBundleAsset<Sound> MainTrack = new(ZoValidityChecks.NotEmpty);
    public readonly ZoReadOnlyFloat Tempo = new(120f);
    public readonly ZoAssetBundleAsset<Sound> EndingClip = new(ZoValidityChecks.NotEmpty);
    public readonly ZoAssetBundleAsset<Sound> EndingStinger = new(ZoValidityChecks.NotEmpty);
    public readonly ZoAssetBundleAsset<Sound> OutOfSpinsClip = new(ZoValidityChecks.NotEmpty);
}
