namespace Zorlane.Engine.Config;

/// <summary>A flag that the game only reads. Every layer replaces it, whatever the merge rule, and it is never uploaded.</summary>
public class ZoReadOnlyBool : ZoBool
{
    public ZoReadOnlyBool(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoReadOnlyBool(bool defaultValue, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultValue, checks)
    {
    }

    public ZoReadOnlyBool(ZoValidator? validator) : base(validator)
    {
    }

    public ZoReadOnlyBool(bool defaultValue, ZoValidator? validator) : base(defaultValue, validator)
    {
    }

    public override bool IsReadonly => true;
    public new bool Value => base.Value;
}
