using System.Linq;
using Lumbrel.Content.Bundles;
using Zorlane.Engine.Config;

namespace Lumbrel.Content.Check;

/// <summary>
/// Reads the finished package with the game's own classes before it replaces the old one. In the game an error would only result
/// in a default value, but here it stops the build.
/// </summary>
internal sealed class CheckStep : IStep
{
    private const string Assets = "Assets/";

    public void Plan(Workshop workshop)
    {
        ContentFile[] shipped = [.. workshop.Made.Where(workshop.Ships)];
        string[] assets = [.. PlannedBundle.PlanAll(workshop).SelectMany(bundle => bundle.Assets).Where(PlannedBundle.IsReadAsWritten).Select(asset => Assets + asset.Path)];
        workshop.Add(new Job(this, shipped, made => Check(shipped, assets, made)) { Settings = GameCode.Hash });
    }

    private static void Check(ContentFile[] shipped, string[] assets, JobOutput made)
    {
        using var package = new OpenedPackage(shipped.Select(file => (file.Path, file.ReadBytes())));
        foreach (string bundle in Directory.EnumerateFiles(package.Host.Files.Package, "*.uab", SearchOption.AllDirectories))
            package.Host.Assets.Open(bundle);
        var rules = new TemplateRules();
        foreach (var fault in package.Host.Assets.Check(assets, rules.LookAt).Concat(rules.Faults))
            made.Fault(fault with { File = fault.File.StartsWith(Assets, StringComparison.Ordinal) ? fault.File[Assets.Length..] : fault.File });
        foreach (var fault in ZoConfigChecker.CheckPackage(PieceRules.Judge))
            made.Fault(fault with { File = "StreamingAssets/" + fault.File });
    }
}
