namespace Zorlane.Engine.Core;

/// <summary>One configuration file, as delivered by a service.</summary>
public interface IZoServerConfigData
{
    /// <summary>The file's name or GUID, with or without its extension.</summary>
    string Id { get; }

    /// <summary>The file's JSON text.</summary>
    string Value { get; }

    DateTime UpdatedAt { get; }
}
