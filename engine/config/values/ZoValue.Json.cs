namespace Zorlane.Engine.Config;

public abstract partial class ZoValue
{
    /// <summary>The error of the last decoding, which validation reports.</summary>
    public Exception? DecodeException { get; protected set; }

    /// <summary>Merges one JSON node into the value. Errors are stored in <see cref="DecodeException"/> and never thrown.</summary>
    public void Decode(ZoJsonNode? node, ZoValueSource source)
    {
        DecodeException = null;
        try
        {
            if (ProcessCommands(node, source))
                return;
            if (node is ZoJsonNull)
                SetAsUndefined(source);
            else
                DecodeInternal(node, source);
        }
        catch (Exception e)
        {
            DecodeException = e;
        }
    }

    /// <summary>The value as a JSON node, or null if it doesn't come from <paramref name="source"/>.</summary>
    public abstract ZoJsonNode? Encode(ZoValueSource source);

    protected abstract void DecodeInternal(ZoJsonNode? node, ZoValueSource source);

    /// <summary>
    /// The value as JSON text, indented, or compact with an indent of 0. Empty if nothing comes from <paramref name="source"/>.
    /// </summary>
    public string ToJsonString(int indent = 3, ZoValueSource source = ZoValueSource.Any) => Encode(source)?.ToText(indent) ?? "";

    /// <summary>Parses a text. Returns null and the error for invalid JSON.</summary>
    public static ZoJsonNode? DecodeJson(string json, string keyPath, out Exception? decodeException)
    {
        decodeException = null;
        try
        {
            return ZoJsonNode.Parse(json) ?? throw new ZoValidationException("Error parsing json string for file " + keyPath + "; json=" + json);
        }
        catch (Exception e)
        {
            decodeException = e;
            return null;
        }
    }

    /// <summary>The node as the kind that a value needs. Throws for any other kind.</summary>
    public static T CastJsonNode<T>(ZoJsonNode? node) where T : ZoJsonNode =>
        node as T ?? throw new ZoInvalidJsonNodeException(node, KindOf<T>());

    private static ZoJsonKind KindOf<T>() =>
        typeof(T) == typeof(ZoJsonObject) ? ZoJsonKind.Object
        : typeof(T) == typeof(ZoJsonArray) ? ZoJsonKind.Array
        : typeof(T) == typeof(ZoJsonString) ? ZoJsonKind.String
        : typeof(T) == typeof(ZoJsonNumber) ? ZoJsonKind.Number
        : ZoJsonKind.Bool;
}
