using Lumbrel.Rules;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Data;

/// <summary>The templates and names of all pieces. The first matching entry counts.</summary>
public sealed partial class LuConfigViewTable : ZoDictionary
{
    public readonly ZoList<LuConfigViewTableEntry> Entries = new();
    public readonly ZoPrefabAsset FallbackAsset = new(ZoValidityChecks.NotEmpty);

    /// <summary>The template for a piece. Entries whose template can't be loaded now are skipped.</summary>
    public ZoPrefabAsset GetPrefab(LuGemPiece piece, ZoPointInt2d position, ZoPointInt2d size)
    {
        foreach (var entry in Entries)
        {
            if (entry.Matches(piece, position, size) && entry.Prefab.CanBeLoaded)
                return entry.Prefab;
        }
        ZoAssert.IsTrue(FallbackAsset.CanBeLoaded);
        return FallbackAsset;
    }

    public string GetNameForGemPiece(LuGemPiece piece, bool plural)
    {
        foreach (var entry in Entries)
        {
            if (entry.Matches(piece, new ZoPointInt2d(0, 0), new ZoPointInt2d(1, 1)))
                return (plural ? entry.PluralName : entry.Name).Value ?? "";
        }
        return "<unknown piece name>";
    }

    /// <summary>The templates of all entries, without the fallback.</summary>
    public HashSet<ZoPrefabAsset> GetAllPrefabs()
    {
        var prefabs = new HashSet<ZoPrefabAsset>();
        foreach (var entry in Entries)
            prefabs.Add(entry.Prefab);
        return prefabs;
    }
}
