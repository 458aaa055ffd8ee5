/*
 * Holds a value's native content and connects changes, defaults and validation around it. The
 * Value setter, SetDefault with applyNow and SetAsUndefined go through SetValueInternal, which
 * stores the content, replaces the sources and marks the value for validation. Of these, only the
 * Value setter also tells the container about the new source. ValidateInner stores the validator's
 * verdict in ValidStatus and then reacts by mode. IsValid and the messages read that stored
 * status, so they are only as recent as the last UpdateValidStatus.
 */
using System.Diagnostics.CodeAnalysis;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Config;

/// <summary>A value with its native content, its default and the result of its last validation.</summary>
public abstract class ZoValue<T> : ZoValue
{
    private T _defaultValue = default!;
    private T _value = default!;

    protected ZoValue(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    /// <summary>
    /// SetDefault calls the virtual SetValueInternal during construction, so an override runs after
    /// the derived class's field initialisers but before its constructor body.
    /// </summary>
    protected ZoValue(T defaultValue, ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks) => SetDefault(defaultValue, applyNow: true);

    protected ZoValue(ZoValidator? validator) : base(validator)
    {
    }

    protected ZoValue(T defaultValue, ZoValidator? validator) : base(validator) => SetDefault(defaultValue, applyNow: true);

    public bool HasDefault { get; private set; }
    public ZoValidStatus ValidStatus { get; private set; }

    /// <summary>The stored content. Setting it marks the value as changed, unless it is already defined and equal.</summary>
    public T Value
    {
        get => _value;
        set
        {
            // DoesExist matters because an undefined value can already hold default(T): setting an
            // undefined int to 0 compares equal, yet must make it defined.
            if (DoesExist && EqualityComparer<T>.Default.Equals(_value, value))
                return;

            SetValueInternal(value, ZoValueSource.UnsavedChanges);
            Container?.OnChildSourceChanged(this, ZoValueSource.UnsavedChanges, definesParent: true);
        }
    }

    /// <summary>The content, if the schema guarantees that it isn't null.</summary>
    [NotNull]
    public T ValueNotNull => Value!;

    public override bool IsNull => _value is null;
    public override bool IsNullOrUndefined => IsNull || IsUndefined;

    public static implicit operator T(ZoValue<T>? value) => value is null ? default! : value._value;

    public void SetDefault(T defaultValue, bool applyNow)
    {
        _defaultValue = defaultValue;
        HasDefault = true;
        if (applyNow)
            SetValueInternal(defaultValue, ZoValueSource.CodeDefault);
    }

    public T GetDefault(T alternate) => HasDefault ? _defaultValue : alternate;

    /// <summary>Every change of the content ends here. The container isn't notified.</summary>
    public virtual void SetValueInternal(T value, ZoValueSource source)
    {
        _value = value;
        SetSource(source);
        // SetSource marks the value only if its source changes or is unsaved. New content from the
        // same source, such as Downloaded over Downloaded, needs this call.
        SetNeedsValidation();
    }

    /// <summary>Replaces only the content, for containers that prepare themselves.</summary>
    private protected void SetContent(T value) => _value = value;

    /// <summary>
    /// Keeps the given source beside the flag: a JSON null from Downloaded gives 16 | 2 = 18, so
    /// the value is undefined but still matches a mask of Downloaded.
    /// </summary>
    public sealed override void SetAsUndefined(ZoValueSource source = ZoValueSource.Undefined) =>
        SetValueInternal(default!, source | ZoValueSource.Undefined);

    public override bool IsValid() => ValidStatus == ZoValidStatus.Valid;

    public override bool IsValidSelf() => ValidStatus is ZoValidStatus.Valid or ZoValidStatus.InvalidChild or ZoValidStatus.NullChild;

    public override string GetValidationMessage(bool includeChildren = true) => Validator.GetValidationMessage(ValidStatus, this);

    public override void UpdateValidStatus(bool includeChildren) =>
        ValidStatus = SkipValidation() ? ZoValidStatus.Valid : Validator.CheckIsValid(this, includeChildren);

    public override void ValidateInner(ZoValidationMode mode)
    {
        UpdateValidStatus(includeChildren: true);
        // Must come before the correction below, so that new content set through SetValueInternal
        // leaves the value marked for validation again.
        SetIsValidated();
        if (IsValid())
            return;

        switch (mode)
        {
            case ZoValidationMode.Silent:
                break;
            case ZoValidationMode.Fix:
                ConformValue(ZoValueSource.UnsavedChanges);
                DecodeException = null;
                break;
            case ZoValidationMode.LogErrors:
                ZoDebug.Sink.Write(LogKind.Log, DescribeFault(), null);
                break;
            case ZoValidationMode.ThrowErrors:
                throw new ZoValidationException(DescribeFault());
            default:
                throw new ArgumentOutOfRangeException(nameof(mode), mode, null);
        }
    }

    protected override void ConformValueInternal(ZoValueSource source) => SetToDefault(source);

    public override string ToString() => NullSafeText(_value);

    public sealed override string ToLogString(ZoValueSource source, bool ignoreUndefined = false)
    {
        // Undefined is tested before null, because undefined content of a reference type is also
        // null.
        if (IsUndefined)
            return ignoreUndefined ? "" : UndefinedString;
        if (IsNull)
            return "null";
        // Containers are written from their JSON, limited to the source. If nothing comes from it,
        // the text is "[null]".
        if (this is IZoValueContainer)
            return NullSafeText(Encode(source));
        string text = ToString();
        return text.Length == 0 ? "\"\"" : text;
    }

    public string ToVerboseString()
    {
        string path = KeyPath;
        return (path.Length > 0 ? path + ": " : "") + "value=" + NullSafeText(_value);
    }

    private string DescribeFault() =>
        "Invalid config value=" + KeyPath + "; Reason=" + GetValidationMessage() + "; Source=" + Source;

    /// <summary>
    /// The invariant culture writes 1.5 the same way on systems that use a decimal comma.
    /// </summary>
    private static string NullSafeText(object? value) =>
        value is null ? "[null]" : Convert.ToString(value, System.Globalization.CultureInfo.InvariantCulture) ?? "";
}
