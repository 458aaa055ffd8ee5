using System.IO.Compression;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Zorlane.Engine.Storage;
using Zorlane.Host.Tests;

namespace Zorlane.Engine.Tests;

internal sealed class DownloadedBundleTests : WebTest
{
    private static readonly byte[] _content = Encoding.ASCII.GetBytes(string.Concat(Enumerable.Repeat("bundle ", 1000)));
    private readonly ZoDlcManager _manager = new();

    private protected override PackageFolder Fill(PackageFolder package) => package.Add("BuildArtifacts/AssetBundleManifest.zoconfig", $$"""
        { "AllBundles": {
          "checked": { "Id": "checked", "Hash": "ab12", "FileSize": 7000, "CompressedFileSize": 50, "Md5": "{{Convert.ToHexStringLower(MD5.HashData(_content))}}" },
          "small": { "Id": "small", "FileSize": 10 } } }
        """);

    private static IEnumerable<TestCaseData> Answers()
    {
        yield return Case("As it is", _content, true);
        yield return Case("Packed", Pack(_content), true);
        yield return Case("Packed, with its mark", [.. "gzip"u8, .. Pack(_content)], true);
        yield return Case("Another bundle", Encoding.ASCII.GetBytes("<html>Welcome</html>"), false);
        yield return Case("Broken", Pack(_content)[..40], false);
        yield return Case("Packed air", Pack(new byte[50_000_000]), false);

        static TestCaseData Case(string name, byte[] answer, bool isGood) => new TestCaseData(answer, isGood).SetArgDisplayNames(name);
    }

    [TestCaseSource(nameof(Answers))]
    public void OnlyWhatTheManifestNamesTakesItsPlace(byte[] answer, bool isGood)
    {
        using var server = new LoopbackServer(_ => new Reply(200, answer));
        string folder = Path.Combine(_host.Host.Files.Persistent, "AssetBundles");
        Directory.CreateDirectory(folder);
        foreach (string name in new[] { "old.uab", ".hidden.uab", "notes.txt" })
            File.WriteAllText(Path.Combine(folder, name), "");

        var response = Download(server.Url + "assets/", "checked");
        Assert.That(server.Heard[0].Path, Is.EqualTo("/assets/AssetBundles/Android/checked_ab12.uab"));
        Assert.That((_manager.PromoteDownloadedGroup(response), _manager.DidPromoteBundles(), _manager.DidPromoteBundles()), Is.EqualTo((isGood, isGood, false)));

        string[] expected = isGood ? [".hidden.uab", "checked_ab12.uab", "notes.txt"] : [".hidden.uab", "notes.txt", "old.uab"];
        Assert.That(Directory.GetFiles(folder).Select(Path.GetFileName).Order(StringComparer.Ordinal), Is.EqualTo(expected));
        Assert.That(Directory.GetFiles(Path.Combine(Cache, "AssetBundles")), Is.Empty, "broken data is fetched anew next time");
        if (isGood)
        {
            Assert.That(File.ReadAllBytes(Path.Combine(folder, "checked_ab12.uab")), Is.EqualTo(_content));
            Assert.That(_manager.PromoteDownloadedGroup(response), "it is there already");
        }
    }

    [Test]
    public void AGroupWithAFailureIsNotPromoted()
    {
        using var server = new LoopbackServer(heard => heard.Path.Contains("small") ? new Reply(404) : new Reply(200, _content));
        var response = Download(server.Url, "checked", "small");
        Assert.That(_manager.PromoteDownloadedGroup(response), Is.False);
        Assert.That(_log.Has("  [1] Failure: URL=" + server.Url + "AssetBundles/Android/small.uab; HttpStatus=404"));
        Assert.That(File.Exists(Path.Combine(Cache, "AssetBundles/checked_ab12.uab")), "it waits for a later attempt");
    }

    private ZoDownloadBundleGroupResponse Download(string url, params string[] ids)
    {
        var bundles = new ZoAssetBundleInfoList();
        foreach (string id in ids)
            bundles.Add(ZoAssetBundleManager.Instance.GetBundleWithTag(id)!);
        ZoDownloadBundleGroupResponse? response = null;
        _manager.StartDownload(bundles, url, fallbackUrl: null, (it, _) => response = it);
        Assert.That(_manager.IsDownloading);
        StepUntil(() => response is not null && !_manager.IsDownloading);
        return response!;
    }

    private static byte[] Pack(byte[] content)
    {
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Fastest))
            gzip.Write(content);
        return packed.ToArray();
    }
}
