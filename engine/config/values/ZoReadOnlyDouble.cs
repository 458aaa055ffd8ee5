namespace Zorlane.Engine.Config;

/// <summary>A double-precision number that the game only reads. Every layer replaces it, whatever the merge rule, and it is never uploaded.</summary>
public class ZoReadOnlyDouble : ZoDouble
{
    public ZoReadOnlyDouble(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoReadOnlyDouble(double defaultValue, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultValue, checks)
    {
    }

    public ZoReadOnlyDouble(ZoValidator? validator) : base(validator)
    {
    }

    public ZoReadOnlyDouble(double defaultValue, ZoValidator? validator) : base(defaultValue, validator)
    {
    }

    public override bool IsReadonly => true;
    public new double Value => base.Value;
}
