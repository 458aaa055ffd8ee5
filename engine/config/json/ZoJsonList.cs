/*
 * Gives typed access by index to a list whose children are ZoValue objects of mixed kinds. Getters
 * without a default assert that the element is defined and of the requested kind, while those with
 * a default go through Defined and fall back quietly. Setters work on an element that is already
 * there and swap the child object if its kind differs; the list grows through the Add methods,
 * which mark the new child as an unsaved change.
 */
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

/// <summary>Builds and reads JSON arrays of any shape, by index. Every number in it is a double.</summary>
public class ZoJsonList : ZoList<ZoValue>
{
    public ZoJsonList(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoJsonList(ZoValidator? validator) : base(validator)
    {
    }

    public new ZoJsonList DisableSync() => (ZoJsonList)base.DisableSync();

    public ZoJsonList SetMergeRule(ZoMergeRule rule)
    {
        MergeRule = rule;
        return this;
    }

    public bool ContainsNumber(int index) => ContainsDefinedValue<ZoDouble>(index);
    public bool ContainsBool(int index) => ContainsDefinedValue<ZoBool>(index);
    public bool ContainsString(int index) => ContainsDefinedValue<ZoString>(index);
    public bool ContainsDictionary(int index) => ContainsDefinedValue<ZoJsonDictionary>(index);
    public bool ContainsList(int index) => ContainsDefinedValue<ZoJsonList>(index);

    public double GetDouble(int index) => GetValueAssertIsDefined<ZoDouble>(index)!.AsDouble;
    public float GetFloat(int index) => (float)GetDouble(index);
    /// <summary>
    /// The cast drops the fraction towards zero, so 2.9 gives 2; the overload with a default does
    /// the same.
    /// </summary>
    public int GetInt(int index) => (int)GetDouble(index);
    public bool GetBool(int index) => GetValueAssertIsDefined<ZoBool>(index)!.AsBool;
    public string? GetString(int index) => GetValueAssertIsDefined<ZoString>(index)!.AsString;
    public ZoJsonDictionary? GetDictionary(int index) => GetValueAssertIsDefined<ZoJsonDictionary>(index);
    public ZoJsonList? GetList(int index) => GetValueAssertIsDefined<ZoJsonList>(index);

    /// <summary>
    /// An undefined element or one of another kind gives the default, because Defined returns null
    /// for both.
    /// </summary>
    public double GetDouble(int index, double defaultValue) => Defined<ZoDouble>(index)?.Value ?? defaultValue;
    public float GetFloat(int index, float defaultValue) => (float)GetDouble(index, defaultValue);
    public int GetInt(int index, int defaultValue) => (int)GetDouble(index, defaultValue);
    public bool GetBool(int index, bool defaultValue) => Defined<ZoBool>(index)?.Value ?? defaultValue;
    /// <summary>
    /// Tests the child and not its value, so a defined string whose value is null doesn't become
    /// the default.
    /// </summary>
    public string? GetString(int index, string? defaultValue) => Defined<ZoString>(index) is { } child ? child.Value : defaultValue;
    public ZoJsonDictionary? GetDictionary(int index, ZoJsonDictionary? defaultValue) => Defined<ZoJsonDictionary>(index) ?? defaultValue;
    public ZoJsonList? GetList(int index, ZoJsonList? defaultValue) => Defined<ZoJsonList>(index) ?? defaultValue;

    public void SetDouble(int index, double value) => GetOrCreateValue<ZoDouble>(index).Value = value;
    public void SetFloat(int index, float value) => SetDouble(index, value);
    public void SetInt(int index, int value) => SetDouble(index, value);
    public void SetBool(int index, bool value) => GetOrCreateValue<ZoBool>(index).Value = value;

    public void SetString(int index, string value)
    {
        ZoAssert.IsNotNull(value);
        GetOrCreateValue<ZoString>(index).Value = value;
    }

    /// <summary>Both objects share one table afterwards.</summary>
    public void SetDictionary(int index, ZoJsonDictionary value) => GetOrCreateValue<ZoJsonDictionary>(index).Value = value.Value;

    /// <summary>Both objects share one list afterwards.</summary>
    public void SetList(int index, ZoJsonList value) => GetOrCreateValue<ZoJsonList>(index).Value = value.Value;

    /// <summary>
    /// The source UnsavedChanges is the one that ZoPlayerData.SaveIfDirty looks for when it decides
    /// whether to write a profile.
    /// </summary>
    public void AddDouble(double value) => AddChild(new ZoDouble(value), ZoValueSource.UnsavedChanges);
    public void AddFloat(float value) => AddDouble(value);
    public void AddInt(int value) => AddDouble(value);
    public void AddBool(bool value) => AddChild(new ZoBool(value), ZoValueSource.UnsavedChanges);

    public void AddString(string value)
    {
        ZoAssert.IsNotNull(value);
        AddChild(new ZoString(value), ZoValueSource.UnsavedChanges);
    }

    /// <summary>
    /// Passes the given object itself as the child, whereas SetDictionary keeps a child of its own
    /// that only shares the table.
    /// </summary>
    public void AddDictionary(ZoJsonDictionary value) => AddChild(value, ZoValueSource.UnsavedChanges);
    public void AddList(ZoJsonList value) => AddChild(value, ZoValueSource.UnsavedChanges);

    /// <summary>The child at the index. If it is of another kind, a new one replaces it.</summary>
    public U GetOrCreateValue<U>(int index) where U : ZoValue
    {
        // An element of the right kind is kept, so code that holds a reference to it sees the
        // value that a setter assigns.
        if (this[index] is U present)
            return present;
        var created = CreateInstanceFromType<U>();
        // Removing first and inserting at the same index leaves the later elements where they
        // were. With [1, "a", true], SetDouble(1, 5) removes "a", giving [1, true], and inserts
        // the new number at 1, giving [1, 5, true]. For the last element the insertion is at the
        // end.
        RemoveAt(index);
        InsertChild(index, created, ZoValueSource.UnsavedChanges);
        return created;
    }

    /// <summary>
    /// Rejects only an undefined element, while the method of the same name in ZoJsonDictionary
    /// also rejects a null one. A wrong kind gives null if the assertion returns.
    /// </summary>
    public U? GetValueAssertIsDefined<U>(int index) where U : ZoValue
    {
        var child = this[index];
        ZoAssert.IsFalse(child.IsUndefined, "ZoLIst contain a ZoValue for index={0}, but that object's inner value is undefined.", index);
        if (child is U typed)
            return typed;
        ZoAssert.AssertFailed("ZoJsonDictionary type mismatch: Value for index={0} expected type={1}; found type={2}", index, typeof(U), child.GetType());
        return null;
    }

    private U? Defined<U>(int index) where U : ZoValue => GetDefinedValue(index, null) as U;
}
