namespace Zorlane.Engine.Storage;

public enum ZoHttpRequestState
{
    None,

    /// <summary>Sent, waiting for the answer.</summary>
    Prepare,

    DownLoading,
    Cancelled,
    Timeout,

    /// <summary>To be sent again, for the rest of the file or for all of it.</summary>
    Restart,

    Failed,
    Success,
}
