/*
 * Draws a coloured material over the camera's view, with an alpha that two loops change step by
 * step. FadeToBlack runs FadeOut, which raises the alpha and leaves the cover in place.
 * FadeFromBlack covers the view at once and runs FadeIn, which lowers the alpha and then ends the
 * drawing. Both loops share fadeMaterial and isFading, so each one first stops the other.
 */
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Hides the main camera's view behind a colour that fades in and out.</summary>
public sealed class LuCameraFade : ZoEngineBehaviour
{
    private const string ShaderName = "Lumbrel2/Camera Fade";
    private const float HoldBeforeFadeIn = 0.5f;

    private static LuCameraFade? instance;

    [FromTemplate] public float fadeTime = 0.5f;
    [FromTemplate] public Color fadeColor = new(0f, 0f, 0f);

    private Material? fadeMaterial;
    private bool isFading;
    private ZoLoopHandle? fadeIn;
    private ZoLoopHandle? fadeOut;

    /// <summary>The component of the main camera, which is created if necessary.</summary>
    public static LuCameraFade? Instance
    {
        get
        {
            // A component that is no longer alive is looked up again on the current main camera,
            // or added there. Without a main camera nothing is created, so callers must expect
            // null.
            if (!instance.IsAlive() && GameHost.Current.Screen.MainCamera?.Object is { } camera)
                instance = camera.Get<LuCameraFade>() ?? camera.Add<LuCameraFade>();
            return instance;
        }
    }

    /// <summary>Hides the screen until it is faded in again.</summary>
    public void FadeToBlack() => fadeOut = StartLoop(FadeOut, nameof(FadeOut), immediateFirstStep: false, ZoLoopPhase.EndOfFrame).CreateHandle();

    public void FadeFromBlack()
    {
        SetScreenToBlack();
        fadeIn = StartLoop(FadeIn, nameof(FadeIn), immediateFirstStep: false, ZoLoopPhase.EndOfFrame).CreateHandle();
    }

    public void SetScreenToBlack() => Cover(fadeColor.A);

    protected override void DoAwake() => fadeMaterial = new Material(ShaderName);

    protected override void OnCameraDrawn()
    {
        if (isFading)
            Host.Screen.DrawOver(fadeMaterial!);
    }

    protected override void OnDestroyed()
    {
        fadeMaterial?.Destroy();
        fadeIn = fadeOut = null;
        base.OnDestroyed();
    }

    private void Cover(float alpha)
    {
        fadeMaterial!.Color = fadeColor with { A = alpha };
        isFading = true;
    }

    private IEnumerator<ZoYieldInstruction> FadeOut()
    {
        fadeIn?.Stop();
        Cover(0f);
        yield return ZoYield.Continue;
        for (float elapsed = 0f; elapsed < fadeTime;)
        {
            elapsed += Host.Clock.Delta;
            // With a fadeTime of 0.5, 0.125 seconds give an alpha of 0.25. The clamp keeps a long
            // last frame at 1. A fadeTime of 0 skips the loop, so there is no division by zero.
            Cover(Math.Clamp(elapsed / fadeTime, 0f, 1f));
            yield return ZoYield.Continue;
        }
        SetScreenToBlack();
    }

    private IEnumerator<ZoYieldInstruction> FadeIn()
    {
        fadeOut?.Stop();
        SetScreenToBlack();
        yield return ZoYield.WaitForSeconds(HoldBeforeFadeIn);
        yield return ZoYield.Continue;
        for (float elapsed = 0f; elapsed < fadeTime;)
        {
            elapsed += Host.Clock.Delta;
            Cover(1f - Math.Clamp(elapsed / fadeTime, 0f, 1f));
            yield return ZoYield.Continue;
        }
        // Only this ends the drawing. After FadeOut the flag stays set, which keeps the view
        // hidden.
        isFading = false;
    }
}
