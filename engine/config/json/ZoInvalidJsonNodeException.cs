namespace Zorlane.Engine.Config;

/// <summary>Thrown if a value can't accept the kind of a JSON node.</summary>
public sealed class ZoInvalidJsonNodeException(ZoJsonNode? node, ZoJsonKind expected)
    : ZoValidationException("Expected=" + expected + "; Found=" + (node is null or ZoJsonNull ? "null" : node.Kind.ToString()));
