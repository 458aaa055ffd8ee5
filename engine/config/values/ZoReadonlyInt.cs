namespace Zorlane.Engine.Config;

/// <summary>A whole number that the game only reads. Every layer replaces it, whatever the merge rule, and it is never uploaded.</summary>
public class ZoReadonlyInt : ZoInt
{
    public ZoReadonlyInt(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoReadonlyInt(int defaultValue, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultValue, checks)
    {
    }

    public ZoReadonlyInt(ZoValidator? validator) : base(validator)
    {
    }

    public ZoReadonlyInt(int defaultValue, ZoValidator? validator) : base(defaultValue, validator)
    {
    }

    public override bool IsReadonly => true;
    public new int Value => base.Value;
}
