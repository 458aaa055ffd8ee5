using System.Globalization;
using System.Net;
using System.Net.Http;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography.X509Certificates;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Storage;

/// <summary>The state of the game's connection, and the HTTP client used by all its requests.</summary>
public sealed class ZoNetwork
{
    public enum NetworkStatus { Unknown, None, Limited, Good }

    public enum ConnectionType { Unknown, None, Mobile, WiFi }

    /// <summary>Kinds of network users.</summary>
    public enum CommonTags { Config, Cdn, Downloads, Game }

    public const string SystemProxyServerAddressKey = "SystemProxyServerAddress";
    public const int ZoNetworkDefaultConnectionLimit = 5;
    public const int NetworkStatusRefreshTime = 5;

    private const int UsualProxyPort = 8888;
    private static readonly TimeSpan _probeTime = TimeSpan.FromMilliseconds(200);
    private static readonly ZoOnePerHost<ZoNetwork> _one = new(() => new ZoNetwork());

    private readonly List<string> _untrustedUrlsToAllow = [];
    private ConnectionType _connectionType;
    private NetworkStatus _networkStatus;
    private NetworkStatus _lastNetworkStatus;

    private ZoNetwork()
    {
        ZoMasterLoopRunner.Instance.StartLoop(KeepUpToDate, "ZoNetwork", immediateFirstStep: false, ZoLoopPhase.Update);
    }

    public static ZoNetwork Instance => _one.Instance;

    public NetworkStatus CurrentNetworkStatus => _networkStatus;

    public ConnectionType CurrentConnectionType => _connectionType;

    /// <summary>Also true before the first check.</summary>
    public bool IsNetworkAvailable => _networkStatus != NetworkStatus.None;

    public bool IsNetworkAvailableNow
    {
        get
        {
            UpdateNetworkStatus();
            return IsNetworkAvailable;
        }
    }

    /// <summary>Shared by all requests of the process. It checks certificates and keeps few connections to each server.</summary>
    internal HttpClient Client => field ??= MakeClient(); // a game without requests needs no client

    /// <summary>Completes with the last transfer started so far. Code that steps the game by hand awaits this between frames.</summary>
    internal Task Transfers { get; private set; } = Task.CompletedTask;

    public void UpdateNetworkStatus()
    {
        var reachability = GameHost.Current.Services.Platform.Reachability;
        if (reachability == Reachability.None)
        {
            Log("network status - QMG SDK does and Host not agree - going with QMG SDK");
            reachability = Reachability.Local;
        }

        _connectionType = (ConnectionType)(reachability + 1);
        _networkStatus = NetworkStatus.Good;
        if (_networkStatus == _lastNetworkStatus)
            return;
        Log($"Network status has changed to: {_networkStatus} (type: {_connectionType})\ninternetReachable={reachability}\n");
        _lastNetworkStatus = _networkStatus;
    }

    /// <summary>Stores the address. This doesn't relax the check of certificates.</summary>
    public void TrustUrl(string? url)
    {
        if (string.IsNullOrEmpty(url) || _untrustedUrlsToAllow.Contains(url))
            return;
        _untrustedUrlsToAllow.Add(url);
        Log("Trusting: " + url);
    }

    /// <summary>Accepts only certificates that .NET finds valid. This runs on the client's threads.</summary>
    public bool OnServerCertificateValidation(object sender, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors errors)
    {
        if (errors == SslPolicyErrors.None)
            return true;
        if (sender is HttpRequestMessage request)
        {
            Log("Certificate errors for url: " + request.RequestUri);
            var found = chain?.ChainStatus ?? [];
            for (int i = 0; i < found.Length; i++)
                if (found[i].Status != X509ChainStatusFlags.RevocationStatusUnknown)
                    Log("   " + i.ToString(CultureInfo.InvariantCulture) + "   " + found[i].StatusInformation);
        }
        return false;
    }

    /// <summary>Sends all requests through the proxy set in the stored preferences if it answers, and otherwise directly.</summary>
    public static void SetupSystemProxy()
    {
        var proxy = new WebProxy();
        try
        {
            string address = GameHost.Current.Preferences.Get(SystemProxyServerAddressKey, "");
            if (address.Length > 0)
            {
                if (!address.StartsWith("http://", StringComparison.Ordinal) && !address.StartsWith("https://", StringComparison.Ordinal))
                    address = "http://" + address;
                var uri = new Uri(address);
                if (SocketConnect(uri))
                    proxy = new WebProxy(uri.Host, PortOf(uri));
            }
        }
        catch (Exception failure)
        {
            ZoDebug.LogException(failure);
        }
        HttpClient.DefaultProxy = proxy;
    }

    /// <summary>Whether a server answers at this address. The time-out is short, because the game waits for it.</summary>
    public static bool SocketConnect(Uri uri)
    {
        try
        {
            using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
            using var limit = new CancellationTokenSource(_probeTime);
            socket.ConnectAsync(uri.Host, PortOf(uri), limit.Token).AsTask().GetAwaiter().GetResult();
            return socket.Connected;
        }
        catch (Exception)
        {
            return false;
        }
    }

    internal void Follow(Task transfer) => Transfers = Transfers.IsCompleted ? transfer : Task.WhenAll(Transfers, transfer);

    public static void Log(string message) => ZoDebug.LogProd("ZoNetwork: " + message);

    public static void LogError(string message) => ZoDebug.LogError("ZoNetwork: " + message);

    public override string ToString() => $"ZoNetwork: type: {_connectionType} status: {_networkStatus}";

    private HttpClient MakeClient()
    {
        var client = new HttpClient(new HttpClientHandler
        {
            MaxConnectionsPerServer = ZoNetworkDefaultConnectionLimit,
            Proxy = new PresentProxy(),
            ServerCertificateCustomValidationCallback = OnServerCertificateValidation,
        })
        {
            Timeout = Timeout.InfiniteTimeSpan, // each request has its own time-out
        };
        client.DefaultRequestHeaders.ExpectContinue = false;
        return client;
    }

    private ZoYieldInstruction KeepUpToDate()
    {
        UpdateNetworkStatus();
        return ZoYield.WaitForSeconds(NetworkStatusRefreshTime);
    }

    private static int PortOf(Uri uri) => uri.IsDefaultPort ? UsualProxyPort : uri.Port;

    /// <summary>The client reads its proxy only once. This one forwards to the proxy that is set when a request is sent.</summary>
    private sealed class PresentProxy : IWebProxy
    {
        public ICredentials? Credentials { get; set; }

        public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

        public bool IsBypassed(Uri host) => HttpClient.DefaultProxy.IsBypassed(host);
    }
}
