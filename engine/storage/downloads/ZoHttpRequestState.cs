namespace Zorlane.Engine.Storage;

public enum ZoHttpRequestState
{
    None,

    /// <summary>The request was sent and waits for the answer.</summary>
    Prepare,

    DownLoading,
    Cancelled,
    Timeout,

    /// <summary>The request has to be sent again, for the rest of the file or for all of it.</summary>
    Restart,

    Failed,
    Success,
}
