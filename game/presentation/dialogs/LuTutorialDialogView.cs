using System.Globalization;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Explains the game, slide by slide.</summary>
public sealed class LuTutorialDialogView : LuTwoButtonDialogView
{
    private static readonly ZoDisplayText _next = new() { EnglishText = "Next►", TextKey = "Tutorial.Next" };
    private static readonly ZoDisplayText _finish = new() { EnglishText = "Finish", TextKey = "Tutorial.Finish" };

    [FromTemplate] public ZoButton NextButton { get; private set; } = null!;
    [FromTemplate] public ZoButton PrevButton { get; private set; } = null!;
    [FromTemplate] public SceneObject NextButtonObj { get; private set; } = null!;
    [FromTemplate] public SceneObject PrevButtonObj { get; private set; } = null!;
    [FromTemplate] public RichLabel NextButtonText { get; private set; } = null!;
    [FromTemplate] public RichLabel PageNumberText { get; private set; } = null!;
    [FromTemplate] public RichLabel? GoalGemScoreText { get; private set; }
    [FromTemplate] public RichLabel? ObstacleGemScoreText { get; private set; }
    [FromTemplate] public RichLabel? VictoryBonusScoreText { get; private set; }

    /// <summary>
    /// One animator per slide. The first slide is visible from the start, and each further one appears on top of the others.
    /// </summary>
    [FromTemplate] public LuInOutAnimator[] SlideAnimators { get; private set; } = [];

    [FromTemplate] public LuDefinitionTableGems.Prototype GoalGemPrototype { get; private set; }
    [FromTemplate] public LuDefinitionTableGems.Prototype ObstacleGemPrototype { get; private set; }

    /// <summary>The rule of a shot, with the smallest number of gems that burst.</summary>
    [FromTemplate] public RichLabel? ShotText { get; private set; }

    [FromTemplate] private ZoDisplayText? _shotRule;

    /// <summary>Writes the numbers of a match into the slides' texts, or the usual ones outside a match.</summary>
    public void SetDynamicText(LuGameLogic? match)
    {
        Show(GoalGemScoreText, GoalGemPrototype);
        Show(ObstacleGemScoreText, ObstacleGemPrototype);
        VictoryBonusScoreText?.Text = ToText(match?.GetVictoryBonus() ?? LuGameConfig.Instance.ScoringTable.VictoryBonus);
        ShotText?.Text = _shotRule?.LocalizedText.FormatSafe(ToText(match?.MinMatchSize ?? LuGameLogic.DefaultMinimumMatchSize)) ?? "";

        void Show(RichLabel? label, LuDefinitionTableGems.Prototype prototype)
        {
            var piece = LuDefinitionTableGems.Instance.MakeGem(prototype);
            label?.Text = ToText(match?.Board.GetPoints(piece) ?? piece.MatchValue);
        }
    }

    public void EnableSlideButtons(bool doEnable) => NextButton.interactable = PrevButton.interactable = doEnable;

    public void SetSlideButtonState(int currentSlideIndex)
    {
        int slides = SlideAnimators.Length;
        NextButtonObj.Active = currentSlideIndex < slides;
        PrevButtonObj.Active = currentSlideIndex > 0;
        NextButtonText.Text = (currentSlideIndex + 1 == slides ? _finish : _next).LocalizedText ?? "";
        PageNumberText.Text = ToText(currentSlideIndex + 1) + "/" + ToText(slides);
    }

    protected override void DoAwake()
    {
        AssertAreSet(NextButton, PrevButton, NextButtonObj, PrevButtonObj, NextButtonText);
        AssertAreSet(SlideAnimators);
        RegisterButtons(NextButton, PrevButton);
        base.DoAwake();
    }

    private static string ToText(int number) => number.ToString(CultureInfo.InvariantCulture);
}
