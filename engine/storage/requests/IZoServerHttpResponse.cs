using System.Net;

namespace Zorlane.Engine.Storage;

/// <summary>An answer over HTTP. The status is 0 if none arrived.</summary>
public interface IZoServerHttpResponse : IZoServerResponse
{
    object? Data { get; }
    HttpStatusCode HttpStatus { get; }
}
