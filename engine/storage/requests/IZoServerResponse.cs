namespace Zorlane.Engine.Storage;

/// <summary>What came of an exchange with a server. Failures travel in it, never as exceptions.</summary>
public interface IZoServerResponse
{
    bool IsError { get; }
    string? ErrorMessage { get; }
}
