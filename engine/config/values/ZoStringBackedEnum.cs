using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

/// <summary>A member of an enumeration, written as its name.</summary>
public class ZoStringBackedEnum<T> : ZoEnumBase<T> where T : struct, Enum
{
    public ZoStringBackedEnum(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoStringBackedEnum(ZoEnumType enumType, ZoValidityChecks checks = ZoValidityChecks.Default) : base(enumType, checks)
    {
    }

    public ZoStringBackedEnum(T defaultValue, ZoEnumType enumType, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultValue, enumType, checks)
    {
    }

    public ZoStringBackedEnum(ZoEnumValidator? validator) : base(validator)
    {
    }

    public ZoStringBackedEnum(T defaultValue, ZoEnumValidator? validator) : base(defaultValue, validator)
    {
    }

    public ZoStringBackedEnum<T> SetMergeRule(ZoMergeRule rule)
    {
        MergeRule = rule;
        return this;
    }

    /// <summary>The name; setting also takes a number or names joined by commas.</summary>
    public string ValueAsString
    {
        get => Members.NameOf(ValueAsInt) ?? Value.ToString();
        set => Value = Enum.Parse<T>(value);
    }

    public override void GetValidationSet(ZoJsonList list, ZoJsonList keys)
    {
        foreach (string name in Members.Names)
            list.AddString(name);
    }

    protected override ZoJsonNode ToNode() => new ZoJsonString(ValueAsString);
    protected override T FromNode(ZoJsonNode? node) => IntToEnum(Members.NumberOf(CastJsonNode<ZoJsonString>(node).Value) ?? EnumToInt(GetDefaultForType()));

    protected override void DecodeInternal(ZoJsonNode? node, ZoValueSource source)
    {
        if (node is ZoJsonString text && Members.NumberOf(text.Value) is null)
        {
            ZoDebug.LogError("Unable to decode enum value of " + text.Value + " for enum type " + typeof(T).FullName + ". Replacing with undefined default value.");
            source = ZoValueSource.Undefined;
        }
        base.DecodeInternal(node, source);
    }
}
