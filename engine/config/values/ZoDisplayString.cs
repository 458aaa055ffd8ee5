namespace Zorlane.Engine.Config;

/// <summary>A text shown to the player: the English text, and keys under which translations are found. In a file a plain string stands for the English text alone.</summary>
public class ZoDisplayString : ZoDictionary
{
    public readonly ZoStringBackedEnum<ZoLocalizationFlags> LocalizationFlags = new(ZoLocalizationFlags.Localize, ZoEnumType.Sequential);
    protected readonly ZoReadOnlyString _englishText = new(ZoValidityChecks.Optional);
    protected readonly ZoReadOnlyString _textKey = new(ZoValidityChecks.Optional);
    protected readonly ZoReadOnlyString _fieldKey = new(ZoValidityChecks.Optional);

    public ZoDisplayString(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoDisplayString(string? defaultValue, ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks) => SetDefaultEnglishText(defaultValue);

    public ZoDisplayString(ZoValidator? validator) : base(validator)
    {
    }

    public ZoDisplayString(string? defaultValue, ZoValidator? validator) : base(validator) => SetDefaultEnglishText(defaultValue);

    public void SetDefaultEnglishText(string? text)
    {
        _englishText.SetDefault(text, applyNow: true);
        OnChildSourceChanged(_englishText, ZoValueSource.CodeDefault, definesParent: true);
    }

    public new ZoDisplayString DisableSync() => (ZoDisplayString)base.DisableSync();

    protected override void DecodeInternal(ZoJsonNode? node, ZoValueSource source)
    {
        if (node is not ZoJsonString)
        {
            base.DecodeInternal(node, source);
            return;
        }
        _englishText.Decode(node, source);
        OnChildSourceChanged(_englishText, source, definesParent: true);
    }
}
