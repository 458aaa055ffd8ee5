namespace Zorlane.Engine.Config;

/// <summary>Thrown if a value's content violates its schema.</summary>
public class ZoValidationException(string message) : Exception(message);
