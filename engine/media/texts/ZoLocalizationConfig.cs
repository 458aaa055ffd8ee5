using System.Linq;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Media;

/// <summary>The languages of the game. The first one is the default.</summary>
public sealed class ZoLocalizationConfig : ZoClientConfigFile
{
    /// <summary>English only, for an application without configured languages.</summary>
    private static readonly ZoLocalizationConfig _onlyEnglish = new();

    [HideContainer] public readonly ZoList<ZoLanguageInfo> Languages = new(ZoValidityChecks.NotEmpty | ZoValidityChecks.NotNullChild);

    public ZoLocalizationConfig() : this("LocalizationConfig", ClientConfigFolderName)
    {
    }

    public ZoLocalizationConfig(string fileName, string folder) : base(fileName, folder)
    {
        if (Languages.IsEmpty)
            Languages.AddChild(new ZoLanguageInfo(), ZoValueSource.CodeDefault);
    }

    /// <summary>The file given in the application's configuration.</summary>
    public static ZoLocalizationConfig Instance => ZoAppConfig.Instance.LocalizationConfig.Value ?? _onlyEnglish;

    public bool ContainsLanguageId(string? languageId) =>
        !string.IsNullOrEmpty(languageId) && Languages.Any(language => language.LanguageId.Value == languageId);
}
