using System.Globalization;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>The score, which counts up or down to each new value.</summary>
public sealed class LuScoreView : ZoEngineBehaviour
{
    /// <summary>In seconds.</summary>
    private const float UpdateTime = 1f;

    [FromTemplate] private RichLabel _text = null!;

    private int _displayedScore;
    private int _startScore;
    private int _targetScore;
    private Lap _lap;

    public RichLabel Text => _text;

    public void SetScore(int newScore, bool instantly)
    {
        _startScore = _displayedScore;
        _targetScore = newScore;
        _lap = Lap.Start();
        if (!instantly)
            return;
        _startScore = newScore;
        Show(newScore);
    }

    protected override void DoValidate() => ZoAssert.AssertIsNotNull(_text);

    protected override void DoAwake() => StartLoop(UpdateScore, "Update score", immediateFirstStep: false, ZoLoopPhase.Update);

    private ZoYieldInstruction UpdateScore()
    {
        // Intermediate numbers are rounded towards zero. The last one is exact, whatever its size.
        double fraction = Math.Min(_lap.Now / UpdateTime, 1f);
        int score = _startScore + (int)(fraction * (_targetScore - _startScore));
        if (score != _displayedScore)
            Show(score);
        return ZoYield.Continue;
    }

    private void Show(int score)
    {
        _displayedScore = score;
        _text.Text = score.ToString("N0", CultureInfo.CurrentCulture);
    }
}
