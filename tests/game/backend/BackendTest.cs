using Zorlane.Engine.Core;
using Zorlane.Host.Headless;

namespace Lumbrel.Tests.Backend;

/// <summary>Each test has an application of its own, with a new player's profile.</summary>
public abstract class BackendTest
{
    private protected HeadlessHost _host = null!;

    [SetUp]
    public void StartApplication()
    {
        _host = TestPackage.Restart();
        ZoApplication.Touch();
    }
}
