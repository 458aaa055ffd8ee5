using System.Net;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

/// <summary>Called once per download, on the main thread, after success, failure or cancellation.</summary>
public delegate void OnDownloadFileComplete(ZoDownload download);

/// <summary>One file of a content server: its address, the path for its arriving data and the path of the complete file.</summary>
public sealed partial class ZoDownload : IComparable<ZoDownload>
{
    public const string DefaultStagingFolderName = "Downloaded";

    private string _baseUrl = "";
    private string? _fallbackUrl;
    private ZoHttpRequest? _downloader;
    private float _progress;
    private long _expectedSize;

    private ZoDownload(string remotePath, string destPath, string url, string? fallbackUrl, OnDownloadFileComplete? onComplete)
    {
        (BaseUrl, string folder) = Split(url);
        RemoteFilePath = ZoHostFilePath.Combine(folder, remotePath);
        FallbackUrl = string.IsNullOrEmpty(fallbackUrl) ? null : Split(fallbackUrl).Server;
        DestFolder = destPath;
        OnDownloadComplete = onComplete;
        Retries = ZoAppConfig.Instance.DownloadRetries;
        RetriesBeforeFallback = ZoAppConfig.Instance.DownloadRetriesBeforeFallback;
    }

    /// <summary>The number of repetitions of a failed transfer.</summary>
    public int Retries { get; set; }

    /// <summary>The number of attempts after which the fallback server is used.</summary>
    public int RetriesBeforeFallback { get; set; }

    public ZoDownloadPriority Priority { get; set; } = ZoDownloadPriority.Normal;

    /// <summary>The number of finished transfers.</summary>
    public int Attempts { get; private set; }

    public string DestFolder { get; }
    public string RemoteFilePath { get; }
    public ZoAssetBundleInfo? BundleInfo { get; private init; }
    public OnDownloadFileComplete? OnDownloadComplete { get; set; }

    public string BaseUrl
    {
        get => _baseUrl;
        set
        {
            ZoAssert.AssertIsNotNullOrEmpty(value);
            _baseUrl = Escape(value);
        }
    }

    /// <summary>Only the server's part is used, because the file's path is the same on both servers.</summary>
    public string? FallbackUrl
    {
        get => _fallbackUrl;
        set => _fallbackUrl = value is null ? null : Escape(value);
    }

    public bool UseFallback => _fallbackUrl is not null && Attempts >= RetriesBeforeFallback;

    public string Url => (UseFallback ? _fallbackUrl : _baseUrl) + Escape(ZoHostFilePath.Combine("/", RemoteFilePath));

    /// <summary>The path for the arriving data.</summary>
    public string DestinationPath => ZoHostFilePath.Combine(DestFolder, FileName);

    /// <summary>The path of the complete file.</summary>
    public ZoHostFilePath StagingPath => BundleInfo is not null && ZoAssetBundleManager.Instance.Bundles.ContainsKey(BundleInfo.Id.ValueNotNull)
        ? ZoAssetBundleManager.Instance.GetBundle(BundleInfo).DownloadedStagingPath
        : new(ZoHostFolderTypes.TemporaryCachePath, DefaultStagingFolderName, Path.GetFileNameWithoutExtension(FileName), Path.GetExtension(FileName));

    public string StagedPath => StagingPath.GetPath();

    public float Progress => Volatile.Read(ref _progress);

    /// <summary>The size announced by the server.</summary>
    public long ExpectedSize => Volatile.Read(ref _expectedSize);

    public bool WasCancelled => _downloader is { WasCancelled: true };
    public bool IsError => GetException() is not null;

    private string LastSegment => RemoteFilePath[(RemoteFilePath.LastIndexOf('/') + 1)..].Replace("%20", " ", StringComparison.Ordinal);

    /// <summary>The last segment of the address. Addresses come from outside, so the file must not lead out of its folder.</summary>
    private string FileName
    {
        get
        {
            string name = LastSegment;
            bool isFileName = name is not ("" or "." or "..") && name.IndexOfAny(['\\', ':', '\0']) < 0;
            return isFileName ? name : throw new InvalidOperationException($"The address names no file: {RemoteFilePath}");
        }
    }

    public static ZoDownload CreateDownload(
        ZoAssetBundleInfo bundleInfo, string destPath, string url, string? fallbackUrl, OnDownloadFileComplete? onComplete) =>
        new(ZoAssetBundleManager.Instance.GetBundle(bundleInfo).RemotePath, destPath, url, fallbackUrl, onComplete) { BundleInfo = bundleInfo };

    public static ZoDownload CreateDownload(string serverPath, string destPath, string url, string? fallbackUrl, OnDownloadFileComplete? onComplete) =>
        new(serverPath, destPath, url, fallbackUrl, onComplete);

    public Exception? GetException() => _downloader?.DlException;

    public string? GetErrorMessage() => GetException()?.Message;

    /// <summary>Returns 0 without an answer.</summary>
    public HttpStatusCode GetHttpStatusCode() => _downloader?.GetHttpStatusCode() ?? 0;

    public WebExceptionStatus GetWebExceptionStatus() => GetException() is WebException error ? error.Status : WebExceptionStatus.Success;

    public int CompareTo(ZoDownload? other) => Priority - (other?.Priority ?? 0);

    internal bool EndsWhere(ZoDownload other) => LastSegment == other.LastSegment && DestFolder == other.DestFolder;

    /// <summary>An invalid address stays unchanged, so that its transfer fails and reports it.</summary>
    private static (string Server, string Folder) Split(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var address) ? (address.Scheme + "://" + address.Authority, address.AbsolutePath) : (url, "/");

    private static string Escape(string url) => url.Replace(" ", "%20", StringComparison.Ordinal);
}
