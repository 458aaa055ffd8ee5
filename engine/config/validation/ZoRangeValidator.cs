/*
 * Checks a comparable value against two bounds, for types whose limits don't fit the numeric range
 * of ZoValidator. The base class calls DoCustomValidation after its own checks have passed, so
 * undefined and empty values don't get here. Derived classes say when the bounds mean no limit and
 * how a bound becomes a config value for GetRange.
 */
using System.Globalization;

namespace Zorlane.Engine.Config;

/// <summary>Limits the range of a value that isn't a number, including both ends.</summary>
public abstract class ZoRangeValidator<T, TValue> : ZoValidator
    where T : struct, IComparable<T>, IFormattable
    where TValue : ZoValueType<T>
{
    protected ZoRangeValidator(T min, T max, ZoValidityChecks checks) : base(checks)
    {
        // Equal bounds are allowed and leave a single valid value.
        if (min.CompareTo(max) > 0)
            throw new ArgumentException("min > max: min=" + ToText(min) + "; max=" + ToText(max));
        Min = min;
        Max = max;
    }

    public T Min { get; }
    public T Max { get; }

    protected abstract bool IsUnlimited { get; }
    protected abstract TValue ToValue(T bound);

    public override void GetRange(ZoList list)
    {
        if (IsUnlimited)
            return;
        list.AddChild(ToValue(Min), ZoValueSource.CodeDefault);
        list.AddChild(ToValue(Max), ZoValueSource.CodeDefault);
    }

    protected override ZoValidStatus DoCustomValidation(ZoValue value)
    {
        if (value is not TValue typed)
            return CustomError("Expected " + typeof(TValue).Name + ".  Found " + value.GetType().Name, value);
        // CompareTo must be strictly outside a bound to fail, so a value equal to Min or Max
        // passes.
        if (typed.Value.CompareTo(Min) < 0)
            return CustomError(typed + " < " + ToText(Min), value);
        return typed.Value.CompareTo(Max) > 0 ? CustomError(typed + " > " + ToText(Max), value) : ZoValidStatus.Valid;
    }

    private static string ToText(T value) => value.ToString(null, CultureInfo.InvariantCulture);
}
