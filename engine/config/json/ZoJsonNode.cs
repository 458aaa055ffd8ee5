namespace Zorlane.Engine.Config;

/// <summary>
/// One node of a JSON text. A node doesn't know its parent, so the same one may stand in several trees, and a JSON null
/// is a node of its own: a C# null always means that there is no node.
/// </summary>
public abstract class ZoJsonNode
{
    public abstract ZoJsonKind Kind { get; }

    /// <summary>Where the node begins in the UTF-8 form of the text it was read from; -1 for a node made by code.</summary>
    public int Offset { get; internal init; } = -1;

    /// <summary>The node that a text holds, or none for a text without content. A text that isn't JSON raises <see cref="ZoJsonException"/>.</summary>
    public static ZoJsonNode? Parse(string text) => ZoJsonReader.Read(text);

    /// <summary>The node as JSON text: compact without <paramref name="indent"/>, else with that many spaces a level.</summary>
    public string ToText(int indent = 0) => ZoJsonWriter.Write(this, indent);

    public override string ToString() => ToText();
}
