using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Data;

/// <summary>The name and description of one power-up, and the number of pieces per purchase.</summary>
public sealed class LuPowerupData : ZoLocalizedScriptableObject
{
    [FromTemplate] private string? _name;
    [FromTemplate] private ZoDisplayText _nameText = new();
    [FromTemplate] private string? _description;
    [FromTemplate] private ZoDisplayText _descriptionText = new();
    [FromTemplate] private int _purchaseQuantity;

    public new string? Name => _nameText.LocalizedText;
    public string? Description => _descriptionText.LocalizedText;
    public int PurchaseQuantity => _purchaseQuantity;

    public override List<IZoDisplayTextInfo?> GetDisplayTextInfo() =>
        [CreateDisplayTextInfo(_nameText, Suggest("PowerUpName")), CreateDisplayTextInfo(_descriptionText, Suggest("PowerUpDesc"))];

    public void OnBeforeSerialize()
    {
    }

    /// <summary>Copies the plain texts of data from the time before texts could be translated.</summary>
    public void OnAfterDeserialize()
    {
        UpgradeLegacyText(_nameText, _name);
        UpgradeLegacyText(_descriptionText, _description);
    }

    private static ZoTextKeySuggestion Suggest(string prefix) => new() { Prefix = prefix, IncludeParentPrefix = false };
}
