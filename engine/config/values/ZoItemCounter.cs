using System.Globalization;

namespace Zorlane.Engine.Config;

/// <summary>
/// A number of items that the player earns and spends. It is stored in parts, so that a server's copy never overwrites changes
/// made on this device: the starting grant, which is spent first; the amount agreed with the server; and the change since the
/// last upload.
/// </summary>
public class ZoItemCounter : ZoDictionary
{
    public readonly ZoInt Seed = new ZoInt(ZoValidityChecks.Optional | ZoValidityChecks.Positive).SetMergeRule(ZoMergeRule.Min);
    public readonly ZoInt Bank = new ZoInt(0).SetMergeRule(ZoMergeRule.Replace);
    public readonly ZoInt Offset = new ZoInt(0).DisableSync();
    public readonly ZoInt AppliedOffset = new ZoInt(0).DisableSync();

    public ZoItemCounter(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoItemCounter(int seedValue, ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
        Seed.SetDefault(seedValue, applyNow: true);
        SetSource(ZoValueSource.CodeDefault);
    }

    /// <summary>
    /// Set during the merge of a server's answer if another device changed the profile first. The last uploaded change is then
    /// applied again.
    /// </summary>
    public static bool ReapplyLastAppliedOffsetDuringDecode { get; set; }

    /// <summary>The difference made by the last clamp.</summary>
    public int ClampedAmount { get; set; }

    public bool PossibleExploit => ClampedAmount != 0;

    /// <summary>
    /// The sum of the parts. A profile may contain any numbers, so the sum is limited to the range of int instead of overflowing.
    /// </summary>
    public new int Value
    {
        get => (int)Math.Clamp((long)Bank.Value + Seed.Value + Offset.Value, int.MinValue, int.MaxValue);
        set
        {
            // A counter saved as null: the set count must define it, even when no part changes.
            if (IsUndefined)
                OnChildSourceChanged(Offset, ZoValueSource.UnsavedChanges, definesParent: true);
            int delta = Clamp(value) - Value;
            if (delta < 0 && Seed.Value > 0)
            {
                delta += Seed.Value;
                if (delta >= 0)
                {
                    Seed.Value = delta;
                    return;
                }
                Seed.Value = 0;
            }
            Offset.Value += delta;
        }
    }

    public int Clamp(int total)
    {
        int min = (int)Validator.MinValue;
        int max = (int)Validator.MaxValue;
        int clamped = Math.Clamp(total, min, max);
        ClampedAmount = total - clamped;
        return clamped;
    }

    public int GetSeed() => Seed.Value;
    public int GetBank() => Bank.Value;
    public int GetOffset() => Offset.Value;
    public int GetAppliedOffset() => AppliedOffset.Value;
    public void DebugOnly_SetCampedAmountForTesting(int clampedAmount) => ClampedAmount = clampedAmount;

    public override string ToString() => Value.ToString(CultureInfo.InvariantCulture);
    public override string GetSummaryString() => IsNullOrUndefined ? "0" : ToString();
    public string GetDebugString() => $"Seed={GetSeed()}; Bank={GetBank()}; Offset={GetOffset()}; Total={Value}";

    public override ZoJsonNode? Encode(ZoValueSource source)
    {
        ClampedAmount = 0;
        if (EncodingForUpload(source))
            FoldOffsetIntoBank();
        return base.Encode(source);
    }

    private void FoldOffsetIntoBank()
    {
        int offset = Offset.Value;
        AppliedOffset.Value = offset;
        if (offset < 0 && Seed.Value > 0)
        {
            offset += Seed.Value;
            Seed.Value = Math.Max(offset, 0);
            offset = Math.Min(offset, 0);
        }
        Bank.Value += offset;
        Offset.Value = 0;
        SetSkipEncode(Offset);
    }

    protected override void DecodeInternal(ZoJsonNode? node, ZoValueSource source)
    {
        ClampedAmount = 0;
        if (node is ZoJsonNumber)
        {
            Bank.Decode(node, source);
            return;
        }

        base.DecodeInternal(node, source);
        if ((source & ZoValueSource.Downloaded) != 0 && ReapplyLastAppliedOffsetDuringDecode)
            Offset.Value += AppliedOffset.Value;
        AppliedOffset.Value = 0;
        Clamp(Value);
    }

    public static bool operator >(ZoItemCounter a, ZoItemCounter b) => a.Value > b.Value;
    public static bool operator <(ZoItemCounter a, ZoItemCounter b) => a.Value < b.Value;
    public static bool operator >=(ZoItemCounter a, ZoItemCounter b) => a.Value >= b.Value;
    public static bool operator <=(ZoItemCounter a, ZoItemCounter b) => a.Value <= b.Value;
    public static bool operator >(ZoItemCounter a, double b) => a.Value > b;
    public static bool operator <(ZoItemCounter a, double b) => a.Value < b;
    public static bool operator >=(ZoItemCounter a, double b) => a.Value >= b;
    public static bool operator <=(ZoItemCounter a, double b) => a.Value <= b;
    public static bool operator >(double a, ZoItemCounter b) => a > b.Value;
    public static bool operator <(double a, ZoItemCounter b) => a < b.Value;
    public static bool operator >=(double a, ZoItemCounter b) => a >= b.Value;
    public static bool operator <=(double a, ZoItemCounter b) => a <= b.Value;
}
