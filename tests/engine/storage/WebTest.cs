using Zorlane.Engine.Config;
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Tests;

/// <summary>A game with a web server. The test steps it by hand and waits for its transfers between two frames.</summary>
internal abstract class WebTest : HostTest
{
    protected string Cache => _host.Host.Files.Cache;

    /// <summary>
    /// Sets a short limit for servers that never answer. All others keep the usual 30 seconds, because the machine may be busy.
    /// </summary>
    protected static void WaitAtMost(ZoTimeSpan limit, double seconds) => limit.SetValueInternal(TimeSpan.FromSeconds(seconds), ZoValueSource.LocalTest);

    protected void StepUntil(Func<bool> isDone)
    {
        for (int frame = 0; !isDone(); frame++)
        {
            Assert.That(frame, Is.LessThan(1000), "it never ends");
            Assert.That(ZoNetwork.Instance.Transfers.Wait(TimeSpan.FromSeconds(60)), "a transfer never ends");
            _host.Step();
        }
    }
}
