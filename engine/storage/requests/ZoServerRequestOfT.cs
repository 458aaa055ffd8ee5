namespace Zorlane.Engine.Storage;

/// <summary>A request with responses of one class and a callback for them.</summary>
public abstract class ZoServerRequest<T>(ZoServerRequest<T>.OnResponse? callback) : ZoServerRequest where T : class, IZoServerResponse
{
    /// <summary>Also receives whether the answer came from an identical request.</summary>
    public delegate void OnResponse(T response, bool wasOptimized);

    public new T? Response => base.Response as T;

    public override void DoCallback(bool wasOptimized)
    {
        if (Response is { } response)
            callback?.Invoke(response, wasOptimized);
    }

    /// <summary>Prevents this request from sharing a transfer.</summary>
    public ZoServerRequest<T> DoNotOptimize()
    {
        IsOptimizable = false;
        return this;
    }
}
