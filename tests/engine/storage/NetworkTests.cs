using System.Linq;
using System.Net.Security;
using System.Net.Sockets;
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Tests;

public sealed class NetworkTests : HostTest
{
    [Test]
    public void TellsAChangeOnce()
    {
        Assert.That((ZoNetwork.Instance.CurrentNetworkStatus, ZoNetwork.Instance.IsNetworkAvailable), Is.EqualTo((ZoNetwork.NetworkStatus.Unknown, true)));
        _host.Step(frames: 1000); // several checks
        Assert.That(ZoNetwork.Instance.ToString(), Is.EqualTo("ZoNetwork: type: WiFi status: Good"));
        Assert.That(_log.Lines.Count(line => line.Text.Contains("Network status has changed to: Good (type: WiFi)\ninternetReachable=Local\n")), Is.EqualTo(1));
    }

    [Test]
    public void TrustsNoBrokenCertificate()
    {
        ZoNetwork.Instance.TrustUrl("https://self-signed.invalid");
        Assert.That(ZoNetwork.Instance.OnServerCertificateValidation(this, null, null, SslPolicyErrors.RemoteCertificateChainErrors), Is.False);
        Assert.That(ZoNetwork.Instance.OnServerCertificateValidation(this, null, null, SslPolicyErrors.None));
    }

    [Test]
    public void UsesTheStoredProxyWhileItAnswers()
    {
        var before = System.Net.Http.HttpClient.DefaultProxy;
        var target = new Uri("http://somewhere.invalid/");
        using var proxy = new TcpListener(System.Net.IPAddress.Loopback, 0);
        proxy.Start();
        string address = proxy.LocalEndpoint.ToString()!;
        try
        {
            _host.Host.Preferences.Set(ZoNetwork.SystemProxyServerAddressKey, address);
            ZoNetwork.SetupSystemProxy();
            Assert.That(System.Net.Http.HttpClient.DefaultProxy.GetProxy(target), Is.EqualTo(new Uri("http://" + address)));

            proxy.Stop();
            ZoNetwork.SetupSystemProxy();
            Assert.That(System.Net.Http.HttpClient.DefaultProxy.IsBypassed(target));
        }
        finally
        {
            System.Net.Http.HttpClient.DefaultProxy = before;
        }
    }
}
