namespace Zorlane.Engine.Config;

/// <summary>A table with keys that people write by hand.</summary>
public class ZoEditableDictionary<T> : ZoDictionary<T> where T : ZoValue
{
    /// <summary>The key that an editing tool gives a new entry.</summary>
    public const string NewKeyString = "RenameThisKey";

    public ZoEditableDictionary(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoEditableDictionary(ZoValidator? validator) : base(validator)
    {
    }

    public override string? DoCustomValidation() =>
        ContainsKey(NewKeyString) ? "Please rename the placeholder key: '" + NewKeyString + "'" : base.DoCustomValidation();
}
