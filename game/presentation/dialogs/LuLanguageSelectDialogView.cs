using System.Globalization;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Lets a tester choose a language other than the system's.</summary>
public sealed class LuLanguageSelectDialogView : LuTwoButtonDialogView
{
    [FromTemplate] public SceneObject LanguageButtonPanel { get; private set; } = null!;

    /// <summary>A button with a plain label.</summary>
    [FromTemplate] public SceneObject LanguageButtonPrefab { get; private set; } = null!;

    [FromTemplate] public Label? LanguageOverrideText { get; private set; }

    public ZoButton CreateLanguageButton(string langString, int langIndex)
    {
        var instance = Host.Scenes.Copy(LanguageButtonPrefab, LanguageButtonPanel.Transform);
        instance.Name = "LangButton" + langIndex.ToString(CultureInfo.InvariantCulture);
        GetTextComponent(instance)?.Text = langString;
        return instance.GetBelow<ZoButton>()!;
    }

    protected override void DoAwake()
    {
        base.DoAwake();
        AssertAreSet(LanguageButtonPanel, LanguageButtonPrefab);
        int index = ZoLocalizationManager.CheatLanguageDisabled;
        RegisterButton(CreateLanguageButton("Disable Language Override", index));
        foreach (var language in ZoLocalizationConfig.Instance.Languages)
            RegisterButton(CreateLanguageButton(language.LanguageId.ValueNotNull, ++index));
    }
}
