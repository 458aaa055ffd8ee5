using Zorlane.Engine.Config;
using Kind = Lumbrel.Data.LuDefinitionTableGems.Prototype;

namespace Lumbrel.Data;

/// <summary>
/// Checks spawners. They may create further spawners, as long as there is a gem at the end. Level events can switch mixes off, so
/// this must be true for any combination of inactive mixes.
/// </summary>
public sealed partial class LuConfigGemPiece
{
    private bool IsSpawner => !Prototype.IsNullOrUndefined && Prototype == Kind.Spawner;

    /// <summary>
    /// Whether some combination of inactive mixes would leave this spawner, or one that it creates, with nothing but spawners.
    /// </summary>
    public bool FailsRecursiveSpawnerCheck(LuConfigLevel globalContext)
    {
        var mixes = new HashSet<string>();
        var pieces = new List<LuConfigGemPiece>();
        var none = new HashSet<string>();
        foreach (var group in GetAllPieceMixElements(globalContext, mixes))
        {
            // Missing pieces are reported by their own checks.
            if (group.Pieces.IsNullOrUndefined)
                return false;
            foreach (var piece in group.Pieces)
            {
                if (piece.IsNullOrUndefined)
                    return false;
                if (piece.FailsNonRecursiveSpawnerCheck(globalContext, none))
                    return true;
                pieces.Add(piece);
            }
        }

        // In the worst case all mixes that contain something other than spawners are inactive.
        mixes.RemoveWhere(name => !GivesGems(name, globalContext));
        return pieces.Exists(piece => piece.FailsNonRecursiveSpawnerCheck(globalContext, mixes));
    }

    /// <summary>Whether every group that this spawner can create without the banned mixes contains another spawner.</summary>
    public bool FailsNonRecursiveSpawnerCheck(LuConfigLevel globalContext, HashSet<string> bannedMixes)
    {
        if (!IsSpawner)
            return false;
        var groups = GetPieceMixElementsWithBans(globalContext, bannedMixes);
        return groups.Count > 0 && groups.TrueForAll(HoldsSpawner);
    }

    /// <summary>All groups that this spawner can create, directly or through others. The mixes used are added to the set.</summary>
    public List<LuConfigGemGroup> GetAllPieceMixElements(LuConfigLevel globalContext, HashSet<string> mixesSoFar)
    {
        var found = new List<LuConfigGemGroup>();
        if (!IsSpawner)
            return found;

        for (int i = 0; i < MixNames.Count && NameAt(MixNames, i) is { } name; i++)
            GetAllPieceMixElementsHelper(found, mixesSoFar, name, globalContext);
        return found;
    }

    /// <summary>Returns the same with some mixes inactive. Spawners then use their first remaining mix.</summary>
    public List<LuConfigGemGroup> GetPieceMixElementsWithBans(LuConfigLevel globalContext, HashSet<string> bannedMixes)
    {
        var found = new List<LuConfigGemGroup>();
        if (!IsSpawner)
            return found;

        var mixesSoFar = new HashSet<string>();
        for (int i = 0; i < MixNames.Count && NameAt(MixNames, i) is { } name; i++)
            GetPieceMixElementsWithBansHelper(found, mixesSoFar, bannedMixes, name, globalContext);
        return found;
    }

    private static void GetAllPieceMixElementsHelper(
        List<LuConfigGemGroup> foundSoFar, HashSet<string> mixesSoFar, string firstMixToCheck, LuConfigLevel globalContext) =>
        Visit(firstMixToCheck, globalContext, mixesSoFar, foundSoFar, names =>
        {
            for (int i = 0; i < names.Count; i++)
            {
                if (NameAt(names, i) is { } name)
                    GetAllPieceMixElementsHelper(foundSoFar, mixesSoFar, name, globalContext);
            }
        });

    private static void GetPieceMixElementsWithBansHelper(List<LuConfigGemGroup> foundSoFar, HashSet<string> mixesSoFar,
        HashSet<string> bannedMixes, string firstMixToCheck, LuConfigLevel globalContext)
    {
        if (bannedMixes.Contains(firstMixToCheck))
            return;

        Visit(firstMixToCheck, globalContext, mixesSoFar, foundSoFar, names =>
        {
            for (int i = 0; i < names.Count; i++)
            {
                if (NameAt(names, i) is not { } name || bannedMixes.Contains(name))
                    continue;
                GetPieceMixElementsWithBansHelper(foundSoFar, mixesSoFar, bannedMixes, name, globalContext);
                return;
            }
        });
    }

    /// <summary>
    /// Collects the groups of a mix and the mixes of all spawners in them. Each mix is visited once, and missing mixes are
    /// skipped.
    /// </summary>
    private static void Visit(string mixName, LuConfigLevel level, HashSet<string> mixesSoFar, List<LuConfigGemGroup> found,
        Action<ZoList<LuPieceMixName>> visitSpawner)
    {
        if (level.GemMixTable.GetDefinedValue(mixName) is not { } mix || !mixesSoFar.Add(mixName))
            return;

        foreach (var element in mix.MixElements)
        {
            if (element.IsNullOrUndefined || element.GemGroup.IsNullOrUndefined)
                return;
            found.Add(element.GemGroup);
            if (element.GemGroup.Pieces.IsNullOrUndefined)
                return;

            foreach (var piece in element.GemGroup.Pieces)
            {
                if (piece.Prototype.IsNullOrUndefined)
                    return;
                if (!piece.IsSpawner)
                    continue;
                if (piece.MixNames.IsNullOrUndefined)
                    return;
                visitSpawner(piece.MixNames);
            }
        }
    }

    /// <summary>Whether the mix itself contains a group without a spawner.</summary>
    private static bool GivesGems(string mixName, LuConfigLevel level)
    {
        var groups = new List<LuConfigGemGroup>();
        Visit(mixName, level, [], groups, static _ => { });
        return !groups.TrueForAll(HoldsSpawner);
    }

    private static bool HoldsSpawner(LuConfigGemGroup group)
    {
        foreach (var piece in group.Pieces)
        {
            if (piece.IsNullOrUndefined || piece.Prototype.IsNullOrUndefined)
                return false;
            if (piece.IsSpawner)
                return true;
        }
        return false;
    }

    private static string? NameAt(ZoList<LuPieceMixName> names, int index) => names.GetDefinedValue(index, null)?.Value;
}
