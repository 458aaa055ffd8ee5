/*
 * Pairs a kind of consumable with an amount, 1 by default, and exposes both as plain values, so
 * that readers needn't handle the configuration wrappers.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>An amount of one consumable item.</summary>
public sealed class LuConsumable : ZoDictionary
{
    public readonly ZoStringBackedEnum<ConsumableType> _type = new(ZoEnumType.Sequential);
    public readonly ZoInt _quantity = new(1, ZoValidityChecks.Positive);

    public ConsumableType Type => _type;
    public int Quantity => _quantity;

    public override string GetSummaryString() => _type.ValueAsString + "=" + _quantity;
}
