namespace Zorlane.Engine.Config;

/// <summary>A single-precision number that the game only reads. Every layer replaces it, whatever the merge rule, and it is never uploaded.</summary>
public class ZoReadOnlyFloat : ZoFloat
{
    public ZoReadOnlyFloat(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoReadOnlyFloat(float defaultValue, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultValue, checks)
    {
    }

    public ZoReadOnlyFloat(ZoValidator? validator) : base(validator)
    {
    }

    public ZoReadOnlyFloat(float defaultValue, ZoValidator? validator) : base(defaultValue, validator)
    {
    }

    public override bool IsReadonly => true;
    public new float Value => base.Value;
}
