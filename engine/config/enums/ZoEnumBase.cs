/*
 * Implements reading, writing, merging and defaults for enumeration values on a plain int. A
 * derived class supplies the enumeration's type and, through IsWrittenByName, decides whether
 * files hold names or numbers. EnumMembers translates between the two, while the validator
 * supplies the fallback number and tells whether the members are flags.
 */
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

/// <summary>
/// A member of any enumeration, stored as its number. So all enumerations share the same code, which is ready when the game
/// starts and isn't compiled for each of them.
/// </summary>
public abstract class ZoEnumBase : ZoValueType<int>, IZoEnum
{
    protected ZoEnumBase(ZoValidator? validator) : base(validator)
    {
    }

    protected ZoEnumBase(int defaultValue, ZoValidator? validator) : base(defaultValue, validator)
    {
    }

    public abstract Type UnderlyingEnumType { get; }
    public override ZoValueNativeType NativeType => ZoValueNativeType.Enum;
    public override double AsDouble => Value;
    /// <summary>
    /// Depends on the validator alone; a [Flags] attribute on the enumeration has no influence.
    /// </summary>
    public bool IsFlagsEnum => Validator is ZoEnumValidator { Type: ZoEnumType.Flags };

    public int ValueAsInt
    {
        get => Value;
        set => Value = value;
    }

    public Enum ValueAsEnum
    {
        get => (Enum)Enum.ToObject(UnderlyingEnumType, Value);
        set => Value = Convert.ToInt32(value, null);
    }

    protected abstract bool IsWrittenByName { get; }
    private protected EnumMembers Members => EnumMembers.Of(UnderlyingEnumType);

    /// <summary>
    /// A number that no member has falls back to the text of .NET: digits, or joined names for a
    /// combination in a [Flags] enumeration.
    /// </summary>
    public override string ToString() => Members.NameOf(Value) ?? ValueAsEnum.ToString();

    /// <summary>
    /// Without a default of its own, the value becomes the validator's minimum: the smallest member
    /// for a sequential enumeration, 0 for the other kinds of ZoEnumValidator.
    /// </summary>
    public override void SetToDefault(ZoValueSource source) => SetValueInternal(GetDefault((int)Validator.MinValue), source);

    /// <summary>
    /// Values written by name put only names in list. Values written by number put the names in
    /// keys and the numbers in list, in the same order, so that equal positions belong together.
    /// </summary>
    public override void GetValidationSet(ZoJsonList list, ZoJsonList keys)
    {
        foreach (string name in Members.Names)
            (IsWrittenByName ? list : keys).AddString(name);
        if (IsWrittenByName)
            return;
        foreach (int number in Members.Numbers)
            list.AddInt(number);
    }

    protected override ZoJsonNode ToNode() => IsWrittenByName ? new ZoJsonString(ToString()) : new ZoJsonNumber(Value);

    protected override int FromNode(ZoJsonNode? node) => IsWrittenByName
        ? Members.NumberOf(CastJsonNode<ZoJsonString>(node).Value) ?? (int)Validator.MinValue
        : (int)CastJsonNode<ZoJsonNumber>(node).Value;

    protected override void DecodeInternal(ZoJsonNode? node, ZoValueSource source)
    {
        // The source must change before the base class decodes: FromNode turns the unknown name
        // into the validator's minimum, and this substitute must not count as a value from the
        // file.
        if (IsWrittenByName && node is ZoJsonString text && Members.NumberOf(text.Value) is null)
        {
            ZoDebug.LogError("Unable to decode enum value of " + text.Value + " for enum type " + UnderlyingEnumType.FullName + ". Replacing with undefined default value.");
            source = ZoValueSource.Undefined;
        }
        base.DecodeInternal(node, source);
    }

    protected override double ToOrder(int value) => value;

    protected override int Merge(int currentValue, int newValue, out bool changed)
    {
        if (!IsFlagsEnum || MergeRule == ZoMergeRule.Custom)
            return base.Merge(currentValue, newValue, out changed);
        if (MergeRule > ZoMergeRule.Custom)
            throw new ArgumentOutOfRangeException(nameof(MergeRule), MergeRule, null);

        // Flags are combined under MergeChildren, so a later layer can add bits but not clear
        // them: 1 and 4 give 5. Under the other rules that get here the new number replaces the
        // old, giving 4. Both count as a change, even if the number stays the same.
        changed = true;
        return MergeRule == ZoMergeRule.MergeChildren ? currentValue | newValue : newValue;
    }
}
