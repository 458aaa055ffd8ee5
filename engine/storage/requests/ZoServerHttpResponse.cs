using System.Net;
using System.Text;

namespace Zorlane.Engine.Storage;

/// <summary>A web service's answer. An error status of the server is an error that still includes headers and body.</summary>
public sealed class ZoServerHttpResponse(Exception? exception, object? data, HttpStatusCode httpStatus, WebHeaderCollection? headers) : IZoServerHttpResponse
{
    public object? Data { get; } = data;
    public HttpStatusCode HttpStatus { get; } = httpStatus;
    public WebHeaderCollection? Headers { get; } = headers;
    public bool IsError => exception is not null;
    public string ErrorMessage => exception?.Message ?? "";
    public string? DataAsString => Data is byte[] bytes ? Encoding.UTF8.GetString(bytes) : null;

    public Exception? GetException() => exception;
}
