namespace Zorlane.Engine.Storage;

/// <summary>One exchange with a server.</summary>
public abstract class ZoServerRequest
{
    public enum RequestState { NotStarted, InProgress, Finished }

    public RequestState State { get; protected set; }
}
