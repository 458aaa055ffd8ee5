namespace Zorlane.Engine.Config;

/// <summary>Any JSON, stored and written back unchanged, such as a command's content or a variant's data.</summary>
public class ZoJsonValue : ZoValue<ZoJsonNode?>
{
    public ZoJsonValue(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoJsonValue(ZoValidator? validator) : base(validator)
    {
    }

    /// <summary>The kind of the stored node, or null for a missing node or a JSON null.</summary>
    public ZoJsonKind? JsonType => Value is null or ZoJsonNull ? null : Value.Kind;

    public override ZoValueNativeType NativeType => JsonType switch
    {
        ZoJsonKind.Array => ZoValueNativeType.List,
        ZoJsonKind.String => ZoValueNativeType.String,
        ZoJsonKind.Number => ZoValueNativeType.Double,
        ZoJsonKind.Bool => ZoValueNativeType.Bool,
        _ => ZoValueNativeType.Dictionary,
    };

    /// <summary>Stored arrays and objects count as empty, because they have no children for validation.</summary>
    public override bool IsEmpty => Value is ZoJsonArray or ZoJsonObject;

    public override double AsDouble => As<ZoJsonNumber>(typeof(double)).Value;
    public override bool AsBool => As<ZoJsonBool>(typeof(bool)).Value;
    public override string AsString => As<ZoJsonString>(typeof(string)).Value;
    public new ZoJsonArray AsList => As<ZoJsonArray>(typeof(ZoJsonArray));
    public new ZoJsonObject AsDictionary => As<ZoJsonObject>(typeof(ZoJsonObject));

    public ZoJsonValue SetMergeRule(ZoMergeRule rule)
    {
        MergeRule = rule;
        return this;
    }

    public string ToJsonString(int indent) => IsUndefined ? "" : Value?.ToText(indent) ?? "";

    public override void SetToDefault(ZoValueSource source) => SetValueInternal(GetDefault(null), source);

    public override ZoJsonNode? Encode(ZoValueSource source) => IsFromSource(source) ? Value : null;

    protected override void DecodeInternal(ZoJsonNode? node, ZoValueSource source) => SetValueInternal(node, source);

    private T As<T>(Type requested) where T : ZoJsonNode => Value as T ?? throw new ZoValueConversionException(this, requested);
}
