/*
 * Keeps an enumeration member as a typed value and converts it to and from int for limits,
 * ordering and merging. Derived classes add the file format through ToNode and FromNode. The
 * validator decides more than validity: its Type marks the enumeration as flags, which changes
 * Merge, and its minimum supplies the default.
 */
using System.Runtime.CompilerServices;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

/// <summary>A member of an enumeration; the two kinds differ in how a file writes it.</summary>
public abstract class ZoEnumBase<T> : ZoValueType<T>, IZoEnum where T : struct, Enum
{
    /// <summary>
    /// Runs once for each T. The conversions below reinterpret the four bytes of an int, so an
    /// enumeration based on byte or long fails this assertion.
    /// </summary>
    static ZoEnumBase() => ZoAssert.IsTrue(Unsafe.SizeOf<T>() == sizeof(int), "TEnum must be an Enum");

    protected ZoEnumBase(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    protected ZoEnumBase(ZoEnumType enumType, ZoValidityChecks checks) : base(new ZoEnumValidator(typeof(T), enumType, checks))
    {
    }

    protected ZoEnumBase(T defaultValue, ZoEnumType enumType, ZoValidityChecks checks)
        : base(defaultValue, new ZoEnumValidator(typeof(T), enumType, checks))
    {
    }

    protected ZoEnumBase(ZoEnumValidator? validator) : base(validator)
    {
    }

    protected ZoEnumBase(T defaultValue, ZoEnumValidator? validator) : base(defaultValue, validator)
    {
    }

    public override ZoValueNativeType NativeType => ZoValueNativeType.Enum;
    public override double AsDouble => ValueAsInt;
    public Type UnderlyingEnumType => typeof(T);
    public bool IsFlagsEnum => Validator is ZoEnumValidator { Type: ZoEnumType.Flags };

    public int ValueAsInt
    {
        get => EnumToInt(Value);
        set => Value = IntToEnum(value);
    }

    public Enum ValueAsEnum
    {
        get => Value;
        set => Value = (T)value;
    }

    /// <summary>
    /// Static members of a generic class exist per T, so the lookup happens once for each
    /// enumeration.
    /// </summary>
    private protected static EnumMembers Members { get; } = EnumMembers.Of(typeof(T));

    public static int EnumToInt(T member) => Unsafe.SizeOf<T>() switch
    {
        sizeof(int) => Unsafe.As<T, int>(ref member),
        _ => Convert.ToInt32(member, null),
    };

    /// <summary>
    /// The lower limit must lie within the range of int for this cast to give a meaningful member.
    /// </summary>
    public T GetDefaultForType() => IntToEnum((int)Validator.MinValue);

    public override void SetToDefault(ZoValueSource source) => SetValueInternal(GetDefault(GetDefaultForType()), source);

    public void MergeEnum(T newValue, ZoValueSource source) => MergeIn(newValue, source);

    /// <summary>
    /// Reinterprets the bits without boxing. A number that no member has gives an unnamed
    /// enumeration value, not an exception.
    /// </summary>
    protected static T IntToEnum(int number) =>
        Unsafe.SizeOf<T>() == sizeof(int) ? Unsafe.As<int, T>(ref number) : (T)Enum.ToObject(typeof(T), number);

    protected override double ToOrder(T value) => EnumToInt(value);

    /// <summary>
    /// Flags are combined under MergeChildren: current 3 and new 4 give 7, so bits are added and
    /// never cleared. The other rules that get past the two checks take the new value whole. Plain
    /// enumerations and the Custom rule go to the base class.
    /// </summary>
    protected override T Merge(T currentValue, T newValue, out bool changed)
    {
        if (!IsFlagsEnum || MergeRule == ZoMergeRule.Custom)
            return base.Merge(currentValue, newValue, out changed);
        if (MergeRule > ZoMergeRule.Custom)
            throw new ArgumentOutOfRangeException(nameof(MergeRule), MergeRule, null);

        // Reported even if the resulting bits equal the current ones.
        changed = true;
        return MergeRule == ZoMergeRule.MergeChildren ? IntToEnum(EnumToInt(currentValue) | EnumToInt(newValue)) : newValue;
    }
}
