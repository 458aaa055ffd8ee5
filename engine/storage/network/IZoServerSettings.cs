namespace Zorlane.Engine.Storage;

/// <summary>The addresses and values of one server environment.</summary>
public interface IZoServerSettings;
