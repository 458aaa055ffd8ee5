using Zorlane.Engine.Storage;
using Timer = System.Timers.Timer;

namespace Zorlane.Engine.Core;

/// <summary>Tells once, on another thread, that a download takes too long.</summary>
public sealed class TimeoutTimer : Timer
{
    /// <param name="downLoader">The request that it guards.</param>
    public TimeoutTimer(ZoHttpRequest downLoader)
    {
        DownLoader = downLoader;
        AutoReset = false;
    }

    /// <summary>Null once the request is over: a tick that comes late has nothing to do.</summary>
    public ZoHttpRequest? DownLoader { get; private set; }

    public void Release()
    {
        DownLoader = null;
        Stop();
        Dispose();
    }
}
