/*
 * Decides whether a number is acceptable for an enumeration, by one of the four policies of
 * ZoEnumType. The constructor takes the members from the shared EnumMembers and fixes the bounds,
 * and CheckIsValidInternal then applies the policy. The minimum also serves ZoEnumBase as its
 * fallback value.
 */
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

/// <summary>Checks a value against the members of its enumeration.</summary>
public class ZoEnumValidator : ZoValidator
{
    private readonly int[] _allValues;
    private readonly int _maxIntValue;
    private readonly int _minIntValue;

    public ZoEnumValidator(Type enumType, ZoEnumType type, ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
        ZoAssert.IsTrue(enumType.IsEnum, "Type must be an enum");
        if (type is < ZoEnumType.Unknown or > ZoEnumType.Flags)
            throw new ArgumentOutOfRangeException(nameof(type), type, null);

        var members = EnumMembers.Of(enumType);
        _allValues = members.Numbers;
        Type = type;
        // Only a sequential enumeration gets real bounds, for example 2 and 9 for the members 2, 5
        // and 9. For the others both stay 0, which makes 0 their fallback value.
        if (type == ZoEnumType.Sequential)
        {
            _maxIntValue = members.Greatest;
            _minIntValue = members.Smallest;
        }
        MinValue = _minIntValue;
        MaxValue = _maxIntValue;
    }

    public ZoEnumType Type { get; set; }
    /// <summary>
    /// Hides the base property instead of overriding it, so code that holds a plain ZoValidator
    /// reads the base one.
    /// </summary>
    public new bool IsRanged => Type == ZoEnumType.Sequential;

    public override ZoValidStatus CheckIsValidInternal(double number)
    {
        int value = (int)number;
        // For flags, 0 passes even if no member has it, and otherwise one fully contained member
        // is enough. With the members 1, 2 and 4, 6 passes because it contains 2, and 8 fails.
        return Type switch
        {
            ZoEnumType.Unknown => ZoValidStatus.Valid,
            ZoEnumType.NonSequential => InSet(Array.IndexOf(_allValues, value) >= 0),
            ZoEnumType.Sequential => base.CheckIsValidInternal(value),
            ZoEnumType.Flags => InSet(value == 0 || Array.Exists(_allValues, member => (value & member) == member)),
            _ => throw new ArgumentOutOfRangeException(nameof(number), Type, null),
        };
    }

    /// <summary>
    /// Adds the smallest number and then the greatest; for kinds without a range the list stays
    /// untouched.
    /// </summary>
    public override void GetRange(ZoList list)
    {
        if (!IsRanged)
            return;
        list.AddChild(new ZoInt(_minIntValue), ZoValueSource.CodeDefault);
        list.AddChild(new ZoInt(_maxIntValue), ZoValueSource.CodeDefault);
    }

    private static ZoValidStatus InSet(bool found) => found ? ZoValidStatus.Valid : ZoValidStatus.UnexpectedValueInSet;
}
