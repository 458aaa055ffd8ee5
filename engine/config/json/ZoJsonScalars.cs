/*
 * Wraps single JSON values in nodes that can't change, so trees can share them.
 */
namespace Zorlane.Engine.Config;

public sealed class ZoJsonString(string value) : ZoJsonNode
{
    public override ZoJsonKind Kind => ZoJsonKind.String;
    public string Value { get; } = value;
}

public sealed class ZoJsonNumber(double value) : ZoJsonNode
{
    public override ZoJsonKind Kind => ZoJsonKind.Number;
    /// <summary>
    /// Whole numbers beyond 2^53 can be rounded: 9007199254740993 becomes 9007199254740992.
    /// </summary>
    public double Value { get; } = value;
}

public sealed class ZoJsonBool(bool value) : ZoJsonNode
{
    public override ZoJsonKind Kind => ZoJsonKind.Bool;
    public bool Value { get; } = value;
}

public sealed class ZoJsonNull : ZoJsonNode
{
    /// <summary>
    /// Serves for each null that is read, so its Offset stays -1.
    /// </summary>
    public static readonly ZoJsonNull Instance = new();

    private ZoJsonNull()
    {
    }

    public override ZoJsonKind Kind => ZoJsonKind.Null;
}
