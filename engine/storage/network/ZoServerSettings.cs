/*
 * Holds one server address, which may be null, even when printed.
 */
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

public class ZoServerSettings : IZoServerSettings
{
    public string? ServerUrl { get; set; }

    public override string ToString() => "URL=" + ServerUrl.ToStringNullSafe();
}
