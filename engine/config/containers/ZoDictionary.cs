using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

/// <summary>
/// A dictionary of values of any kind, and the base of every record. A record declares its values as fields with initial values:
/// <c>public readonly ZoInt Moves = new(20);</c>
/// </summary>
public class ZoDictionary : ZoDictionary<ZoValue>
{
    public ZoDictionary(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoDictionary(ZoValidator? validator) : base(validator)
    {
    }

    public ZoInt? GetInt(string key) => Typed<ZoInt>(key);
    public ZoBool? GetBool(string key) => Typed<ZoBool>(key);
    public ZoString? GetString(string key) => Typed<ZoString>(key);
    public IZoList? GetList(string key) => Typed<IZoList>(key);
    public IZoEnum? GetEnum(string key) => Typed<IZoEnum>(key);
    public IZoDictionary? GetDictionary(string key) => Typed<IZoDictionary>(key);
    public IZoUnion? GetUnion(string key) => Typed<IZoUnion>(key);
    public ZoList<U>? GetList<U>(string key) where U : ZoValue => Typed<ZoList<U>>(key);
    public ZoDictionary<U>? GetDictionary<U>(string key) where U : ZoValue => Typed<ZoDictionary<U>>(key);
    public ZoUnion<U>? GetUnion<U>(string key) where U : ZoValue => Typed<ZoUnion<U>>(key);

    public int GetInt(string key, int defaultValue) => Defined(key)?.AsInt ?? defaultValue;
    public bool GetBool(string key, bool defaultValue) => Defined(key)?.AsBool ?? defaultValue;
    public string? GetString(string key, string? defaultValue) => Defined(key) is { } child ? child.AsString : defaultValue;

    private ZoValue? Defined(string key) => GetValue(key, null) is { IsUndefined: false } child ? child : null;

    /// <summary>The child as the requested kind, or null if it has another kind. Throws for a missing key.</summary>
    private U? Typed<U>(string key) where U : class
    {
        var child = this[key];
        if (child is U typed)
            return typed;
        ZoAssert.AssertFailed("Wrong type of value for key={0}; type={1}; expected type={2}", key, child.GetType(), typeof(U));
        return null;
    }
}
