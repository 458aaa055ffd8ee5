namespace Zorlane.Engine.Config;

/// <summary>A value met a JSON node of a kind that it can't take.</summary>
public sealed class ZoInvalidJsonNodeException(ZoJsonNode? node, ZoJsonKind expected)
    : ZoValidationException("Expected=" + expected + "; Found=" + (node is null or ZoJsonNull ? "null" : node.Kind.ToString()));
