using System.Net;

namespace Zorlane.Engine.Storage;

/// <summary>An answer over HTTP; the status is 0 where none arrived.</summary>
public interface IZoServerHttpResponse : IZoServerResponse
{
    object? Data { get; }
    HttpStatusCode HttpStatus { get; }
}
