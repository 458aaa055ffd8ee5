/*
 * Holds a value whose class is known only at run time, by pairing the id in ValueTypeId with an
 * instance in Value. The constructors pass through Initialize, which fills the two parallel arrays
 * of types and ids and then builds ValueTypeId from them. Decoding reads the id first, creates an
 * instance of the matching type through CreateUnionValue, and lets that instance decode the
 * content. The id and the value both have the union as their container, so their changes are
 * reported to OnChildSourceChanged, which passes them on to the outer container.
 */
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

/// <summary>
/// Contains one value of several possible kinds, chosen in the file by an id: <c>{"_type": "Score", "_value": {…}}</c>. Without a
/// list of ids, each kind's id is its class name. Every decoding creates a new value.
/// </summary>
public class ZoUnion<T> : ZoValue<T?>, IZoUnion, IZoValueContainer where T : ZoValue
{
    public const string TypeJsonKey = "_type";
    public const string ValueJsonKey = "_value";

    public ZoUnion(Type[] possibleTypes, string[]? possibleTypeIds = null, ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks) =>
        Initialize(possibleTypes, possibleTypeIds, checks);

    public ZoUnion(Type[] possibleTypes, string[]? possibleTypeIds, ZoValidator? validator) : base(validator) =>
        Initialize(possibleTypes, possibleTypeIds, Checks);

    /// <summary>
    /// The only alternative is T itself, with its class name as the id.
    /// </summary>
    public ZoUnion() : this([typeof(T)])
    {
    }

    public ZoStringSet ValueTypeId { get; private set; } = null!;
    public Type[] PossibleTypes { get; set; } = [];
    public string[] PossibleTypesIds { get; private set; } = [];

    public ZoValue? UnionValue => Value;
    public override ZoValueNativeType NativeType => ZoValueNativeType.Union;
    public override IZoValueContainer AsContainer => this;
    public override IZoUnion AsUnion => this;
    public override bool IsEmpty => Value is null || Value.IsEmpty;
    /// <summary>
    /// Counts the slot and not its content: with no value, this is still 1 and Children yields a
    /// single null.
    /// </summary>
    public int Count => 1;
    IEnumerable<ZoValue?> IZoValueContainer.Children => [Value];

    /// <summary>
    /// The arrays must be set before ValueTypeId, which takes its allowed ids from them. Both are
    /// matched by index, so an id and its type must stand at the same position.
    /// </summary>
    protected void Initialize(Type[] possibleTypes, string[]? possibleTypeKeys, ZoValidityChecks checks)
    {
        PossibleTypes = possibleTypes;
        PossibleTypesIds = possibleTypeKeys ?? Array.ConvertAll(possibleTypes, type => type.Name);
        ZoAssert.IsTrue(PossibleTypesIds.Length == PossibleTypes.Length, "PossibleTypesIDs.Length != PossibleTypes.Length");
        foreach (var type in PossibleTypes)
            ZoAssert.IsAssignableTo(type, typeof(T));
        foreach (string id in PossibleTypesIds)
            ZoAssert.IsNotNullOrEmpty(id);

        ValueTypeId = new ZoStringSet(null, PossibleTypesIds, checks) { Container = this };
        // A union that may stay undefined starts with a null that counts as a code default;
        // otherwise the null is marked as undefined.
        SetValueInternal(null, Validator.AllowUndefined ? ZoValueSource.CodeDefault : ZoValueSource.Undefined);
    }

    /// <summary>The index of the current id among the alternatives, or -1.</summary>
    public int GetValueTypeIndex() => Array.IndexOf(PossibleTypesIds, ValueTypeId.Value);

    public bool IsValueTypeValid() => GetValueTypeIndex() >= 0;

    public Type? GetValueType() => GetValueTypeIndex() is >= 0 and var index ? PossibleTypes[index] : null;

    public string? IdForType(Type type) => Array.IndexOf(PossibleTypes, type) is >= 0 and var index ? PossibleTypesIds[index] : null;

    /// <summary>Creates a new value of the kind with this id, or null for an unknown id.</summary>
    public void CreateUnionValue(ZoValueSource source, bool allowUndefninedValueTypes)
    {
        var type = GetValueType();
        if (!allowUndefninedValueTypes)
            ZoAssert.IsNotNull(type, "Attempt to create ZoUnion value of undefined type={0}; type id={1}", type, ValueTypeId);

        // An id outside the list gives a null type and so a null value, which is accepted only
        // with allowUndefninedValueTypes. For a known type the assertion below also catches an
        // instance that isn't a T, since the cast then gives null.
        var value = type is null ? null : CreateInstanceFromType(type) as T;
        if (type is not null)
            ZoAssert.IsNotNull(value, "Could not create ZoUnion value of type={0}; type id={1}", type, ValueTypeId);
        SetValueInternal(value, source);
    }

    public override void SetSource(ZoValueSource source)
    {
        base.SetSource(source);
        // ValueTypeId is null until Initialize has run, so a call during base construction has to
        // pass over it.
        ValueTypeId?.SetSource(source);
        Value?.SetSource(source);
    }

    public override void SetValueInternal(T? value, ZoValueSource source)
    {
        // The container is set before the value is stored, so that the value already knows its
        // parent when the base class handles the change.
        if (value is not null)
            value.Container = this;
        base.SetValueInternal(value, source);
    }

    public override void SetToDefault(ZoValueSource source)
    {
        ValueTypeId.SetToDefault(source);
        SetValueInternal(GetDefault(null), source);
    }

    /// <summary>
    /// Clears the value alone; ValueTypeId keeps its id.
    /// </summary>
    public void SetToUndefined() => SetValueInternal(null, ZoValueSource.Undefined);

    protected override void ConformValueInternal(ZoValueSource source)
    {
        // Without a value there is nothing to conform, so the id and the value both return to
        // their defaults. Past this check Value can't be null.
        if (IsNullOrUndefined)
        {
            SetToDefault(source);
            return;
        }
        ValueTypeId.ConformValue(source);
        Value!.ConformValue(source);
    }

    public override void ValidateInner(ZoValidationMode mode)
    {
        ValueTypeId.ValidateInner(mode);
        Value?.ValidateInner(mode);
        base.ValidateInner(mode);
    }

    public override bool IsValidSelf() => IsValid();

    public override ZoJsonNode? Encode(ZoValueSource source)
    {
        // Null means that this source contributed nothing. Otherwise the id is written even
        // without a value, and the value's key is then left out.
        if (!IsFromSource(source))
            return null;

        var members = new ZoJsonObject { [TypeJsonKey] = ValueTypeId.Encode(source) };
        if (Value is not null)
            members[ValueJsonKey] = Value.Encode(source);
        return members;
    }

    protected override void DecodeInternal(ZoJsonNode? node, ZoValueSource source)
    {
        // A custom merge needs an existing value to merge into, so the first decoding takes the
        // normal path even under this rule.
        if (DoesExist && MergeRule == ZoMergeRule.Custom)
        {
            ZoConfigUtils.RunContainerCustomMerge(this, node, source);
            return;
        }

        var members = CastJsonNode<ZoJsonObject>(node);
        // The id must be decoded before the value is created, because it selects the class. With
        // the ids "Item" and "Score", a "_type" of "Score" has index 1, so PossibleTypes[1] is
        // created and decodes "_value". An unknown id leaves Value null and the content unread. If
        // the content is missing or null, the new value stays as it was created.
        ValueTypeId.Decode(members[TypeJsonKey], source);
        CreateUnionValue(source, allowUndefninedValueTypes: true);
        if (Value is not null && members[ValueJsonKey] is { } content and not ZoJsonNull)
            Value.Decode(content, source);
        SetValueInternal(Value, source);
    }

    public void CustomMerge(ZoValue newValue) => throw new NotImplementedException("No custom merge is defined for type=" + GetType().Name);

    public virtual string GetSummaryString() => "";

    /// <summary>
    /// The child isn't examined: the answer is the one for the whole union.
    /// </summary>
    public bool ChildRequiresUpload(ZoValue child) => RequiresUpload(dirtyOnly: true);

    public void OnChildSourceChanged(ZoValue? child, ZoValueSource source, bool definesParent)
    {
        // A change of the id alone doesn't make a missing union exist; the child must be the value
        // itself, or the caller must say that it defines the parent. The outer container is told
        // in either case.
        if (definesParent || DoesExist || (child is not null && child == Value))
            AddSource(source);
        Container?.OnChildSourceChanged(this, source, definesParent);
    }

    public bool HasUndefinedChildren() => IsNullOrUndefined;

    /// <summary>
    /// Visits the value and then, if it is a container, its contents; the id isn't visited. Value
    /// is read again after the delegate, so a replacement made there is the one whose contents are
    /// visited.
    /// </summary>
    public bool IterateValues(ZoValueIteratorDelegate valueDelegate)
    {
        if (Value is null)
            return true;
        valueDelegate(Value);
        return Value is not IZoValueContainer inner || inner.IterateValues(valueDelegate);
    }
}
