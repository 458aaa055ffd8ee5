using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Flow;

/// <summary>Briefly shows marks for actions that aren't possible.</summary>
public abstract partial class LuStatePuzzleBase
{
    protected const float ColumnMarkAlpha = 0.66f;

    private const float MarkFadeTime = 0.25f;
    private const float MarkTime = 0.5f;

    /// <param name="isLast">Whether the mark returns to its pool afterwards.</param>
    protected static void FadeMark(SceneObject? mark, float from, float to, float seconds, bool isLast) =>
        mark?.Get<ZoAlphaFader>()?.Fade(from, to, MathF.Max(seconds, 0.001f), isLast).Forget();

    /// <summary>Shows marks and hides them again.</summary>
    protected static IEnumerator<ZoYieldInstruction> FlashMarks(ZoAudioClip? sound, params (SceneObject? Mark, float Alpha)[] marks)
    {
        foreach (var (mark, alpha) in marks)
            FadeMark(mark, 0f, alpha, MarkFadeTime, isLast: false);
        sound.Play();
        yield return ZoYield.WaitForSeconds(MarkTime);
        foreach (var (mark, alpha) in marks)
            FadeMark(mark, alpha, 0f, MarkFadeTime, isLast: true);
        yield return ZoYield.WaitForSeconds(MarkFadeTime);
    }
}
