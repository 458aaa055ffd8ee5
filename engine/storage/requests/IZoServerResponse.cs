namespace Zorlane.Engine.Storage;

/// <summary>The result of an exchange with a server. It also contains any error, so that none is thrown.</summary>
public interface IZoServerResponse
{
    bool IsError { get; }
    string? ErrorMessage { get; }
}
