using System.Runtime.CompilerServices;

namespace Zorlane.Engine.Config;

/// <summary>
/// A member of one enumeration, whose members must be 32-bit numbers. The two derived kinds differ in how they write it to a
/// file.
/// </summary>
public abstract class ZoEnumBase<T> : ZoEnumBase where T : struct, Enum
{
    protected ZoEnumBase(ZoValidator? validator) : base(validator)
    {
    }

    protected ZoEnumBase(T defaultValue, ZoValidator? validator) : base(EnumToInt(defaultValue), validator)
    {
    }

    public override Type UnderlyingEnumType => typeof(T);

    public new T Value
    {
        get => IntToEnum(base.Value);
        set => base.Value = EnumToInt(value);
    }

    public new T ValueNotNull => Value;

    public static implicit operator T(ZoEnumBase<T>? value) => value is null ? default : value.Value;

    /// <summary>Converts the member without the allocation that a cast of a generic enumeration needs.</summary>
    public static int EnumToInt(T member) => Unsafe.BitCast<T, int>(member);

    public T GetDefaultForType() => IntToEnum((int)Validator.MinValue);
    public T GetDefault(T alternate) => IntToEnum(GetDefault(EnumToInt(alternate)));
    public void SetDefault(T defaultValue, bool applyNow) => SetDefault(EnumToInt(defaultValue), applyNow);
    public void SetValueInternal(T value, ZoValueSource source) => SetValueInternal(EnumToInt(value), source);
    public void MergeEnum(T newValue, ZoValueSource source) => MergeIn(EnumToInt(newValue), source);

    private static T IntToEnum(int number) => Unsafe.BitCast<int, T>(number);
}
