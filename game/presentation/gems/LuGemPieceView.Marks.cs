using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Presentation;

/// <summary>Shows colours and meters on a piece.</summary>
public sealed partial class LuGemPieceView
{
    private static readonly Tag[] _vaultColors = [Tag.Blue, Tag.Green, Tag.Orange, Tag.Purple, Tag.Red, Tag.Yellow];

    private ZoLoopHandle? _colorLoop;
    private LuTagSet _finalTags;
    private ZoLoopHandle? _fillLoop;
    private ZoLoopHandle? _fillCooldownLoop;

    /// <summary>The part of the piece that shows this colour, or null.</summary>
    public LuInOutAnimator? GetIndicator(Tag color) => color switch
    {
        Tag.Blue => BlueIndicator,
        Tag.Green => GreenIndicator,
        Tag.Orange => OrangeIndicator,
        Tag.Purple => PurpleIndicator,
        Tag.Red => RedIndicator,
        Tag.Yellow => YellowIndicator,
        Tag.Wild => WildIndicator,
        _ => null,
    };

    /// <summary>After a delay, new colours appear together, and old ones disappear one after another.</summary>
    public void UpdateColors(LuTagSet initialTags, LuTagSet finalTags, float delay)
    {
        FinishColors();
        _finalTags = finalTags;
        _colorLoop = StartLoop(() => ChangeColors(initialTags, finalTags, delay), "Change Colors", immediateFirstStep: true, ZoLoopPhase.Update).CreateHandle();
    }

    /// <summary>Moves the meter of the taken hits to a new fraction. The time to fill starts now, not after the delay.</summary>
    public void UpdateFillMeter(float newFillRatio, float delay) => UpdateMeter(ProgressMeter, ref _fillLoop, "Fill Meter", newFillRatio, delay);

    /// <summary>Moves the meter of the turns until the piece acts.</summary>
    public void UpdateCooldownMeter(float newFillRatio, float delay) => UpdateMeter(CooldownMeter, ref _fillCooldownLoop, "Cooldown Meter", newFillRatio, delay);

    /// <summary>The remaining fraction of a maker's turns.</summary>
    internal static float GetCooldown(LuGemPiece maker) =>
        maker.GemMixDelays[maker.GemMixIndex] is > 0 and var delay ? maker.TimeUntilAction / (float)delay : 0f;

    private IEnumerable<(Tag Color, LuInOutAnimator Indicator)> GetIndicators()
    {
        foreach (var color in _vaultColors)
        {
            if (GetIndicator(color) is { } indicator)
                yield return (color, indicator);
        }
    }

    private void ShowColors(LuTagSet tags)
    {
        foreach (var (color, indicator) in GetIndicators())
            indicator.Object.Active = tags.Contains(color);
    }

    /// <summary>Ends a change of colours at once, with its final result.</summary>
    private void FinishColors()
    {
        bool isUnfinished = _colorLoop is { Stopped: false };
        ZoLoopHandle.Release(ref _colorLoop);
        if (!isUnfinished)
            return;
        foreach (var (_, indicator) in GetIndicators())
        {
            if (indicator.Object.Active)
                indicator.SetToInEnd();
        }
        ShowColors(_finalTags);
    }

    private IEnumerator<ZoYieldInstruction?> ChangeColors(LuTagSet initialTags, LuTagSet finalTags, float delay)
    {
        yield return ZoYield.WaitForSeconds(delay);
        foreach (var (color, indicator) in GetIndicators())
        {
            if (!finalTags.Contains(color) || initialTags.Contains(color))
                continue;
            indicator.Object.Active = true;
            indicator.StartTransitionIn().Forget();
        }
        foreach (var (color, indicator) in GetIndicators())
        {
            if (!initialTags.Contains(color) || finalTags.Contains(color) || !indicator.Object.ActiveInTree)
                continue;
            yield return indicator.StartTransitionOut();
            yield return ZoYield.Continue;
            indicator.Object.Active = false;
            // Other code only switches the indicator on, and then it must be visible.
            indicator.SetToInEnd();
        }
    }

    private void ShowMeters(LuGemPiece piece)
    {
        SetMeter(ProgressMeter, ref _fillLoop, (piece.MaxExtraHits - piece.ExtraHits) / (piece.MaxExtraHits + 1f));
        if (piece.GemMixDelays.Count > 0)
            SetMeter(CooldownMeter, ref _fillCooldownLoop, GetCooldown(piece));
    }

    private static void SetMeter(Picture? meter, ref ZoLoopHandle? loop, float ratio)
    {
        ZoLoopHandle.Release(ref loop);
        if (meter is not null)
            meter.Fill = ratio;
    }

    private void UpdateMeter(Picture? meter, ref ZoLoopHandle? loop, string loopTag, float ratio, float delay)
    {
        if (meter is null)
            return;
        ZoLoopHandle.Release(ref loop);
        loop = StartLoop(() => FillMeter(meter, ratio, delay), loopTag, immediateFirstStep: true, ZoLoopPhase.Update).CreateHandle();
    }

    private IEnumerator<ZoYieldInstruction?> FillMeter(Picture meter, float ratio, float delay)
    {
        float before = meter.Fill;
        var lap = Lap.Start();
        yield return ZoYield.WaitForSeconds(delay);
        for (float share; (share = lap.Now / ProgressMeterFillTime) < 1f;)
        {
            meter.Fill = float.Lerp(before, ratio, share * share * (3f - 2f * share));
            yield return ZoYield.Continue;
        }
        meter.Fill = ratio;
    }
}
