/*
 * Stores an enumeration member and writes it to JSON as its number, so renaming a member keeps
 * files readable but renumbering changes their meaning. Storage, conversion and merging come from
 * ZoEnumBase.
 */
namespace Zorlane.Engine.Config;

/// <summary>A member of an enumeration, written as its number.</summary>
public class ZoEnum<T> : ZoEnumBase<T> where T : struct, Enum
{
    public ZoEnum(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoEnum(ZoEnumType enumType, ZoValidityChecks checks = ZoValidityChecks.Default) : base(enumType, checks)
    {
    }

    public ZoEnum(T defaultValue, ZoEnumType enumType, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultValue, enumType, checks)
    {
    }

    public ZoEnum(ZoEnumValidator? validator) : base(validator)
    {
    }

    public ZoEnum(T defaultValue, ZoEnumValidator? validator) : base(defaultValue, validator)
    {
    }

    public ZoEnum<T> SetMergeRule(ZoMergeRule rule)
    {
        MergeRule = rule;
        return this;
    }

    /// <summary>
    /// Numbers and names come from the same field list, so equal positions in both lists belong
    /// together: for ZoValidStatus, 1 stands beside Undefined.
    /// </summary>
    public override void GetValidationSet(ZoJsonList list, ZoJsonList keys)
    {
        foreach (int number in Members.Numbers)
            list.AddInt(number);
        foreach (string name in Members.Names)
            keys.AddString(name);
    }

    protected override ZoJsonNode ToNode() => new ZoJsonNumber(ValueAsInt);
    /// <summary>
    /// The cast drops a fraction, so 2.7 reads as 2. Whether the number names a member isn't
    /// checked here.
    /// </summary>
    protected override T FromNode(ZoJsonNode? node) => IntToEnum((int)CastJsonNode<ZoJsonNumber>(node).Value);
}
