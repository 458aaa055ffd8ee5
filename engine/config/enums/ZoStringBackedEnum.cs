/*
 * Stores an enumeration member in files as its name, by answering true to IsWrittenByName, so that
 * renaming a member changes the file format; ZoEnumBase does the conversion.
 */
namespace Zorlane.Engine.Config;

/// <summary>A member of an enumeration, written as its name.</summary>
public class ZoStringBackedEnum<T> : ZoEnumBase<T> where T : struct, Enum
{
    /// <summary>
    /// This validator depends on the checks alone and doesn't compare the number with the members
    /// of T.
    /// </summary>
    public ZoStringBackedEnum(ZoValidityChecks checks = ZoValidityChecks.Default) : base(ZoValidator.GetCachedValidator(checks))
    {
    }

    public ZoStringBackedEnum(ZoEnumType enumType, ZoValidityChecks checks = ZoValidityChecks.Default) : base(new ZoEnumValidator(typeof(T), enumType, checks))
    {
    }

    public ZoStringBackedEnum(T defaultValue, ZoEnumType enumType, ZoValidityChecks checks = ZoValidityChecks.Default)
        : base(defaultValue, new ZoEnumValidator(typeof(T), enumType, checks))
    {
    }

    public ZoStringBackedEnum(ZoEnumValidator? validator) : base(validator)
    {
    }

    public ZoStringBackedEnum(T defaultValue, ZoEnumValidator? validator) : base(defaultValue, validator)
    {
    }

    protected override bool IsWrittenByName => true;

    public ZoStringBackedEnum<T> SetMergeRule(ZoMergeRule rule)
    {
        MergeRule = rule;
        return this;
    }

    /// <summary>The member's name. Setting it also accepts a number or names joined by commas.</summary>
    public string ValueAsString
    {
        get => ToString();
        // Unlike decoding, which logs an unknown name and substitutes a fallback, this throws.
        // Case matters, and digits are accepted even if no member has that number.
        set => Value = Enum.Parse<T>(value);
    }
}
