/*
 * Stores an enumeration member in files as its number, by answering false to IsWrittenByName;
 * ZoEnumBase does the conversion.
 */
namespace Zorlane.Engine.Config;

/// <summary>A member of an enumeration, written as its number.</summary>
public class ZoEnum<T> : ZoEnumBase<T> where T : struct, Enum
{
    /// <summary>
    /// The validator is chosen by the checks alone and knows nothing of T, so membership isn't
    /// tested. Use a constructor with a ZoEnumType for that.
    /// </summary>
    public ZoEnum(ZoValidityChecks checks = ZoValidityChecks.Default) : base(ZoValidator.GetCachedValidator(checks))
    {
    }

    public ZoEnum(ZoEnumType enumType, ZoValidityChecks checks = ZoValidityChecks.Default) : base(new ZoEnumValidator(typeof(T), enumType, checks))
    {
    }

    public ZoEnum(T defaultValue, ZoEnumType enumType, ZoValidityChecks checks = ZoValidityChecks.Default)
        : base(defaultValue, new ZoEnumValidator(typeof(T), enumType, checks))
    {
    }

    public ZoEnum(ZoEnumValidator? validator) : base(validator)
    {
    }

    public ZoEnum(T defaultValue, ZoEnumValidator? validator) : base(defaultValue, validator)
    {
    }

    protected override bool IsWrittenByName => false;

    /// <summary>
    /// Returns the same object, so that the call can follow the constructor.
    /// </summary>
    public ZoEnum<T> SetMergeRule(ZoMergeRule rule)
    {
        MergeRule = rule;
        return this;
    }
}
