/*
 * Turns a bundle's free-form data into typed fields and decides from them whether a download is
 * needed. LuDlcManager fills an instance with InitializeFromDictionary, keeps it only if that
 * returns true, and then calls DoesMeetCriteria. The build rule and the puzzle rule are separate,
 * and either one is enough.
 */
using System.Globalization;
using Zorlane.Engine.Config;
using Zorlane.Engine.Storage;

namespace Lumbrel.Data;

/// <summary>
/// The values that the game reads from a bundle's free-form data: the builds that need the bundle and the first puzzle that does.
/// </summary>
public sealed class LuAssetBundleMetaData() : ZoDictionary(ZoValidityChecks.NotEmpty)
{
    public readonly ZoReadOnlyString BundleName = new();
    public readonly ZoEnum<ZoAssetBundleHints> Hints = new(ZoEnumType.Flags, ZoValidityChecks.Optional);
    public readonly ZoReadonlyInt MinBuild = new(0, ZoValidityChecks.Optional);
    public readonly ZoReadonlyInt MaxBuild = new(int.MaxValue, ZoValidityChecks.Optional);
    public readonly ZoReadonlyInt Puzzle = new(0, ZoValidityChecks.Optional);

    /// <summary>Returns whether the data is valid.</summary>
    public bool InitializeFromDictionary(ZoDictionary values)
    {
        if (values.Encode(ZoValueSource.Any) is not { } data)
            return false;
        // Decoding comes first, and the forced validation then makes IsValid judge the new values.
        Decode(data, ZoValueSource.Downloaded);
        Validate(ZoValidationMode.Silent, force: true);
        return IsValid();
    }

    public bool DoesMeetCriteria(LuDownloadCriteria criteria) => IsDownloadRequiredForBuildNumber(criteria) || IsDownloadRequiredForPuzzle(criteria);

    public bool IsDownloadRequiredForBuildNumber(LuDownloadCriteria criteria)
    {
        // Two zeros turn the build rule off, which leaves the decision to the puzzle alone.
        if (MinBuild is { IsNullOrUndefined: false, Value: 0 } && MaxBuild is { IsNullOrUndefined: false, Value: 0 })
            return false;
        // The lower limit is inclusive: with a MinBuild of 10, build 9 is refused and build 10
        // goes on. A build number below 1 skips this test.
        if (MinBuild is { IsNullOrUndefined: false, Value: >= 1 } && criteria.BuildNumber >= 1 && criteria.BuildNumber < MinBuild.Value)
            return false;
        if (MaxBuild.IsNullOrUndefined || MaxBuild.Value < 1)
            return true;
        // The upper limit is exclusive: with a MaxBuild of 20, build 19 needs the bundle and build
        // 20 doesn't.
        return criteria.BuildNumber <= 0 || criteria.BuildNumber < MaxBuild.Value;
    }

    /// <summary>
    /// An undefined puzzle means that the bundle is needed at any puzzle, 0 that this rule never
    /// asks for it, and 5 that it is needed from puzzle 5 on.
    /// </summary>
    public bool IsDownloadRequiredForPuzzle(LuDownloadCriteria criteria) =>
        Puzzle.IsNullOrUndefined || (Puzzle.Value != 0 && criteria.Puzzle >= Puzzle.Value);

    public override string ToString()
    {
        string text = string.IsNullOrEmpty(BundleName.Value) ? "" : "Bundle: " + BundleName.Value;
        if (!Hints.IsNullOrUndefined)
            text += "Hints: " + Hints;
        return text + Describe(" MinBuild: ", MinBuild) + Describe(" MaxBuild: ", MaxBuild) + Describe(" MinPuzzle: ", Puzzle);
    }

    /// <summary>
    /// Leaves out undefined numbers and those below 1, so the text names only limits that are set.
    /// </summary>
    private static string Describe(string name, ZoReadonlyInt number) =>
        !number.IsNullOrUndefined && number.Value > 0 ? name + number.Value.ToString(CultureInfo.InvariantCulture) : "";
}
