namespace Zorlane.Engine.Config;

/// <summary>
/// One node of a JSON text. A node has no reference to its parent, so the same node can be part of several trees. A JSON null is
/// a node of its own, while a C# null always means that there is no node.
/// </summary>
public abstract class ZoJsonNode
{
    public abstract ZoJsonKind Kind { get; }

    /// <summary>The position of the node in the UTF-8 form of its text, or -1 for a node created by code.</summary>
    public int Offset { get; internal init; } = -1;

    /// <summary>
    /// Parses a text. Returns null for a text without content and throws <see cref="ZoJsonException"/> for invalid JSON.
    /// </summary>
    public static ZoJsonNode? Parse(string text) => ZoJsonReader.Read(text);

    /// <summary>The node as JSON text, compact or with <paramref name="indent"/> spaces per level.</summary>
    public string ToText(int indent = 0) => ZoJsonWriter.Write(this, indent);

    public override string ToString() => ToText();
}
