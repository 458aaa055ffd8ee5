/*
 * Gives typed access by key to a table whose children are ZoValue objects of mixed kinds. Getters
 * without a default assert that the child is defined and of the requested kind, while those with a
 * default go through Defined and fall back quietly. Setters fetch or create the child through
 * GetOrCreateValue and then assign its Value, so writing another kind under a key replaces the
 * child object.
 */
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

/// <summary>Builds and reads JSON objects of any shape, by key. Every number in it is a double.</summary>
public class ZoJsonDictionary : ZoDictionary<ZoValue>
{
    public ZoJsonDictionary(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoJsonDictionary(ZoValidator? validator) : base(validator)
    {
    }

    /// <summary>
    /// Hides the base method only to return this type, so that calls can be chained.
    /// </summary>
    public new ZoJsonDictionary DisableSync() => (ZoJsonDictionary)base.DisableSync();

    public ZoJsonDictionary SetMergeRule(ZoMergeRule rule)
    {
        MergeRule = rule;
        return this;
    }

    public bool ContainsNumber(string key) => ContainsDefinedValue<ZoDouble>(key);
    public bool ContainsBool(string key) => ContainsDefinedValue<ZoBool>(key);
    public bool ContainsString(string key) => ContainsDefinedValue<ZoString>(key);
    public bool ContainsDictionary(string key) => ContainsDefinedValue<ZoJsonDictionary>(key);
    public bool ContainsList(string key) => ContainsDefinedValue<ZoJsonList>(key);

    public double GetDouble(string key) => GetValueAssertIsDefined<ZoDouble>(key)!.AsDouble;
    public float GetFloat(string key) => (float)GetDouble(key);
    /// <summary>
    /// The cast drops the fraction towards zero: a stored 2.9 gives 2 and -2.9 gives -2.
    /// </summary>
    public int GetInt(string key) => (int)GetDouble(key);
    public bool GetBool(string key) => GetValueAssertIsDefined<ZoBool>(key)!.AsBool;
    public string? GetString(string key) => GetValueAssertIsDefined<ZoString>(key)!.AsString;
    public ZoJsonDictionary? GetDictionary(string key) => GetValueAssertIsDefined<ZoJsonDictionary>(key);
    public ZoJsonList? GetList(string key) => GetValueAssertIsDefined<ZoJsonList>(key);

    /// <summary>
    /// The default is also returned for a child of another kind, because Defined turns it into
    /// null: a string "5" isn't converted to a number.
    /// </summary>
    public double GetDouble(string key, double defaultValue) => Defined<ZoDouble>(key)?.Value ?? defaultValue;
    public float GetFloat(string key, float defaultValue) => (float)GetDouble(key, defaultValue);
    public int GetInt(string key, int defaultValue) => (int)GetDouble(key, defaultValue);
    public bool GetBool(string key, bool defaultValue) => Defined<ZoBool>(key)?.Value ?? defaultValue;
    /// <summary>
    /// Tests the child and not its value, so a defined string whose value is null is returned as
    /// null; a ?? would replace it with the default.
    /// </summary>
    public string? GetString(string key, string? defaultValue) => Defined<ZoString>(key) is { } child ? child.Value : defaultValue;
    public ZoJsonDictionary? GetDictionary(string key, ZoJsonDictionary? defaultValue) => Defined<ZoJsonDictionary>(key) ?? defaultValue;
    public ZoJsonList? GetList(string key, ZoJsonList? defaultValue) => Defined<ZoJsonList>(key) ?? defaultValue;

    public void SetDouble(string key, double value) => GetOrCreateValue<ZoDouble>(key).Value = value;
    /// <summary>
    /// Widening to double is exact but shows the float's own rounding: 0.1f is stored as about
    /// 0.10000000149.
    /// </summary>
    public void SetFloat(string key, float value) => SetDouble(key, value);
    public void SetInt(string key, int value) => SetDouble(key, value);
    public void SetBool(string key, bool value) => GetOrCreateValue<ZoBool>(key).Value = value;

    public void SetString(string key, string value)
    {
        ZoAssert.IsNotNull(value);
        GetOrCreateValue<ZoString>(key).Value = value;
    }

    /// <summary>Both objects share one table afterwards.</summary>
    public void SetDictionary(string key, ZoJsonDictionary value) => GetOrCreateValue<ZoJsonDictionary>(key).Value = value.Value;

    /// <summary>Both objects share one list afterwards.</summary>
    public void SetList(string key, ZoJsonList value) => GetOrCreateValue<ZoJsonList>(key).Value = value.Value;

    /// <summary>The child with this key. If it is missing or of another kind, a new one replaces it.</summary>
    public U GetOrCreateValue<U>(string key) where U : ZoValue
    {
        if (GetValue(key, null) is U present)
            return present;
        var created = CreateInstanceFromType<U>();
        // The new child is entered with the source Undefined; the setters give it a value only
        // afterwards, by assigning Value.
        Set(key, created, ZoValueSource.Undefined, definesParent: true);
        return created;
    }

    /// <summary>
    /// Both checks report through ZoAssert. If the assertion for a wrong kind returns, the result
    /// is null, so callers that need the child itself must handle that.
    /// </summary>
    public U? GetValueAssertIsDefined<U>(string key) where U : ZoValue
    {
        var child = this[key];
        ZoAssert.IsFalse(child.IsNullOrUndefined, "ZoJsonDictionary contain a ZoValue for key={0}, but that object's inner value is undefined.", key);
        if (child is U typed)
            return typed;
        ZoAssert.AssertFailed("ZoJsonDictionary type mismatch: Value for key={0} expected type={1}; found type={2}", key, typeof(U), child.GetType());
        return null;
    }

    private U? Defined<U>(string key) where U : ZoValue => GetDefinedValue(key) as U;
}
