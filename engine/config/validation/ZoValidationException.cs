namespace Zorlane.Engine.Config;

/// <summary>A value's content is not what its schema allows.</summary>
public class ZoValidationException(string message) : Exception(message);
