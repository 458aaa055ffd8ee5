/*
 * Holds the controls of a dialog for testers and offers them to other code; what a switch does is
 * not decided here. The template fills the buttons, the input fields and the two value displays.
 * DoAwake then asserts that a number of them are set, registers the buttons through the inherited
 * RegisterButtons, and looks up the labels of those buttons whose text is offered as a property.
 * These label properties are null until then, so code that writes to them has to run after
 * DoAwake.
 */
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Switches and fields for testers.</summary>
public sealed class LuDebugDialogView : LuTwoButtonDialogView
{
    /// <summary>
    /// The setters are private, so other classes can use the controls but not replace them. Nothing
    /// collects the buttons by itself: a new one must also be added to RegisterButtons in DoAwake,
    /// and to the lookups there if its text has to change.
    /// </summary>
    [FromTemplate] public ZoButton LevelSelectButton { get; private set; } = null!;
    [FromTemplate] public ZoButton HardResetButton { get; private set; } = null!;
    /// <summary>
    /// The only ZoToggle among the buttons. It still goes through the same registration and the
    /// same label lookup as the others.
    /// </summary>
    [FromTemplate] public ZoToggle AltSoundsButton { get; private set; } = null!;
    [FromTemplate] public ZoButton RandomLevelsButton { get; private set; } = null!;
    [FromTemplate] public ZoButton LevelTestingModeButton { get; private set; } = null!;
    [FromTemplate] public ZoButton ShowPuzzleCheats { get; private set; } = null!;
    [FromTemplate] public ZoButton ShowCurrentState { get; private set; } = null!;
    [FromTemplate] public ZoButton FreeSpinEnabledButton { get; private set; } = null!;
    [FromTemplate] public ZoButton PaySpinsEnabledButton { get; private set; } = null!;
    [FromTemplate] public ZoButton HammersFullyMatchButton { get; private set; } = null!;
    [FromTemplate] public ZoButton ReelLaserAlwaysProgressesGoalButton { get; private set; } = null!;
    [FromTemplate] public ZoButton AlternateInputModesButton { get; private set; } = null!;
    [FromTemplate] public ZoButton HighlightValidMovesButton { get; private set; } = null!;
    [FromTemplate] public ZoButton DeterministicBurstsButton { get; private set; } = null!;
    [FromTemplate] public ZoButton SmartBurstCanMakeDynamiteButton { get; private set; } = null!;
    [FromTemplate] public ZoButton ChooseSuperwildColorButton { get; private set; } = null!;
    [FromTemplate] public ZoButton CombosButton { get; private set; } = null!;
    [FromTemplate] public ZoButton OverrideRandomSeedButton { get; private set; } = null!;
    [FromTemplate] public ZoButton LanguageSelectButton { get; private set; } = null!;
    [FromTemplate] public ZoButton RandomSeedSubmitButton { get; private set; } = null!;
    [FromTemplate] public ZoButton TriggerCrashButton { get; private set; } = null!;
    [FromTemplate] public ZoButton ForceUpdateButton { get; private set; } = null!;
    [FromTemplate] public ZoButton ProxyServerSubmitButton { get; private set; } = null!;

    /// <summary>
    /// This label and the input field after it may be missing from a template. They are nullable
    /// and are left out of the assertion in DoAwake, so their users must check for null.
    /// </summary>
    [FromTemplate] public Label? RandomSeedValueDisplay { get; private set; }
    [FromTemplate] public TextInput? RandomSeedInputField { get; private set; }
    /// <summary>
    /// Unlike the pair for the random seed, this label and its input field are required: DoAwake
    /// asserts both, together with ProxyServerSubmitButton.
    /// </summary>
    [FromTemplate] public Label ProxyServerValueDisplay { get; private set; } = null!;
    [FromTemplate] public TextInput ProxyServerInputField { get; private set; } = null!;

    /// <summary>
    /// These labels are not filled by the template but found through their buttons in DoAwake. They
    /// are nullable because a button may have no label. Buttons such as HardResetButton and
    /// TriggerCrashButton have no property here, as their text is not looked up.
    /// </summary>
    public Label? AltSoundsText { get; private set; }
    public Label? RandomLevelsText { get; private set; }
    public Label? LevelTestingModeText { get; private set; }
    public Label? ShowPuzzleCheatsText { get; private set; }
    public Label? ShowCurrentStateText { get; private set; }
    public Label? FreeSpinEnabledText { get; private set; }
    public Label? PaySpinsEnabledText { get; private set; }
    public Label? HammersFullyMatchText { get; private set; }
    public Label? ReelLaserAlwaysProgressesGoalText { get; private set; }
    public Label? AlternateInputModesText { get; private set; }
    public Label? HighlightValidMovesText { get; private set; }
    public Label? DeterministicBurstsText { get; private set; }
    public Label? SmartBurstCanMakeDynamiteText { get; private set; }
    public Label? ChooseSuperwildColorText { get; private set; }
    public Label? CombosText { get; private set; }
    public Label? OverrideRandomSeedText { get; private set; }

    protected override void DoAwake()
    {
        base.DoAwake();
        // Comes before the registration and the lookups, so that an empty field is noticed before
        // the code below uses it.
        AssertAreSet(
            HardResetButton, AltSoundsButton, LanguageSelectButton, RandomLevelsButton, LevelTestingModeButton, ShowPuzzleCheats, ShowCurrentState,
            LevelSelectButton, TriggerCrashButton, ProxyServerValueDisplay, ProxyServerInputField, ProxyServerSubmitButton, ForceUpdateButton,
            FreeSpinEnabledButton, PaySpinsEnabledButton);
        // Takes every button of this class, including those without a label property, such as
        // RandomSeedSubmitButton.
        RegisterButtons(
            HardResetButton, AltSoundsButton, LanguageSelectButton, RandomLevelsButton, LevelTestingModeButton, ShowPuzzleCheats, ShowCurrentState,
            HammersFullyMatchButton, ReelLaserAlwaysProgressesGoalButton, AlternateInputModesButton, HighlightValidMovesButton, DeterministicBurstsButton,
            SmartBurstCanMakeDynamiteButton, ChooseSuperwildColorButton, CombosButton, OverrideRandomSeedButton, RandomSeedSubmitButton, LevelSelectButton,
            TriggerCrashButton, ProxyServerSubmitButton, ForceUpdateButton, FreeSpinEnabledButton, PaySpinsEnabledButton);

        // Each label is looked up once and kept, so the properties do not follow if a button's
        // label object is replaced later.
        AltSoundsText = GetTextComponent(AltSoundsButton);
        RandomLevelsText = GetTextComponent(RandomLevelsButton);
        LevelTestingModeText = GetTextComponent(LevelTestingModeButton);
        ShowPuzzleCheatsText = GetTextComponent(ShowPuzzleCheats);
        ShowCurrentStateText = GetTextComponent(ShowCurrentState);
        FreeSpinEnabledText = GetTextComponent(FreeSpinEnabledButton);
        PaySpinsEnabledText = GetTextComponent(PaySpinsEnabledButton);
        HammersFullyMatchText = GetTextComponent(HammersFullyMatchButton);
        ReelLaserAlwaysProgressesGoalText = GetTextComponent(ReelLaserAlwaysProgressesGoalButton);
        AlternateInputModesText = GetTextComponent(AlternateInputModesButton);
        HighlightValidMovesText = GetTextComponent(HighlightValidMovesButton);
        DeterministicBurstsText = GetTextComponent(DeterministicBurstsButton);
        SmartBurstCanMakeDynamiteText = GetTextComponent(SmartBurstCanMakeDynamiteButton);
        ChooseSuperwildColorText = GetTextComponent(ChooseSuperwildColorButton);
        CombosText = GetTextComponent(CombosButton);
        OverrideRandomSeedText = GetTextComponent(OverrideRandomSeedButton);
    }
}
