namespace Zorlane.Engine.Config;

/// <summary>A text that the game only reads. Every layer replaces it, whatever the merge rule, and it is never uploaded.</summary>
public class ZoReadOnlyString : ZoString
{
    public ZoReadOnlyString(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoReadOnlyString(string? defaultValue, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultValue, checks)
    {
    }

    public ZoReadOnlyString(ZoValidator? validator) : base(validator)
    {
    }

    public ZoReadOnlyString(string? defaultValue, ZoValidator? validator) : base(defaultValue, validator)
    {
    }

    public override bool IsReadonly => true;
    public new string? Value => base.Value;
}
