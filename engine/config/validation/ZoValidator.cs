/*
 * Validates a config value in a fixed order and reports the first failure as a status.
 * CheckIsValid looks at decoding, definedness and emptiness, then CheckRange compares a number, a
 * length or a count with the limits. After that come the rule of a derived validator and the
 * value's own rule. Reasons for custom errors don't fit in the status, so CustomError keeps them
 * in a static table shared by all validators. GetValidationMessage reads them there, which is why
 * it has to follow the check of the same value object.
 */
using System.Globalization;
using System.Runtime.CompilerServices;

namespace Zorlane.Engine.Config;

/// <summary>
/// Checks whether a value is defined, not empty and inside its range (a number, a text's length, a container's count). Derived
/// classes add rules of their own.
/// </summary>
public class ZoValidator
{
    /// <summary>Shared validators by their checks, whose flags stay below 128.</summary>
    private static readonly ZoValidator?[] _cache = new ZoValidator?[128];

    /// <summary>The messages of custom errors from the last check of each value, stored for as long as the value lives.</summary>
    private static readonly ConditionalWeakTable<ZoValue, string> _customErrorMessages = [];

    /// <summary>
    /// One sign flag alone puts a limit at 0, which itself is valid: with Positive, 0 passes and -1
    /// is below the minimum. Both flags together, or neither, leave the full range of double.
    /// </summary>
    public ZoValidator(ZoValidityChecks checks)
    {
        Checks = checks;
        bool positive = (checks & ZoValidityChecks.Positive) != 0;
        bool negative = (checks & ZoValidityChecks.Negative) != 0;
        MinValue = positive && !negative ? 0 : double.MinValue;
        MaxValue = negative && !positive ? 0 : double.MaxValue;
    }

    /// <summary>
    /// CustomRange is the sole flag here, so a value must be defined, while an empty one passes
    /// without being measured against the limits.
    /// </summary>
    public ZoValidator(double min, double max)
    {
        Checks = ZoValidityChecks.CustomRange;
        MinValue = min;
        MaxValue = max;
    }

    /// <summary>
    /// The cast on min selects the double overload; without it this constructor would call itself.
    /// </summary>
    public ZoValidator(float min, float max) : this((double)min, max)
    {
    }

    public ZoValidator(int min, int max) : this((double)min, max)
    {
    }

    public ZoValidityChecks Checks { get; }
    public double MinValue { get; protected set; }
    public double MaxValue { get; protected set; }

    public bool IsRanged => (Checks & (ZoValidityChecks.Positive | ZoValidityChecks.Negative | ZoValidityChecks.CustomRange)) != 0;
    public bool AllowUndefined => (Checks & ZoValidityChecks.Optional) != 0;
    public bool AllowEmpty => (Checks & ZoValidityChecks.NotEmpty) == 0;

    /// <summary>
    /// The cast to uint turns negative flags into large numbers, so they bypass the array like
    /// those from 128 up. Cached instances are shared by all callers with the same checks. Threads
    /// racing on an empty slot may get different instances with the same checks.
    /// </summary>
    public static ZoValidator GetCachedValidator(ZoValidityChecks checks) =>
        (uint)checks < _cache.Length ? _cache[(int)checks] ??= new ZoValidator(checks) : new ZoValidator(checks);

    public virtual ZoValidStatus CheckIsValid(ZoValue value, bool includeChildren = true)
    {
        // Drops the reason of the previous check, so it can't outlive the error it explained.
        _customErrorMessages.Remove(value);
        if (value.DecodeException is not null)
            return ZoValidStatus.DecodeError;
        if (value.IsNullOrUndefined)
            return AllowUndefined ? ZoValidStatus.Valid : ZoValidStatus.Undefined;
        // Accepted empty values return before the range check. A minimum count of 1 therefore
        // doesn't reject an empty container; that takes NotEmpty.
        if (value.IsEmpty)
            return AllowEmpty ? ZoValidStatus.Valid : ZoValidStatus.Empty;

        var status = CheckRange(value, includeChildren);
        if (status == ZoValidStatus.Valid)
            status = DoCustomValidation(value);
        if (status != ZoValidStatus.Valid)
            return status;
        // The value's own rule runs last and returns null if it has no objection.
        return value.DoCustomValidation() is { } reason ? CustomError(reason, value) : ZoValidStatus.Valid;
    }

    /// <summary>
    /// Both limits are inclusive: with 1 to 3, the numbers 1 and 3 pass and 4 is above the maximum.
    /// </summary>
    public virtual ZoValidStatus CheckIsValidInternal(double number) =>
        MinValue > number ? ZoValidStatus.LessThanMinimum
        : number > MaxValue ? ZoValidStatus.GreaterThanMaximum
        : ZoValidStatus.Valid;

    /// <summary>Appends the limits to a list, for tools.</summary>
    public virtual void GetRange(ZoList list)
    {
        if (!IsRanged)
            return;
        list.AddChild(new ZoDouble(MinValue), ZoValueSource.CodeDefault);
        list.AddChild(new ZoDouble(MaxValue), ZoValueSource.CodeDefault);
    }

    public string GetValidationMessage(ZoValidStatus status, ZoValue value) => status switch
    {
        ZoValidStatus.Valid => "Is valid",
        ZoValidStatus.Undefined => "Required value has not been set",
        ZoValidStatus.UnexpectedValueInSet => "Value must exist in the set",
        ZoValidStatus.LessThanMinimum => value + " < " + MinValue.ToString(CultureInfo.InvariantCulture),
        ZoValidStatus.GreaterThanMaximum => value + " > " + MaxValue.ToString(CultureInfo.InvariantCulture),
        ZoValidStatus.Empty => "Cannot be empty",
        ZoValidStatus.InvalidChild => "Container has an invalid child",
        ZoValidStatus.NullChild => "Container has a null child",
        ZoValidStatus.UnexpectedValue => "Unexpected value",
        ZoValidStatus.DecodeError => "Decode Error: " + (value.DecodeException?.Message ?? "Unknown"),
        ZoValidStatus.CustomError => _customErrorMessages.TryGetValue(value, out string? reason) && reason.Length > 0 ? reason : "Unknown error",
        _ => "Unknown reason=" + status,
    };

    protected virtual ZoValidStatus DoCustomValidation(ZoValue value) => ZoValidStatus.Valid;

    /// <summary>
    /// The table compares keys by reference, so a reason belongs to this very object, not to an
    /// equal value. A repeated call replaces the reason.
    /// </summary>
    protected static ZoValidStatus CustomError(string message, ZoValue value)
    {
        _customErrorMessages.AddOrUpdate(value, message);
        return ZoValidStatus.CustomError;
    }

    /// <summary>
    /// The limits mean different things by type: the number itself, the length of the text form, or
    /// the count of children. With limits 1 to 3, the text "abcd" fails because its length is 4.
    /// Dates and time spans are measured as text here, so their real bounds belong in a derived
    /// validator.
    /// </summary>
    private ZoValidStatus CheckRange(ZoValue value, bool includeChildren)
    {
        switch (value.NativeType)
        {
            case ZoValueNativeType.Int or ZoValueNativeType.Enum:
                return CheckIsValidInternal(value.AsInt);
            case ZoValueNativeType.Float:
                return CheckIsValidInternal(value.AsFloat);
            case ZoValueNativeType.Double:
                return CheckIsValidInternal(value.AsDouble);
            case ZoValueNativeType.Bool:
                return ZoValidStatus.Valid;
            case ZoValueNativeType.String or ZoValueNativeType.UtcDateTime or ZoValueNativeType.TimeSpan:
                return CheckIsValidInternal(value.AsString?.Length ?? 0);
            case ZoValueNativeType.Dictionary or ZoValueNativeType.List or ZoValueNativeType.Union:
                var container = value.AsContainer;
                var status = CheckIsValidInternal(container.Count);
                return status == ZoValidStatus.Valid && includeChildren ? CheckChildren(container) : status;
            default:
                throw new ArgumentOutOfRangeException(nameof(value), value.NativeType, null);
        }
    }

    /// <summary>
    /// Stops at the first bad child. A null child is skipped unless NotNullChild is set; others
    /// answer through their own IsValid.
    /// </summary>
    private ZoValidStatus CheckChildren(IZoValueContainer container)
    {
        foreach (var child in container.Children)
        {
            if (child is null && (Checks & ZoValidityChecks.NotNullChild) != 0)
                return ZoValidStatus.NullChild;
            if (child is not null && !child.IsValid())
                return ZoValidStatus.InvalidChild;
        }
        return ZoValidStatus.Valid;
    }
}
