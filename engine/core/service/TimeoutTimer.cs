using Zorlane.Engine.Storage;
using Timer = System.Timers.Timer;

namespace Zorlane.Engine.Core;

/// <summary>Reports once, on another thread, that a download takes too long.</summary>
public sealed class TimeoutTimer : Timer
{
    /// <param name="downLoader">The monitored request.</param>
    public TimeoutTimer(ZoHttpRequest downLoader)
    {
        DownLoader = downLoader;
        AutoReset = false;
    }

    /// <summary>Null once the request is over, so that a late tick has no effect.</summary>
    public ZoHttpRequest? DownLoader { get; private set; }

    public void Release()
    {
        DownLoader = null;
        Stop();
        Dispose();
    }
}
